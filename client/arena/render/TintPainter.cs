using System.Numerics;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Gives one copy of a thing colours of its own: one for all of it, one for its first dye slot.</summary>
public sealed class TintPainter : Component
{
    private static readonly int Color = ShaderProperty.IdOf("_Color");
    private static readonly int Color2 = ShaderProperty.IdOf("_Color2");

    private readonly PropertyBlock _block = new();

    public Vector4 color1 { get; set; } = new(0.5f, 0.5f, 0.5f, 1);
    public Vector4 color2 { get; set; } = new(0.5f, 0.5f, 0.5f, 1);

    /// <summary>By default the one of its own object.</summary>
    public Renderer? meshRenderer { get; set; }

    protected override void OnStart()
    {
        meshRenderer ??= sceneObject.Get<Renderer>();
        if (meshRenderer is null)
            return;

        meshRenderer.GetProperties(_block);
        _block.Set(Color, color1);
        _block.Set(Color2, color2);
        meshRenderer.SetProperties(_block);
    }

    protected override void OnDestroyed()
    {
        _block.Clear();
        meshRenderer?.SetProperties(_block);
    }
}
