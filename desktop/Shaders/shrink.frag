in vec2 uv;

uniform sampler2D canvas;
uniform vec2 texel;

out vec4 color;

// Each sample lies between four texels and averages them; four such samples cover all sixteen of a pixel.
void main()
{
    color = 0.25 * (
        texture(canvas, uv + texel) + texture(canvas, uv - texel) +
        texture(canvas, uv + vec2(texel.x, -texel.y)) + texture(canvas, uv + vec2(-texel.x, texel.y)));
}
