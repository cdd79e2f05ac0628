/*
 * Draws one icon in the colour of the button's state, with the sprite looked up by the name its
 * presenter holds.
 */
using Vessel.Maths;
using Vessel.Ui;

namespace TarvexLib;

public sealed class TarvexIconButtonPresenter(IReactiveNodeSystem queue) : TarvexSmartButtonPresenter(queue)
{
    public string icon { get; private set; } = "";

    public void SetIcon(string spriteName)
    {
        icon = spriteName;
        SetDirty();
    }
}

public sealed class TarvexIconButton : TarvexPaintedButton<TarvexIconButtonPresenter>
{
    public required Image icon { get; init; }

    protected override void DrawBody(Rgba color)
    {
        icon.color = color;
        // With an empty name there is nothing to look up, and the image keeps its sprite.
        if (_presenter.icon.Length > 0)
            icon.ApplySprite(UiWorld.FindSprite(_presenter.icon), needToNormalizePivot: false);
    }
}
