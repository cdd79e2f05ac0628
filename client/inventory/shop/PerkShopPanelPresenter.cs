/*
 * Sells perk slots one at a time and keeps the button in step with the price of the next one. A
 * change of the player's perks marks the panel dirty, Validate reads the new price, and Upgrade
 * uses that stored price to check whether the player can pay.
 */
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>Sells places for perks, one after the other.</summary>
public sealed class PerkShopPanelPresenter : PanelPresenterBase
{
    /// <summary>In seconds. The next place costs far more, and nobody agrees to that with the second half of a double click.</summary>
    private const float Rest = 0.7f;

    private readonly ITarvexFieldEntity _target;
    private readonly ITarvexUserEntity _me;
    /// <summary>
    /// Price of the next place as last shown; 0 means there is none to buy. Validate sets it,
    /// Upgrade reads it.
    /// </summary>
    private uint _price;

    public PerkShopPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity target) : base(owner)
    {
        (_target, _me) = (target, owner.core.world.me);
        seller = Seller.Of(owner.core.refs.shopInfo[_me.DeduceShopId(target)]);
        slotPresenters = [.. Enumerable.Range(0, PerksPopupPresenter.MostSlots).Select(i => new PerkShopSlotPresenter((uint)i, owner.core, owner.flow))];
        upgradeBtn = new TarvexPriceButtonPresenter(owner.flow.rps);
    }

    public override string title => Lang.Tr(Terms.UiShop);
    public override string tabIconName => Const.Sprites.UiPerks;

    public Seller seller { get; }
    public IReadOnlyList<PerkShopSlotPresenter> slotPresenters { get; }
    public TarvexPriceButtonPresenter upgradeBtn { get; }

    /// <summary>Whether there is a place to buy.</summary>
    public string skillsLabel { get; private set; } = "";

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(upgradeBtn, Upgrade);
        With(_owner.flow.clientObserver).Bind(_me.perks, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        // No next price becomes 0, which hides and disables the button and switches the label.
        _price = _me.GetNextSlotPrice() ?? 0;
        upgradeBtn.SetTexts(Lang.Tr(Terms.UiPerkShopUpgradeBtn), _price.ToStringWithSeparatedThousandths());
        upgradeBtn.SetEnabled(_price != 0);
        upgradeBtn.SetVisible(_price != 0);
        skillsLabel = Lang.Tr(_price != 0 ? Terms.UiPerkShopUpgradable : Terms.UiPerkShopNotUpgradable);
    }

    private async Task Upgrade()
    {
        _owner.flow.soundManager.Play(SoundName.UiClick);
        var bank = _owner.flow.bankController;
        // Checked before ordering, so a player short of money gets a message and no request is
        // sent.
        if (!await bank.CanPayAsync(_price, UserExtensions.MoneyKind.Bollars))
        {
            _owner.ShowNotify(Lang.Tr(Terms.NotifyCantPay), this.GetNotifyPos());
            return;
        }

        await bank.Order(nameof(ITarvexOps.BuyPerkSlot), () => _owner.core.ops.BuyPerkSlot(_target.id));
        // Keeps this task running for Rest seconds after the order. The refusal above returns
        // without that wait.
        await Time.Delay(Rest);
    }
}
