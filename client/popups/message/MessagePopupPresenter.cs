/*
 * Holds a title, a text and one OK button, and closes with true when that button is clicked. The
 * texts are shown as given, so callers translate them first.
 */
using TarvexLib;

namespace Game;

/// <summary>Tells the player something. Answers true if they said OK to it.</summary>
public class MessagePopupPresenter : TarvexPopupPresenter<bool>
{
    public MessagePopupPresenter(ISoundManager sound, IReactiveNodeSystem queue, string title, string msg, string okLabel)
        : base(sound, queue)
    {
        (this.title, this.msg) = (title, msg);
        okButton = new TarvexTextButtonPresenter(queue);
        okButton.SetText(okLabel);
    }

    public string title { get; }
    public string msg { get; }
    public TarvexTextButtonPresenter okButton { get; }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(okButton.onClick, OnOkClicked);
    }

    private void OnOkClicked()
    {
        PlayClickSound();
        // True tells the caller that the player pressed OK.
        Hide(true);
    }
}
