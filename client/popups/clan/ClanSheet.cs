/*
 * Shows the clan popups in the gallery with made-up data. Each entry method goes through Open,
 * which prepares a game and a player, then sets up its own case and shows a popup. Where sample
 * rows are needed, Answer comes first to end the calls the popup has made, and the rows are put in
 * afterwards. FillClan supplies a whole clan with members and chat for the pages that need one.
 */
using Game.Gallery;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

internal static class ClanSheet
{
    /// <summary>
    /// One method makes three pages: each attribute holds the page's name and the value passed as
    /// tab.
    /// </summary>
    [GalleryEntry("popup_clan", ClanTab.Members), GalleryEntry("popup_clan_requests", ClanTab.Requests), GalleryEntry("popup_clan_info", ClanTab.Info)]
    private static void ShowClan(GalleryStage stage, ClanTab tab) => Open(stage, game =>
    {
        // The clan is filled in before the popup is created, so the popup finds the player already
        // in it.
        FillClan(game);
        var popup = game.flow.popupFactory.Clan();
        popup.OpenTab(tab);
        game.flow.popup.ShowPopup(popup);
        Answer(game);
        ((ClanManager)game.flow.clans).Show([], [Request("Odd Stocking", 7), Request("Bruno", 12), Request("Mrs Thimble", 31)]);
    });

    [GalleryEntry("popup_clan_edit")]
    private static void ShowEdit(GalleryStage stage) => Open(stage, game =>
    {
        FillClan(game);
        game.flow.popupFactory.ShowClanEdit().Forget();
    });

    [GalleryEntry("popup_clan_create")]
    private static void ShowCreate(GalleryStage stage) => Open(stage, game => game.flow.popupFactory.ShowClanCreate().Forget());

    [GalleryEntry("popup_clan_empty", 0u), GalleryEntry("popup_clan_invites", 3u)]
    private static void ShowEmpty(GalleryStage stage, uint invites) => Open(stage, game =>
    {
        // This replaces the level 12 set by Open: the page without invites has level 9, the one
        // with three has 12.
        game.me.SetGrowth(2000, 9 + invites);
        game.flow.popupFactory.ShowClanEmpty().Forget();
        // The invites follow once the open calls have ended. Three invites give clans of 10, 20
        // and 30 members out of 30, so the last one is full; zero gives an empty list.
        Answer(game);
        ((ClanManager)game.flow.clans).Show([.. Enumerable.Range(1, (int)invites).Select(i => new ClanInvite
        {
            clanName = $"Dry_and_Fluffy{i}", clanSize = (uint)i * 10, clanCapacity = 30, clanImage = (ClanImage)i,
        })], []);
    });

    [GalleryEntry("popup_clan_search", true), GalleryEntry("popup_clan_search_empty", false)]
    private static void ShowSearch(GalleryStage stage, bool hasFound) => Open(stage, game =>
    {
        var popup = game.flow.popupFactory.ClanSearch();
        game.flow.popup.ShowPopup(popup);
        Answer(game);
        if (hasFound)
        {
            // The rows cover the cases of a card: open with room, on request, already requested,
            // and full with 30 of 30. They come after Answer, since a search that ends later would
            // replace them.
            popup.Show([
                popup.CreateRow(Clan("Dry_and_Fluffy", 18)), popup.CreateRow(Clan("Spin_Cycle", 5, ClanAccess.Private)),
                popup.CreateRow(Clan("Lost_Socks", 12, ClanAccess.Private, ClanMembershipStatus.Requested)), popup.CreateRow(Clan("Pegs", 30)),
            ]);
        }
    });

    [GalleryEntry("popup_clan_search_user")]
    private static void ShowUserSearch(GalleryStage stage) => Open(stage, game =>
    {
        var popup = game.flow.popupFactory.ClanUserSearch();
        game.flow.popup.ShowPopup(popup);
        Answer(game);
        // There is one row for each status, so a new enum member gets its row without a change
        // here. The level is 8 plus the status number.
        popup.Show([.. Enum.GetValues<ClanMembershipStatus>().Select(status =>
            popup.CreateRow(new UserInfo { name = $"Vav_{status}", level = 8 + (uint)status, status = status }))]);
    });

    /// <summary>
    /// The defaults are set before show runs, so a page can replace them with its own values.
    /// </summary>
    private static void Open(GalleryStage stage, Action<GalleryGame> show) => GalleryGame.Open(stage, game =>
    {
        game.SkipStory();
        game.me.SetMoney(640, 12).SetGrowth(4000, 12).SetHealth(80, 100);
        show(game);
    });

    private static void FillClan(GalleryGame game)
    {
        // The same id goes to the player and to the first member below. It is what makes the
        // player "Mira", the admin of this clan.
        var (clan, me) = (game.core.world.clan, Guid.NewGuid());
        game.me.SetAuth(me, default).SetName("Mira").SetClan(Guid.NewGuid());
        clan.entity.SetName("Dry_and_Fluffy").SetInfo("We wash at thirty degrees, never hotter. Tea at five.", ClanImage.Third, ClanAccess.Private, 30);
        clan.memberSpace.CreateEntity().SetUser(me, ClanMemberRole.Admin, "Mira", 24).SetOnline(1);
        clan.memberSpace.CreateEntity().SetUser(Guid.NewGuid(), ClanMemberRole.User, "Lena", 12).SetOnline(2);
        clan.memberSpace.CreateEntity().SetUser(Guid.NewGuid(), ClanMemberRole.User, "Bruno der Unzerknitterbare", 9).SetOnline(11);
        clan.memberSpace.CreateEntity().SetUser(Guid.NewGuid(), ClanMemberRole.User, "Ivan", 9);
        clan.memberSpace.CreateEntity().SetUser(Guid.NewGuid(), ClanMemberRole.User, "Zoe", 3);

        // The messages are put straight into the chat's content, without a call to the core's
        // operations.
        var chat = game.flow.chat.clanContent;
        Say("Lena", "Who comes to the Dye Works? We need two more, and plasters.", MessageSender.Clan);
        Say("Bruno", "Ich komme mit, sobald meine Wäschestampferaxt repariert ist.", MessageSender.Clan);
        Say("Mira", "Coming! I'll take the soap.", MessageSender.Me);
        Say("", "<b>Ivan</b> has reached level 9", MessageSender.System);

        void Say(string name, string text, MessageSender sender) =>
            ((ChatContent)chat).PushMsg(new ChatMessage(Tick.Zero, name, text, ChatDecor.Simple, sender));
    }

    /// <summary>There is no server: what was asked ends as refused.</summary>
    private static void Answer(GalleryGame game)
    {
        // The update comes first because popups start their calls when they attach, as the search
        // does. Clearing earlier would find nothing to end and leave the popup loading.
        game.flow.ForceUpdatePopups();
        ((TarvexOps)game.core.ops).Clear();
    }

    private static ClanRequest Request(string name, uint level) => new() { userName = name, userLevel = level };

    /// <summary>
    /// The capacity is fixed at 30, so a size of 30 makes a full clan. The image follows from the
    /// size: 18 gives image 0, 5 gives 5, and 12 and 30 both give 3.
    /// </summary>
    private static ClanInfo Clan(
        string name, uint size, ClanAccess access = ClanAccess.Public, ClanMembershipStatus status = ClanMembershipStatus.None) =>
        new() { name = name, size = size, capacity = 30, image = (ClanImage)(size % 9), access = access, status = status };
}
