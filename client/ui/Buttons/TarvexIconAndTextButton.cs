/*
 * Pairs a presenter that holds a text and a sprite name with the view that draws them. Each setter
 * marks the presenter dirty, which is how a change gets to DrawBody.
 */
using Vessel.Maths;
using Vessel.Ui;

namespace TarvexLib;

public sealed class TarvexIconAndTextButtonPresenter(IReactiveNodeSystem queue) : TarvexSmartButtonPresenter(queue)
{
    public string text { get; private set; } = "";
    public string icon { get; private set; } = "";

    public void SetText(string text)
    {
        this.text = text;
        SetDirty();
    }

    public void SetIcon(string spriteName)
    {
        icon = spriteName;
        SetDirty();
    }
}

public sealed class TarvexIconAndTextButton : TarvexPaintedButton<TarvexIconAndTextButtonPresenter>
{
    public required TextLabel label { get; init; }
    public required Image icon { get; init; }

    protected override void DrawBody(Rgba color)
    {
        label.text = _presenter.text;
        label.color = icon.color = color;
        // Until SetIcon is given a name, the image keeps the sprite it already has; it takes the
        // colour either way.
        if (_presenter.icon.Length > 0)
            icon.ApplySprite(UiWorld.FindSprite(_presenter.icon), needToNormalizePivot: true);
    }
}
