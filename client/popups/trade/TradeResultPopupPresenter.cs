using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Asks or tells something about a thing that is traded. Closing it is a no.</summary>
public sealed class TradeResultPopupPresenter : TarvexPopupPresenter<bool>
{
    /// <param name="cancelLabel">None where there is nothing to choose.</param>
    public TradeResultPopupPresenter(
        ITarvexCore core, TarvexAppFlow flow, uint itemId, uint itemCount, string title, string desc, string okLabel, string? cancelLabel)
        : base(flow.soundManager, flow.rps)
    {
        (titleLabel, descLabel) = (title, desc);
        slot = new GoodsSlotPresenter(core.refs, flow, new InventoryStack(itemId, itemCount));
        (okButton, cancelButton) = (new TarvexTextButtonPresenter(flow.rps), new TarvexTextButtonPresenter(flow.rps));
        okButton.SetText(okLabel);
        cancelButton.SetText(cancelLabel ?? "");
        cancelButton.SetVisible(cancelLabel is not null);
    }

    /// <summary>A message waits, a question does not.</summary>
    public override bool waitsForItsTurn => !cancelButton.isVisible;

    public string titleLabel { get; }
    public string descLabel { get; }
    public ReadOnlySlotPresenter slot { get; }
    public TarvexTextButtonPresenter okButton { get; }
    public TarvexTextButtonPresenter cancelButton { get; }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(okButton.onClick, () => Answer(true));
        Bind(cancelButton.onClick, () => Answer(false));
    }

    private void Answer(bool answer)
    {
        PlayClickSound();
        Hide(answer);
    }
}
