using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;

namespace Game;

/// <summary>The rooms and benches of the clan's house, and what the clan lacks for them.</summary>
public sealed class ClanCraftPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : CraftPopupPresenter(core, flow, core.world.clan.buildingSpace, Categories)
{
    public static new readonly (CraftCategory category, Sign sign, string title)[] Categories =
    [
        (CraftCategory.ClanRoom, Sign.Home, Terms.UiCraftCategoryRoom), (CraftCategory.ClanBench, Sign.Bench, Terms.UiCraftCategoryBench),
    ];

    public override string levelCaption => Terms.UiCraftLevelClan;

    public override string GetRequiredRoom(ITarvexCraftInfoEntity craft) => LangExtensions.GetClanRoomName(craft.homeTierCondition?.val ?? 0);

    /// <summary>Does nothing: a clan's house comes with its rooms and benches, so there is nothing to ask of the server.</summary>
    protected override Task Make(ITarvexCraftInfoEntity craft) => Task.CompletedTask;
}
