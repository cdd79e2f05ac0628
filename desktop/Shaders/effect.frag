in vec2 uv;
in vec4 tint;

uniform sampler2D sprites;

out vec4 color;

void main()
{
    color = texture(sprites, uv) * tint;
}
