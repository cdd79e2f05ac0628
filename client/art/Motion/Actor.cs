using System.Numerics;
using Vessel.Animation;
using Vessel.Models;
using Vessel.Render;

namespace Game.Art.Motion;

/// <summary>A body's finished meshes. The hull is drawn for outline and shadow only.</summary>
public sealed record BodyModel(MeshData surface, MeshData hull, float size, WeaponStyle style);

/// <summary>Someone on the field who plays clips.</summary>
public sealed class Actor(BodyModel model)
{
    private readonly SkinnedModel _surface = new(model.surface);
    private readonly SkinnedModel _hull = new(model.hull);
    private readonly Stance _stance = new();
    private readonly Stance _next = new();
    private Matrix4x4 _world = Matrix4x4.Identity;
    private Matrix4x4 _coverWorld = Matrix4x4.Identity;

    public Vector3 place;
    public float yaw;

    /// <summary>Worn over the whole body, as the hamper is.</summary>
    public MeshData? cover;

    public MeshData mesh => _surface.mesh;

    /// <param name="next">Another clip that is faded in, or out.</param>
    public void Show(Clip clip, float seconds, Clip? next = null, float nextSeconds = 0, float share = 0)
    {
        Play(clip, seconds, _stance);
        if (next is not null && share > 0)
        {
            Play(next, nextSeconds, _next);
            _stance.pose.BlendTo(_next.pose, share);
        }

        // Size is left to the world matrix: bones do not scale.
        _surface.Apply(_stance.pose, Matrix4x4.Identity);
        _hull.Apply(_stance.pose, Matrix4x4.Identity);
        var stand = Matrix4x4.CreateScale(model.size) * Matrix4x4.CreateRotationY(float.DegreesToRadians(yaw))
            * Matrix4x4.CreateTranslation(place);
        _world = _stance.body * stand;
        _coverWorld = Matrix4x4.CreateRotationZ(float.DegreesToRadians(_stance.coverLean)) * Matrix4x4.CreateTranslation(0,
            _stance.coverLift,
            0) * stand;
    }

    public void AddTo(List<DrawItem> items)
    {
        items.Add(new DrawItem(_surface.mesh, _world, DrawParts.Surface));
        items.Add(new DrawItem(_hull.mesh, _world, DrawParts.Shadow | DrawParts.Outline | DrawParts.NoSurface));
        if (cover is not null)
            items.Add(new DrawItem(cover, _coverWorld, DrawParts.Shadow | DrawParts.Outline));
    }

    private void Play(Clip clip, float seconds, Stance stance)
    {
        var time = seconds / clip.seconds;
        stance.Reset();
        clip.apply(stance, clip.isLooped ? time - MathF.Floor(time) : Math.Clamp(time, 0, 1));
        if (clip.isCarrying)
            Clips.Carry(stance.pose, model.style, 0.02f * MathF.Sin(time * MathF.Tau));
    }
}
