/*
 * Fills the gallery with entries that show popups and toasts filled with sample data. Each entry
 * method hands GalleryGame.Open a callback; the callback gets a game, sets whatever state the
 * popup needs, and then asks that game's popup factory, popup service or notification manager to
 * show it. Calls that end in Forget are started and not awaited. SomeRegions supplies fixed
 * answers where a popup wants an account service.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;

namespace Game.Gallery;

/// <summary>The popups that any screen can show.</summary>
internal static class PopupSheets
{
    [GalleryEntry("popup_message")]
    private static void ShowMessage(GalleryStage stage) =>
        GalleryGame.Open(stage, game => game.flow.popupFactory.ShowConnectionError(hasOthers: false).Forget());

    /// <summary>
    /// Only opens the dialog; what the user answers is dropped by Forget, so nothing here acts on
    /// it.
    /// </summary>
    [GalleryEntry("popup_confirm")]
    private static void ShowConfirm(GalleryStage stage) =>
        GalleryGame.Open(stage, game => game.flow.popupFactory.ShowQuitAppDialog().Forget());

    [GalleryEntry("popup_message_image")]
    private static void ShowMessageImage(GalleryStage stage) => GalleryGame.Open(
        stage, game => game.flow.popupFactory.ShowMessageImage("A promise", "Whoever folds the sheets may keep the pegs.", "item_spring",
            1.4f));

    [GalleryEntry("popup_confirm_image")]
    private static void ShowConfirmImage(GalleryStage stage) => GalleryGame.Open(
        stage, game => game.flow.popupFactory.ShowConfirmImage("Throw it away?", "Nobody can knit it.", "item_soap", "Throw away", "Keep"));

    [GalleryEntry("popup_confirm_buy")]
    private static void ShowConfirmBuy(GalleryStage stage) => GalleryGame.Open(stage, game => game.flow.popupFactory.ShowConfirmBuy(
        UserExtensions.MoneyKind.Bollars, "One more pocket", "What lies in it stays with you.", 12500, "Sew on", "item_wood"));

    /// <summary>
    /// Pocket 1 must exist in the bank info: the exclamation mark only quiets the compiler, and a
    /// missing pocket would reach the factory as null.
    /// </summary>
    [GalleryEntry("popup_pocket")]
    private static void ShowPocket(GalleryStage stage) =>
        GalleryGame.Open(stage, game => game.flow.popupFactory.ShowPocket(game.core.refs.bankInfo.GetPocket(1)!).Forget());

    /// <summary>
    /// Takes two steps: the factory makes the popup, and the popup service shows it.
    /// </summary>
    [GalleryEntry("popup_license")]
    private static void ShowLicense(GalleryStage stage) =>
        GalleryGame.Open(stage, game => game.flow.popup.ShowPopup(game.flow.popupFactory.License()));

    [GalleryEntry("popup_patchnotes")]
    private static void ShowPatchnotes(GalleryStage stage) =>
        GalleryGame.Open(stage, game => game.flow.popupFactory.ShowPatchnotes().Forget());

    /// <summary>
    /// The two sides get different numbers and names, 3 with Wool against 27 with Grandmother, so
    /// that swapped sides would be noticed.
    /// </summary>
    [GalleryEntry("popup_conflict")]
    private static void ShowConflict(GalleryStage stage) => GalleryGame.Open(stage, game => game.flow.popupFactory.ShowBindConflict(
        new ServerConflict(new(Guid.Empty, 3, "Wool"), new(Guid.Empty, 27, "Grandmother"))).Forget());

    [GalleryEntry("popup_server")]
    private static void ShowServer(GalleryStage stage) => GalleryGame.Open(
        stage, game => game.flow.popupFactory.ShowServerPopup(new SomeRegions()));

    /// <summary>
    /// One method serves two entries, and the second attribute argument arrives as mob. With 0 a
    /// player is filled in as the killer; with 13 that block is skipped and only the mob id is
    /// passed to SetDead.
    /// </summary>
    [GalleryEntry("popup_death", 0u), GalleryEntry("popup_death_felted", 13u)]
    private static void ShowDeath(GalleryStage stage, uint mob) => GalleryGame.Open(stage, game =>
    {
        game.me.SetGrowth(1000, 4).SetDead(default, mob);
        if (mob == 0)
        {
            var killer = game.me.EnsureKillerComp();
            (killer.name, killer.clanName, killer.gender, killer.hairColor) = ("Matted Tailor", "Felt", Gender.Female, 2);
            (killer.power, killer.level, killer.attack, killer.armor) = (420, 11, 37, 12);
            (killer.jacketId, killer.pantsId, killer.bootsId) = (2, 1, 3);
        }

        // The three lists run in parallel: one index gives the id, count and durability of one
        // lost item, so each pass must add to all three.
        var lost = game.me.EnsureDeathLostItemsComp();
        foreach (ITarvexItemInfoEntity item in ((TarvexRefsWorld)game.core.refs).itemInfoSpace.entities.Take(14))
        {
            lost.items.Add(item.id);
            // What does not stack counts 1. A stackable item with id 3 counts 3 * 7 = 21, so
            // counts vary from item to item.
            lost.counts.Add(item.stackable is null ? 1 : item.id * 7);
            // Half of the full durability, so 100 gives 50; an item without durability gives 0.
            lost.durs.Add((item.durable?.durability ?? 0) / 2);
        }

        // Comes last, so that the death, the killer and the lost items are already set when the
        // popup is asked for.
        game.flow.popupFactory.ShowDeath().Forget();
    });

    /// <summary>
    /// Shows one toast of each of three kinds, at the same height and 950 apart, so they can be
    /// compared side by side.
    /// </summary>
    [GalleryEntry("toasts")]
    private static void ShowToasts(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        var messages = game.flow.notificationManager;
        messages.Show(NotificationType.NotifyGood, new NotifyInfo("New recipe: Button Pistol", new Vector3(-950, 300, 0)));
        messages.Show(NotificationType.NotifyWarning, new NotifyInfo("The arena opens in 5 minutes", new Vector3(0, 300, 0)));
        messages.Show(NotificationType.NotifyError, new NotifyInfo("Bollars missing: 250", new Vector3(950, 300, 0)));
    });

    /// <summary>
    /// Answers at once with finished tasks and never binds, so the server popup can be shown
    /// without an account service.
    /// </summary>
    private sealed class SomeRegions : IAuthApi
    {
        public bool isBound => false;
        public ServerConflict? conflict => null;
        public IReadOnlyList<string> allRegions => Regions.All;

        public Task<ServerBindResult> Bind() => Task.FromResult(ServerBindResult.Failure);
        public Task<ServerBindResult> Tear() => Task.FromResult(ServerBindResult.Failure);
        /// <summary>
        /// Only Asia gets a name, the other regions null, so both cases appear. The number follows
        /// from the length of the region's key: four letters give 80.
        /// </summary>
        public Task<RegionInfo> GetRegionInfo(string region) =>
            Task.FromResult(new RegionInfo(region, region == Regions.Asia ? "Grandmother" : null, 20 * region.Length));
    }
}
