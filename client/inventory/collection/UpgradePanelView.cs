/*
 * Shows the next tier and a price button, and nothing in between. Both are filled when the
 * presenter is attached: the head from the building and its next tier, the button from its own
 * presenter, so no OnChanged is needed.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;

namespace Game;

public sealed class UpgradePanelView : TarvexView<UpgradePanelPresenter>, INotifyAreaView
{
    public static readonly Template template = new("Upgrade panel", Build);

    public required NextTierHead head { get; init; }
    public required TarvexPriceButton upgradeButton { get; init; }

    public static SceneObject Build()
    {
        var view = new UpgradePanelView
        {
            head = NextTierHead.Build(new Rect(0, 0, PlayerPopupView.StationWidth, NextTierHead.Height)), upgradeButton = ButtonParts.PriceButton(),
        };
        // Around places the button itself, so its result can be dropped; the button joins the tree
        // on the next line.
        view.upgradeButton.sceneObject.Around(new Vector2(0.5f, 0), new Vector2(0, 42), new Vector2(PlayerPopupView.StationWidth, 84));
        return new SceneObject { parts = { view }, children = { view.head, view.upgradeButton } }.Everywhere();
    }

    /// <summary>
    /// Notices, such as the one for too little money, appear at the button that caused them.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => upgradeButton.transform.position;

    protected override void OnAttached()
    {
        base.OnAttached();
        head.Show(_presenter.building, _presenter.nextBenchInfo);
        Bind(upgradeButton, _presenter.upgradeButton);
    }
}
