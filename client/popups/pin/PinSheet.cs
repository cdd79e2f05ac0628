/*
 * Sets up gallery pages that show the pin popups in chosen states. Each entry hands
 * GalleryGame.Open a callback that first writes settings or world data and then opens the popup,
 * because the presenters read that data as they are built.
 */
using Game.Gallery;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

internal static class PinSheet
{
    [GalleryEntry("popup_pin", "farm_1"), GalleryEntry("popup_pin_home", "home"), GalleryEntry("popup_pin_arena", "arena_tier_1")]
    private static void ShowPin(GalleryStage stage, string pin) => GalleryGame.Open(stage, game =>
    {
        // The setting is not part of the game made for the page, so both pin pages set it rather
        // than inherit what another left.
        LocalSettings.IsCoopPinEnabled.Set(false);
        Show(game, pin);
    });

    /// <summary>
    /// Arguments after the name fill the parameters in order: popup_pin_clan_return has hasClan and
    /// isOwner both true.
    /// </summary>
    [GalleryEntry("popup_pin_clan", true, false), GalleryEntry("popup_pin_clan_return", true, true), GalleryEntry("popup_pin_no_clan", false, false)]
    private static void ShowRooms(GalleryStage stage, bool hasClan, bool isOwner) => GalleryGame.Open(stage, game =>
    {
        string[] names = ["Mira", "Bruno", "Lena", "Odd_Stocking", "Mrs_Thimble", "Wool"];
        var coop = game.core.refs.pinInfo.FindByIdent("farm_1_coop")!.id;
        LocalSettings.IsCoopPinEnabled.Set(true);
        game.me.SetAuth(Guid.NewGuid(), default);
        if (hasClan)
            game.me.SetClan(Guid.NewGuid()).SetClanState(ClanState.Ok);
        foreach (var (i, name) in names.Index())
        {
            // Ids start at 1, and members 2, 4 and 6 are put in the coop pin, so each room below
            // has one of them. Member 1 carries the player's own user id, which makes a room
            // listing 1 the player's own; SetAuth must therefore come first.
            game.core.world.clan.memberSpace.EnsureEntity((uint)i + 1)
                .SetUser(i == 0 ? game.me.authComp!.id : Guid.NewGuid(), default, name, 9).SetOnline(i % 2 == 1 ? coop : 1);
        }

        var popup = Show(game, "farm_1");
        if (hasClan)
            popup.roomPanel.SetRooms([Room(isOwner ? [1, 2] : [2]), Room(3, 4, 5), Room(6)]);
    });

    private static PinPopupPresenter Show(GalleryGame game, string pin)
    {
        game.me.SetPower(120);
        foreach (var place in game.core.refs.pinInfo)
            ((PinSpace)game.core.world.userPins).EnsureEntity(place.id).SetVisible();
        var popup = game.flow.popupFactory.Pin(game.core.refs.pinInfo.FindByIdent(pin)!);
        game.flow.popup.ShowPopup(popup);
        return popup;
    }

    private static LocationInfo Room(params uint[] members)
    {
        var room = new LocationInfo { guid = Guid.NewGuid() };
        room.clanMembers.AddRange(members);
        return room;
    }

    [GalleryEntry("popup_event")]
    private static void ShowEvent(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        var task = ((TaskSpace)game.core.world.tasks).EnsureEntity(32).SetSolo((Tick)54_000);
        // Forget drops the popup's answer, as the page only needs it on screen.
        game.flow.popupFactory.ShowTaskPresent(task, game.core.refs.pinInfo.FindByIdent("farm_1")!).Forget();
    });
}
