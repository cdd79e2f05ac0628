using System.Numerics;

namespace Vessel.Render;

/// <summary>What a camera sees of the lights, for shaders to look up: not a picture for people. It lasts as long as the camera draws it.</summary>
public sealed class RenderTexture(string name, int width, int height)
{
    public string name { get; } = name;
    public int width { get; } = width;
    public int height { get; } = height;

    public Matrix4x4 viewProjection { get; internal set; }
    public uint layers { get; internal set; }
}
