using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>Makes an object as large as its text or its arranged children want it to be.</summary>
public sealed class SizeFitter : Component
{
    public bool fitsWidth { get; set; }
    public bool fitsHeight { get; set; } = true;

    internal bool Fits(int axis) => axis == LayoutPass.Across ? fitsWidth : fitsHeight;

    protected override void OnEnabled() => LayoutPass.MarkChanged();
}
