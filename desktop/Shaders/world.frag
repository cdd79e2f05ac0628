in vec3 shade;
in vec3 sunlight;
in vec3 shadowPosition;

uniform vec3 vignette;
uniform float shadowOpacity;
uniform sampler2DShadow shadowMap;

out vec4 color;

#ifdef SHADOWS
float SunReaching()
{
    // Two samples, each already blended by the hardware: soft edges for little.
    vec3 at = shadowPosition - vec3(0.0, 0.0, 0.0008);
    vec3 step = vec3(0.55, 0.3, 0.0) / vec3(textureSize(shadowMap, 0), 1.0);
    return 0.5 * (texture(shadowMap, at + step) + texture(shadowMap, at - step));
}
#endif

void main()
{
    vec3 lit = shade;
#ifdef SHADOWS
    lit = Develop(lit + sunlight * (1.0 - shadowOpacity + shadowOpacity * SunReaching()));
#endif

    // The corners of the picture are a little darker.
    vec2 fromCenter = gl_FragCoord.xy * vignette.xy - 0.5;
    color = vec4(lit * (1.0 - vignette.z * dot(fromCenter, fromCenter)), 1.0);
}
