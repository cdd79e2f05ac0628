using TarvexLib;

namespace Game;

/// <summary>A question with a picture. Without a label, there is nothing to cancel.</summary>
public sealed class ConfirmImagePopupPresenter : ConfirmPopupPresenter
{
    public ConfirmImagePopupPresenter(
        ISoundManager sound, IReactiveNodeSystem queue, string title, string msg, string image, string okLabel, string cancelLabel,
        float scale)
        : base(sound, queue, title, msg, okLabel, cancelLabel)
    {
        (this.image, this.scale) = (image, scale);
        cancelButton.SetText(cancelLabel);
        cancelButton.SetVisible(cancelLabel != "");
    }

    public string image { get; }
    public float scale { get; }
}
