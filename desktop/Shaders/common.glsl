// Bends bright places back into range and returns to the screen's colours.
vec3 Develop(vec3 lit)
{
    return sqrt(lit * 1.08 / (1.0 + lit * 0.18));
}

// Places in the colour atlas are counted in parts of a square, but it has as many rows as are in use.
vec2 atlasUv(sampler2D sprites, vec2 uv)
{
    ivec2 size = textureSize(sprites, 0);
    return vec2(uv.x, uv.y * float(size.x) / float(size.y));
}
