/*
 * Shows a text with a counter of what is left, or a recharge label once nothing is. SetInfo on the
 * presenter stores the new values and marks it dirty, and the view copies them in DrawBody with
 * the colour that the painted base chose.
 */
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib;

/// <summary>Something that can be had a few times, and then again later.</summary>
public sealed class TarvexAdsButtonPresenter(IReactiveNodeSystem queue) : TarvexSmartButtonPresenter(queue)
{
    public string text { get; private set; } = "";
    public string counter { get; private set; } = "";
    public bool isCounterActive { get; private set; }

    /// <summary>
    /// With 2 left of 5 the counter reads "2/5" and is shown; with 0 left it reads "0/5", but
    /// isCounterActive is false and the view hides it.
    /// </summary>
    public void SetInfo(string text, uint left, uint max)
    {
        (this.text, counter, isCounterActive) = (text, $"{left}/{max}", left != 0);
        SetDirty();
    }
}

public sealed class TarvexAdsButton : TarvexPaintedButton<TarvexAdsButtonPresenter>
{
    /// <summary>Stands in the counter's place while there is none left.</summary>
    public required TextLabel rechargeLabel { get; init; }

    public required TextLabel label { get; init; }
    public required TextLabel counter { get; init; }
    public required SceneObject counterRoot { get; init; }
    public required Image adsIcon { get; init; }
    public required Image adsRechargeIcon { get; init; }

    protected override void DrawBody(Rgba color)
    {
        label.text = rechargeLabel.text = _presenter.text;
        counter.text = _presenter.counter;
        // The counter and the recharge label swap places: exactly one of them is switched on.
        counterRoot.SetActive(_presenter.isCounterActive);
        rechargeLabel.sceneObject.SetActive(!_presenter.isCounterActive);
        label.color = counter.color = adsIcon.color = adsRechargeIcon.color = color;
    }
}
