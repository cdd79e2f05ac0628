using System.Numerics;
using Game.Art.Motion;
using Vessel.Render;

namespace Game.Art.Sheets;

/// <summary>Shows actors in the pose that they were given.</summary>
public sealed class ActorRenderer : Renderer
{
    public List<Actor> actors { get; } = [];

    protected override void Collect(Frame frame, in Matrix4x4 viewProjection)
    {
        foreach (var actor in actors)
            actor.AddTo(frame.items);
    }
}
