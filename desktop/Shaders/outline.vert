layout(location = 0) in vec3 vertexPosition;
layout(location = 2) in vec3 vertexHull;
layout(location = 3) in vec4 vertexColor;
layout(location = 4) in float vertexSlot;

uniform mat4 world;
uniform mat4 viewProjection;
uniform vec3 eye;
uniform vec3 dyes[4];
uniform float outlineWidth;

out vec3 ink;

void main()
{
    vec3 position = (world * vec4(vertexPosition, 1.0)).xyz + normalize(mat3(world) * vertexHull) * outlineWidth;
    // A little back, so that lines appear around the figure and not between hair and forehead.
    position += normalize(position - eye) * outlineWidth * 4.0;
    ink = vertexColor.rgb * dyes[int(vertexSlot)] * 0.245;
    gl_Position = viewProjection * vec4(position, 1.0);
}
