/*
 * Tells what a clan bed or cupboard gives, reading the bonus from the world at each Validate,
 * while the hint depends on the building info alone.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Beds and cupboards of the clan: what it gains by them.</summary>
public sealed class ClanBonusBenchPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity bench) : BenchPanelPresenter(owner, bench, HasBonus)
{
    public override string title => Lang.Tr(Terms.UiBenchBonus);
    public override string tabIconName => Const.Sprites.EquipBackpack;

    public string bonusValueLabel { get; private set; } = "";
    public string hintLabel => _info.GetBonusHintLang();

    /// <summary>
    /// One test covers both kinds, so the arrows lead from beds to cupboards too.
    /// </summary>
    public static bool HasBonus(ITarvexBuildingInfoEntity info) => info.clanBed is not null || info.clanCupboard is not null;

    protected override void Validate()
    {
        base.Validate();
        bonusValueLabel = _info.GetBonusLang(_owner.core.world);
    }
}
