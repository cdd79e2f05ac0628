using System.Numerics;

namespace Vessel.Render;

/// <summary>The colours that one renderer gives its mesh, each from 0 to 1.</summary>
public sealed class SurfaceColors
{
    private static readonly int First = ShaderProperty.IdOf("_ColorRA1");
    private static readonly int Second = ShaderProperty.IdOf("_ColorRA2");
    private static readonly int Third = ShaderProperty.IdOf("_ColorGB1");
    private static readonly int Tint = ShaderProperty.IdOf("_Color");
    private static readonly int SecondTint = ShaderProperty.IdOf("_Color2");
    private static readonly int Flicker = ShaderProperty.IdOf("_neonFlicker");

    /// <summary>What fills dye slot 1 to 3. Place 0 is for faces without a slot.</summary>
    public Vector3[] dyes { get; } = [Vector3.One, Vector3.One, Vector3.One, Vector3.One];

    /// <summary>How brightly the mesh's own light burns.</summary>
    public float glow { get; private set; } = 1;

    public void Read(PropertyBlock block)
    {
        var tint = Xyz(block.Get(Tint, Vector4.One));
        dyes[0] = tint;
        dyes[1] = Xyz(block.Get(First, block.Get(SecondTint, Vector4.One))) * tint;
        dyes[2] = Xyz(block.Get(Second, Vector4.One)) * tint;
        dyes[3] = Xyz(block.Get(Third, Vector4.One)) * tint;
        glow = block.GetFloat(Flicker, 1);
    }

    private static Vector3 Xyz(Vector4 value) => new(value.X, value.Y, value.Z);
}
