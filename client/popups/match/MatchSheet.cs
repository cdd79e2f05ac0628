/*
 * Registers gallery entries for the popups around a match, each opened on a stage with prepared
 * state. The register and reward entries use one method for two variants, chosen by the arguments
 * in the attribute; the others just open their popup.
 */
using Game.Gallery;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

internal static class MatchSheet
{
    /// <summary>Too young for the last arena, and taking part in the first if there are matches.</summary>
    [GalleryEntry("popup_match", true), GalleryEntry("popup_match_loading", false)]
    private static void ShowRegister(GalleryStage stage, bool hasMatches) => GalleryGame.Open(stage, game =>
    {
        game.SkipStory();
        game.me.SetGrowth(20000, 14).SetLocation(1, 1).SetPin(game.core.refs.pinInfo.FindByIdent("arena")!.id, PinOwner.Shared);
        if (hasMatches)
            game.me.SetMatch(1, (Tick)4000);
        // Created here and shown by hand, because the cards of the presenter are needed below.
        var popup = game.flow.popupFactory.MatchRegister();
        game.flow.popup.ShowPopup(popup);
        // Each card gets a start at tick 4000, the same as the player's own match; it must lie
        // ahead of the server tick, or UpdateTimer drops it. Without matches the cards stay empty
        // and show the loading state.
        foreach (var card in hasMatches ? popup.cards : [])
            card.SetMatch(new MatchInfo { id = card.info.id, startTick = (Tick)4000 });
    });

    [GalleryEntry("popup_match_rules")]
    private static void ShowRules(GalleryStage stage) => GalleryGame.Open(stage, game => game.flow.popupFactory.ShowMatchRules().Forget());

    [GalleryEntry("popup_trade_rules")]
    private static void ShowTradeRules(GalleryStage stage) => GalleryGame.Open(stage, game => game.flow.popupFactory.ShowTradeRules().Forget());

    [GalleryEntry("popup_match_tier")]
    private static void ShowTier(GalleryStage stage) =>
        GalleryGame.Open(stage, game => game.flow.popupFactory.ShowMatchTier(game.core.refs.matchInfo[2]!).Forget());

    [GalleryEntry("popup_match_reward", 1u, 1240u), GalleryEntry("popup_match_reward_low", 5u, 35u)]
    private static void ShowReward(GalleryStage stage, uint place, uint points) => GalleryGame.Open(stage, game =>
    {
        game.me.SetName("Mira");
        var inbox = (InboxSpace)game.core.world.inbox;
        // First place puts three items into the inbox under ids 1 to 3, the ids listed in the
        // result below. For fifth place the inbox gets nothing, so those ids are not found and no
        // slots appear.
        foreach (var (i, item) in (place == 1 ? (string[])["rifle_1", "jacket_01", "garbage_grenade"] : []).Index())
            inbox.EnsureEntity((uint)i + 1).SetItem(game.core.refs.itemInfo.FindByIdent(item)!.id, 1);
        game.flow.popupFactory.ShowMatchReward(new MatchResult(Guid.Empty, 1, points, place, 7, 12, 3, points + 100, [1, 2, 3])).Forget();
    });
}
