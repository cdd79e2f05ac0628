/*
 * Lays out the pocket dialog with its cancel and buy buttons and fills it once on attach. It also
 * tells where a notice belongs, which the presenter needs when the player can't pay.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class PocketPopupView : TarvexPopupView<PocketPopupPresenter>, INotifyAreaView
{
    public required TextLabel title { get; init; }
    public required TextLabel desc { get; init; }
    public required Image image { get; init; }
    public required TarvexTextButton cancelButton { get; init; }
    public required TarvexBankButton buyButton { get; init; }

    public static SceneObject Build()
    {
        var view = new PocketPopupView
        {
            title = DialogParts.Title(), desc = DialogParts.Message(), image = DialogParts.Picture(), cancelButton = DialogParts.Button(ButtonKind.Second),
            buyButton = TarvexBankButton.Build(),
        };
        view.buyButton.sceneObject.rect.sizeDelta = DialogParts.ButtonSize;
        // No cross is asked for here, as the cancel button hides the popup. The picture is passed
        // by its parent's rect, which has to exist.
        return DialogParts.Build(
            view, Sign.Lock, Colors.Default.Yellow, [view.title, view.image.transform.parent!.sceneObject.rect, view.desc],
            [view.cancelButton, view.buyButton]);
    }

    /// <summary>
    /// The same place for any type of notice: at the buy button, whose click leads to it.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType) => buyButton.transform.position;

    protected override void OnAttached()
    {
        base.OnAttached();
        (title.text, desc.text) = (_presenter.title, _presenter.desc);
        // A position without an icon passes an empty name.
        DialogParts.Show(image, _presenter.infoEntity.icon?.name ?? "");
        Bind(cancelButton, _presenter.cancelButton);
        Bind(buyButton, _presenter.buyButton);
    }
}
