/*
 * Compares its own size with the followed rectangle's at the start and in each update, and writes
 * only when they differ.
 */
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib;

/// <summary>Is always as large as another rectangle.</summary>
public sealed class SizeFollower : Component
{
    public required RectTransform following { get; init; }

    protected override void OnStart() => Follow();

    protected override void OnUpdate() => Follow();

    private void Follow()
    {
        if (sceneObject.rect.size != following.size)
            sceneObject.rect.size = following.size;
    }
}
