/*
 * Swaps two scene objects at each click of a button. Being enabled brings back the first one,
 * whichever was shown before.
 */
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>A button that shows one of two things at a time.</summary>
public sealed class Changer : Component
{
    public required SceneObject first { get; init; }
    public required SceneObject second { get; init; }
    public required TarvexButton btn { get; init; }

    protected override void OnEnabled()
    {
        btn.onClick.Add(Change);
        first.SetSafeActive(true);
        second.SetSafeActive(false);
    }

    protected override void OnDisabled() => btn.onClick.Remove(Change);

    private void Change()
    {
        // Each flips its own state, so they stay opposite only while nothing else switches one of
        // them.
        first.SetSafeActive(!first.isActive);
        second.SetSafeActive(!second.isActive);
    }
}
