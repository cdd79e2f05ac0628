using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>A number for developers: nobody else sees it.</summary>
public sealed class FpsCounterView : Component
{
    public required TextLabel label { get; init; }

    protected override void OnEnabled() => sceneObject.SetDevActive(true);
}
