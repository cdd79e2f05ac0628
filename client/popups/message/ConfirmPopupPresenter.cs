/*
 * Asks a question and returns the answer as a bool. The two buttons answer through Answer, while a
 * click on the shade or the cross sets false and leaves the rest to the base class. Subclasses add
 * a picture or fixed texts and keep this handling.
 */
using TarvexLib;

namespace Game;

/// <summary>A question that can be answered with yes or no. Closing it is a no.</summary>
public class ConfirmPopupPresenter : TarvexPopupPresenter<bool>
{
    public ConfirmPopupPresenter(
        ISoundManager sound, IReactiveNodeSystem queue, string title, string msg, string okLabel, string cancelLabel) : base(sound, queue)
    {
        (this.title, this.msg) = (title, msg);
        okButton = new TarvexTextButtonPresenter(queue);
        okButton.SetText(okLabel);
        cancelButton = new TarvexTextButtonPresenter(queue);
        cancelButton.SetText(Lang.Tr(cancelLabel));
    }

    public string title { get; }
    public string msg { get; }

    /// <summary>Must be set before the popup is shown.</summary>
    public bool isCancelButtonVisible { get; private set; } = true;

    public TarvexTextButtonPresenter okButton { get; }
    public TarvexTextButtonPresenter cancelButton { get; }

    /// <summary>
    /// The view reads this flag once, as it attaches, and binds the cancel button only if it is
    /// set.
    /// </summary>
    public void SetCancelButtonVisible(bool visible)
    {
        isCancelButtonVisible = visible;
        SetDirty();
    }

    public override void OnShadeClicked()
    {
        // The answer is set before the base call, so that it is already in place if that call
        // closes the popup.
        SetResult(false);
        base.OnShadeClicked();
    }

    public override void OnCloseClicked()
    {
        SetResult(false);
        base.OnCloseClicked();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(okButton.onClick, () => Answer(true));
        Bind(cancelButton.onClick, () => Answer(false));
    }

    /// <summary>
    /// Both buttons end here, so they share the click sound and differ only in the result.
    /// </summary>
    private void Answer(bool answer)
    {
        PlayClickSound();
        Hide(answer);
    }
}

/// <summary>The terms of use, once at the first start.</summary>
public sealed class LicensePopupPresenter(ISoundManager sound, IReactiveNodeSystem queue) : ConfirmPopupPresenter(
    sound, queue, Lang.Tr(Terms.UiLicenseTitle), Lang.Tr(Terms.UiLicenseAndroidText), Lang.Tr(Terms.UiAcceptAndPlayButton), "");
