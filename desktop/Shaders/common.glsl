// Bends bright places back into range and returns to the screen's colours.
vec3 Develop(vec3 lit)
{
    return sqrt(lit * 1.08 / (1.0 + lit * 0.18));
}
