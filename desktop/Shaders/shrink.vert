layout(location = 0) in vec2 corner;

uniform vec4 source;

out vec2 uv;

// GL draws from the bottom up, images lie top down. Turned over here, and nowhere else.
void main()
{
    uv = source.xy + vec2(corner.x, 1.0 - corner.y) * source.zw;
    gl_Position = vec4(corner * 2.0 - 1.0, 0.0, 1.0);
}
