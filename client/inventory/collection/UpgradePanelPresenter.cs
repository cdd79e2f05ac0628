using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>Makes a building a better one for money.</summary>
/// <param name="next">What it becomes. It has a price.</param>
public sealed class UpgradePanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity building, ITarvexBuildingInfoEntity next) : PanelPresenterBase(owner)
{
    public override string title => Lang.Tr(Terms.UiCollection);
    public override string tabIconName => Const.Sprites.UiBankBollars;

    public ITarvexFieldEntity building { get; } = building;
    public ITarvexBuildingInfoEntity nextBenchInfo { get; } = next;
    public TarvexTextButtonPresenter upgradeButton { get; } = new(owner.flow.rps);

    private ITarvexPriceInfo price => nextBenchInfo.price!;

    protected override void OnAttached()
    {
        base.OnAttached();
        upgradeButton.SetText($"{Lang.Tr(Terms.UiCollectionUpgradeBtn)}  {Write(UserExtensions.MoneyKind.Bollars, price.bollars)}  {Write(UserExtensions.MoneyKind.Chaching, price.chaching)}");
        Bind(upgradeButton.onClick, () => Upgrade().Forget());
    }

    private static string Write(UserExtensions.MoneyKind kind, uint amount) =>
        amount == 0 ? "" : $"{Const.RichSprites.GetStringIcon(kind)} {amount.ToStringWithSeparatedThousandths()}";

    private async Task Upgrade()
    {
        _owner.flow.soundManager.Play(SoundName.UiClick);
        if (!_owner.core.world.me.CanPay(price))
            _owner.ShowNotify(Lang.Tr(Terms.NotifyCantPay), this.GetNotifyPos());
        else if (await upgradeButton.Run(() => _owner.core.ops.BuyUpgrade(building.id)))
            _owner.Hide();
    }
}
