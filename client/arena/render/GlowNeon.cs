using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Lets a sign or a flame flicker, over and over again.</summary>
public sealed class GlowNeon : Component
{
    private static readonly int Color = ShaderProperty.IdOf("_Color");
    private static readonly int NeonFlicker = ShaderProperty.IdOf("_neonFlicker");

    private readonly PropertyBlock _block = new();

    /// <summary>By default the one of its own object.</summary>
    public Renderer? meshRenderer { get; set; }

    /// <summary>Rounds in a second; one if it is not above 0.</summary>
    public float multiplay { get; set; } = 1;
    public bool overrideColor { get; set; }
    public Gradient color { get; set; } = new();

    /// <summary>How bright it is in the course of a round, from 0 to 1.</summary>
    public Curve neonFlicker { get; set; } = Curve.Constant(1);
    public float time { get; set; }

    protected override void OnStart() => meshRenderer ??= sceneObject.Get<Renderer>();

    protected override void OnUpdate()
    {
        time = (time + Time.deltaTime * (multiplay > 0 ? multiplay : 1)) % 1;
        if (meshRenderer is null)
            return;

        meshRenderer.GetProperties(_block);
        if (overrideColor)
            _block.Set(Color, color.At(time));
        _block.Set(NeonFlicker, neonFlicker.At(time));
        meshRenderer.SetProperties(_block);
    }

    protected override void OnDestroyed()
    {
        _block.Clear();
        meshRenderer?.SetProperties(_block);
    }
}
