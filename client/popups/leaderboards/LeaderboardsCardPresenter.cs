/*
 * Holds what one leaderboard row shows: a participant with the rewards for that rank, or a hint in
 * their place. The setters store their values and then call SetDirty to announce the change. The
 * reward slots are created once and refilled for each participant.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Somebody on a board, with what the place is worth.</summary>
public sealed class LeaderboardsCardPresenter(ITarvexRefsWorld refs, TarvexAppFlow flow) : TarvexSingleReactivePresenter(flow.rps)
{
    private const int RewardSlotsCapacity = 7;

    private LeaderboardParticipant _participant;

    public IReadOnlyList<ReadOnlySlotPresenter> slots { get; } =
        [.. Enumerable.Range(0, RewardSlotsCapacity).Select(_ => new GoodsSlotPresenter(refs, flow))];

    public int rewardCount { get; private set; }
    public bool isVisible { get; private set; } = true;
    public bool isMe { get; private set; }

    /// <summary>Instead of somebody, it says why nobody is there.</summary>
    public bool hintRootVisible { get; private set; }

    public uint place => _participant.rank;
    public string nickLabel => _participant.nick;
    public string pointsLabel => _participant.score.ToStringWithSeparatedThousandths();
    public string hintLabel => Lang.Tr(Terms.UiLeaderboardsNotParticipate);

    public void SetParticipate(LeaderboardParticipant participant, bool isMe, LeaderboardInfo board)
    {
        (_participant, this.isMe) = (participant, isMe);
        // A board with too few participants gives no prizes, so stacks is null and the row shows
        // no rewards.
        var stacks = board.top.Count < UserExtensions.FewestForPrizes ? null
            : refs.GetLeaderboardReward(board.groupId, board.leaderboardId, participant.rank)?.stacks;
        rewardCount = Math.Min(slots.Count, stacks?.Count ?? 0);
        // Goes through all seven slots, so a reused row keeps nothing from before. With 3 stacks
        // the last four are emptied; with 9 the last two stacks are not shown.
        foreach (var (i, slot) in slots.Index())
            slot.SetStack(stacks?.ElementAtOrDefault(i) is { } stack ? new InventoryStack(stack.itemId, stack.count) : InventoryStack.empty);
        SetDirty();
    }

    public void SetIsVisible(bool isVisible)
    {
        this.isVisible = isVisible;
        SetDirty();
    }

    public void SetNotParticipateHintVisible(bool isVisible)
    {
        hintRootVisible = isVisible;
        SetDirty();
    }
}
