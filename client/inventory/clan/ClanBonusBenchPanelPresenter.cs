using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>What a building does for the player's clan.</summary>
public sealed class ClanBonusBenchPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity building, ITarvexBuildingInfoEntity info)
    : PanelPresenterBase(owner)
{
    public override string title => Lang.Tr(Terms.UiBenchBonus);
    public ITarvexFieldEntity building { get; } = building;
    public ITarvexBuildingInfoEntity info { get; } = info;
    public string bonusValueLabel => info.GetBonusLang(_owner.core.world);

    /// <summary>Empty when there can't be more of it.</summary>
    public string hintLabel => info.nextTier is null ? "" : info.GetBonusHintLang();

    public static bool IsForClan(ITarvexBuildingInfoEntity info) => info.clanBed is not null || info.clanCupboard is not null;
}
