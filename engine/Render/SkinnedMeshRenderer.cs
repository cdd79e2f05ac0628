using System.Numerics;
using Vessel.Animation;
using Vessel.Effects;
using Vessel.Maths;
using Vessel.Models;

namespace Vessel.Render;

/// <summary>Shows a mesh that is bent by the bones of a rig.</summary>
public sealed class SkinnedMeshRenderer : Renderer
{
    // Arms, weapons and hats included; measured from the rig's root.
    private const float Reach = 1.6f;

    private const float FootShadow = 0.95f;

    private MeshData? _rest;
    private MeshData? _bent;

    public Rig? rig { get; set; }

    /// <summary>In the rest pose.</summary>
    public MeshData? mesh
    {
        get => _rest;
        set
        {
            if (_rest == value)
                return;

            _rest = value;
            _bent = value is null ? null : new MeshData(value.vertices.ToArray(), value.indices);
        }
    }

    public DrawParts parts { get; set; } = DrawParts.Shadow | DrawParts.Outline;

    protected internal override void Collect(Frame frame, in Matrix4x4 viewProjection)
    {
        if (_rest is null || _bent is null || rig is null)
            return;

        var place = rig.transform.localToWorld;
        var size = Vector3.TransformNormal(Vector3.UnitY, place).Length();
        var bounds = Bounds.Around(Vector3.Transform(Vector3.UnitY, place), Reach * size);
        // Someone outside the picture can still throw a shadow into it, but nobody misses the swing of its arms.
        if (bounds.IsSeenBy(viewProjection) || _bent.revision == 0 || RenderWorld.hasOtherViews)
        {
            var (hasSurface, hasHull) = (!parts.HasFlag(DrawParts.NoSurface), parts.HasFlag(DrawParts.Outline));
            Skinning.Bend(_rest.vertices, _bent.vertices, rig.GetSkin(), hasSurface, hasHull);
            _bent.MarkChanged(bounds);
        }

        // Low graphics have no shadow map: without this spot, people would seem to float.
        if (frame.isLow && parts.HasFlag(DrawParts.Shadow))
            frame.effects.Mark(frame.effects.Find(ParticleKind.SoftSpot), rig.transform.position, FootShadow * size, new Vector4(0, 0, 0, 0.55f));

        frame.items.Add(new DrawItem(_bent, Matrix4x4.Identity, parts, colors, layers));
    }
}
