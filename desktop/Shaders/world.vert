layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexNormal;
layout(location = 3) in vec4 vertexColor;
layout(location = 4) in float vertexSlot;

uniform mat4 world;
uniform mat4 viewProjection;
uniform mat4 shadowViewProjection;
uniform vec3 eye;
uniform vec3 dyes[4];
uniform float glow;
uniform vec3 sunDirection;
uniform vec3 sunColor;
uniform vec3 skyColor;
uniform vec3 groundColor;
uniform vec3 fogColor;
uniform vec3 lowFogColor;
uniform vec4 fogRange;
uniform float lowFogShare;
uniform float emission;
#ifdef LIGHT_MAP
uniform sampler2D lightMap;
uniform vec4 lightMapPlace;
uniform float lightMapStrength;
uniform vec3 lightMapSpread;
#endif

// Faces are flat or small, so light is worked out here: a picture has far fewer vertices than pixels.
out vec3 shade;
out vec3 sunlight;
out vec3 shadowPosition;

void main()
{
    vec3 position = (world * vec4(vertexPosition, 1.0)).xyz;
    vec3 normal = normalize(mat3(world) * vertexNormal);

    // Light adds up in linear space; squaring is close enough to the real curve.
    vec3 paint = vertexColor.rgb * dyes[int(vertexSlot)];
    paint *= paint;

    vec3 toEye = eye - position;
    float distance = length(toEye);
    float rim = 1.0 - max(dot(normal, toEye) / distance, 0.0);
    rim *= rim * rim;

    float fog = clamp((distance - fogRange.x) * fogRange.y, 0.0, 1.0);
    fog *= fog * fogRange.z;
    vec3 haze = mix(fogColor, lowFogColor, clamp(lowFogShare + position.y * fogRange.w, 0.0, 1.0));

    vec3 light = mix(groundColor, skyColor, normal.y * 0.5 + 0.5) + sunColor * rim * 0.2 + vertexColor.a * 2.5 * glow * emission;
#ifdef LIGHT_MAP
    // Lamps hang above people and throw little light on walls, less the higher one looks.
    float reached = step(lightMapSpread.x - 0.5, position.y) * (1.0 - smoothstep(lightMapSpread.y, lightMapSpread.z, position.y));
    vec3 lamps = textureLod(lightMap, position.xz * lightMapPlace.xy + lightMapPlace.zw, 0.0).rgb;
    light += lamps * lightMapStrength * reached * (0.6 + 0.4 * normal.y);
#endif
    shade = mix(paint * light, haze, fog);
    sunlight = paint * sunColor * (max(dot(normal, -sunDirection), 0.0) + rim * 0.4) * (1.0 - fog);
#ifdef SHADOWS
    // Looked up a little above the surface, or it would shade itself in stripes.
    shadowPosition = (shadowViewProjection * vec4(position + normal * 0.04, 1.0)).xyz * 0.5 + 0.5;
#else
    shade = Develop(shade + sunlight);
#endif
    gl_Position = viewProjection * vec4(position, 1.0);
}
