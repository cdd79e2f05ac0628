/*
 * Gallery entries that open the leaderboard popups in fixed states, each in a game prepared for
 * it. The boards come from a small in-memory API, whose place argument decides whether the player
 * is listed, ranked below the list, without points or still waiting. The box and reward popups are
 * opened directly, without loading boards.
 */
using Game.Gallery;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;

namespace Game;

internal static class LeaderboardsSheet
{
    /// <summary>
    /// The newest group that Boards returns; the one before it is Week - 1.
    /// </summary>
    private const uint Week = 100;

    private static readonly string[] Nicks = ["Bruno", "Zoë", "Mira", "Лена", "Thimble", "Bruno der Unzerknitterbare", "Moth", "Velcro"];

    [GalleryEntry("popup_leaderboards", 3u), GalleryEntry("popup_leaderboards_far", 70u), GalleryEntry("popup_leaderboards_new", 0u)]
    private static void ShowBoards(GalleryStage stage, uint place) => GalleryGame.Open(stage, game =>
    {
        game.SkipStory();
        game.me.SetName("Mira").SetHealth(84, 120);
        var standing = game.me.EnsureLeaderboardComp();
        (standing.groupId, standing.personalRewardMask) = (Week, 1);
        standing.points.AddRange(place == 0 ? [0, 0, 0] : [980, 120, 0]);
        Show(game, new Boards(place));
    });

    /// <summary>
    /// With isPending the answer never comes, which holds the popup in its loading state; otherwise
    /// the game's own API is asked.
    /// </summary>
    [GalleryEntry("popup_leaderboards_loading", true), GalleryEntry("popup_leaderboards_failed", false)]
    private static void ShowLoading(GalleryStage stage, bool isPending) => GalleryGame.Open(
        stage, game => Show(game, isPending ? new Boards(null) : game.flow.lbApi));

    [GalleryEntry("popup_leaderboards_box", UserExtensions.LeaderboardPersonalRewardStatus.NotEnoughPoints)]
    private static void ShowBox(GalleryStage stage, UserExtensions.LeaderboardPersonalRewardStatus status) => GalleryGame.Open(
        stage, game => game.flow.popupFactory.ShowLeaderboardsItem(game.core.refs.itemInfo.FindByIdent("box_weapons")!, 2, 700, status).Forget());

    [GalleryEntry("popup_leaderboards_reward")]
    private static void ShowReward(GalleryStage stage) => GalleryGame.Open(stage, game =>
    {
        game.me.SetName("Mira");
        game.flow.popup.ShowPopup(game.flow.popupFactory.LeaderboardsReward(2, 4210, 2, game.core.refs.GetLeaderboardReward(Week, 2, 2)!));
    });

    private static void Show(GalleryGame game, ILeaderboardApi boards) =>
        game.flow.popup.ShowPopup(new LeaderboardsPopupPresenter(game.core, game.flow, boards));

    /// <param name="place">Of the player; none while nobody answers.</param>
    private sealed class Boards(uint? place) : ILeaderboardApi
    {
        public Task<IReadOnlyDictionary<uint, Dictionary<uint, LeaderboardInfo>>> LoadLeaderboards()
        {
            // Nobody completes this task, so the caller waits for as long as the popup is open.
            if (place is null)
                return new TaskCompletionSource<IReadOnlyDictionary<uint, Dictionary<uint, LeaderboardInfo>>>().Task;

            // Points fall by 97 per rank, from 5200 to 447 at rank 50, so the cast to uint never
            // sees a negative number.
            var top = Enumerable.Range(0, 50).Select(i => new LeaderboardParticipant(Nicks[i % Nicks.Length], (uint)i + 1, (uint)(5200 - i * 97))).ToArray();
            // Place 3 gives top[2], which is Mira, the name set in ShowBoards. Place 70 is a
            // separate entry whose 110 points lie below the last row's 447.
            LeaderboardParticipant? me = place switch { 0 => null, < 50 => top[(int)place - 1], _ => new("Mira", place.Value, 110) };
            return Task.FromResult<IReadOnlyDictionary<uint, Dictionary<uint, LeaderboardInfo>>>(new Dictionary<uint, Dictionary<uint, LeaderboardInfo>>
            {
                [Week - 1] = new() { [1] = new(Week - 1, 1, top, null) }, [Week] = new() { [1] = new(Week, 1, top, me) },
            });
        }
    }
}
