using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;
using static Tarvex.Core.UserExtensions;

namespace Game;

/// <summary>A step of the week: what so many points earn. Boxes can be looked at before.</summary>
/// <param name="onTaken">Whatever came of a click, things may stand differently now.</param>
public sealed class LeaderboardSlotPresenter(ITarvexCore core, TarvexAppFlow flow, Action onTaken, int index) : TarvexSingleReactivePresenter(flow.rps)
{
    private InventoryStack _stack;
    private LeaderboardPersonalRewardStatus _status;
    private bool _isClicked;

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
        if (_isClicked || core.refs.itemInfo[_stack.itemId] is not { } item || item.gachaView is null && !canTakeReward)
            return;

        _isClicked = true;
        try
        {
            flow.soundManager.Play(SoundName.UiClick);
            if (item.gachaView is not null)
            {
                await flow.popupFactory.ShowLeaderboardsItem(item, index, points, _status);
                return;
            }

            await core.ops.TakeLeaderboardPersonalReward(index);

            // Money does not wait in the inbox.
            var text = item.IsMoney() ? $"{item.GetName(core.refs)}: {_stack.count}" : Lang.Tr(Terms.UiBankPosBuySuccessText);
            await flow.popupFactory.ShowMessageImage(
                Lang.Tr(Terms.UiBankPosBuySuccessTitle), text, item.GetIconName(), Lang.Tr(Terms.UiContinueButton), scale: 1);
        }
        finally
        {
            _isClicked = false;
            onTaken();
        }
    }
}
