layout(location = 0) in vec3 vertexPosition;

uniform mat4 world;
uniform mat4 viewProjection;
uniform vec3 eye;

void main()
{
    vec3 position = (world * vec4(vertexPosition, 1.0)).xyz;
    gl_Position = viewProjection * vec4(position, 1.0);
    // Measured from nearer: a figure does not hide itself, nor does the grass around its feet.
    vec4 nearer = viewProjection * vec4(position + normalize(eye - position) * 1.2, 1.0);
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
}
