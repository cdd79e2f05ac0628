using Ostrel;
using Tarvex.Core;
using TarvexLib;
using static Tarvex.Core.UserExtensions;

namespace Game;

/// <summary>A step of the week: what so many points earn. Boxes can be looked at before.</summary>
/// <param name="guard">One for all steps: while one is being taken, clicks are ignored.</param>
public sealed class LeaderboardSlotPresenter(ITarvexCore core, TarvexAppFlow flow, QzAsyncGuard guard, int index)
    : TarvexSingleReactivePresenter(flow.rps)
{
    private InventoryStack _stack;
    private LeaderboardPersonalRewardStatus _status;

    public GoodsSlotPresenter slot { get; } = new(core.refs, flow);
    public uint points { get; private set; }

    /// <summary>Also when it is long taken, or was missed.</summary>
    public bool isReached { get; private set; }

    public bool canTakeReward => _status == LeaderboardPersonalRewardStatus.Available;
    public bool isTaken => _status == LeaderboardPersonalRewardStatus.Taken;

    public void SetSlotInfo(InventoryStack stack, uint points, LeaderboardPersonalRewardStatus status, bool isReached)
    {
        (_stack, this.points, _status, this.isReached) = (stack, points, status, isReached);
        slot.SetStack(stack);
        SetDirty();
    }

    public async Task OnClicked()
    {
        if (guard.isProcessing || core.refs.itemInfo[_stack.itemId] is not { } item || item.gachaView is null && !canTakeReward)
            return;

        flow.soundManager.Play(SoundName.UiClick);
        await guard.Run(() => item.gachaView is null ? Take(item) : flow.popupFactory.ShowLeaderboardsItem(item, index, points, _status));
    }

    private async Task Take(ITarvexItemInfoEntity item)
    {
        await core.ops.TakeLeaderboardPersonalReward(index);

        // The answer only lists what lies in the inbox, which money does not, so the status tells whether it worked.
        if (core.world.me.GetLeaderboardPersonalRewardStatus(index) != LeaderboardPersonalRewardStatus.Taken)
        {
            ShowNotify(flow.notificationManager, Lang.Tr(Terms.UiServerUnknownError));
            return;
        }

        var text = item.IsMoney() ? $"{item.GetName(core.refs)}: {_stack.count}" : Lang.Tr(Terms.UiBankPosBuySuccessText);
        await flow.popupFactory.ShowMessageImage(
            Lang.Tr(Terms.UiBankPosBuySuccessTitle), text, item.GetIconName(), Lang.Tr(Terms.UiContinueButton), scale: 1);
    }
}
