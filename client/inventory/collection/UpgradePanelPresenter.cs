/*
 * Offers the next tier of a building for money. OnAttached writes the price on the button, and a
 * click leads to Upgrade, which checks the balance, places the order through the bank and closes
 * the popup.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Makes a building a better one for money.</summary>
/// <param name="next">What it becomes. It has a price.</param>
public sealed class UpgradePanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity building, ITarvexBuildingInfoEntity next) : PanelPresenterBase(owner)
{
    public override string title => Lang.Tr(Terms.UiCollection);
    public override string tabIconName => Const.Sprites.UiMachineUpgrade;

    public ITarvexFieldEntity building { get; } = building;
    public ITarvexBuildingInfoEntity nextBenchInfo { get; } = next;
    public TarvexPriceButtonPresenter upgradeButton { get; } = new(owner.flow.rps);

    /// <summary>
    /// Throws if the next tier has no price, so this panel must be made just for tiers that have
    /// one.
    /// </summary>
    private uint price => nextBenchInfo.price!.chaching;

    protected override void OnAttached()
    {
        base.OnAttached();
        upgradeButton.SetTexts(Lang.Tr(Terms.UiCollectionUpgradeBtn), price.ToStringWithSeparatedThousandths());
        upgradeButton.SetMoneyIcon(UserExtensions.MoneyKind.Chaching);
        Bind(upgradeButton, Upgrade);
    }

    private async Task Upgrade()
    {
        _owner.flow.soundManager.Play(SoundName.UiClick);
        var bank = _owner.flow.bankController;
        // A player who can't pay gets a notice and the popup stays open; no order is placed.
        if (!await bank.CanPayAsync(price, UserExtensions.MoneyKind.Chaching))
        {
            _owner.ShowNotify(Lang.Tr(Terms.NotifyCantPay), this.GetNotifyPos());
            return;
        }

        // The operation goes in as a function, so the bank decides when it runs. The order is
        // named by operation and building, which tells upgrades of two buildings apart.
        await bank.Order((nameof(ITarvexOps.BuyUpgrade), building.id), () => _owner.core.ops.BuyUpgrade(building.id));
        _owner.Hide();
    }
}
