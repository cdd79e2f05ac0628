/*
 * Drives the popup for one step of the weekly points track, from the item's possible contents to
 * the claim of the box. The constructor decides from the given status whether the button or the
 * hint is seen, and neither follows later changes. A click claims the reward, checks the result
 * against the player's own state, shows the opening and then closes the popup.
 */
using Tarvex.Core;
using TarvexLib;
using static Tarvex.Core.UserExtensions;

namespace Game;

/// <summary>A box that the points of the week earn: what may be in it, and once there are enough of them, what is.</summary>
public sealed class LeaderboardsItemPopupPresenter : TarvexPopupPresenter
{
    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    private readonly ITarvexItemInfoEntity _item;
    private readonly int _slotIndex;
    private readonly uint _points;

    /// <param name="slotIndex">Of the step.</param>
    /// <param name="points">What it takes.</param>
    public LeaderboardsItemPopupPresenter(
        ITarvexCore core, TarvexAppFlow flow, ITarvexItemInfoEntity item, int slotIndex, uint points, LeaderboardPersonalRewardStatus status)
        : base(flow.soundManager, flow.rps)
    {
        (_core, _flow, _item, _slotIndex, _points) = (core, flow, item, slotIndex, points);
        slots = [.. item.gachaView.GetStacks().Select(stack => new GoodsSlotPresenter(core.refs, flow, stack))];
        openButton = new TarvexTextButtonPresenter(flow.rps);
        // Button and hint each answer to one status, so at most one is shown; on Taken, for
        // example, both stay hidden.
        openButton.SetVisible(status == LeaderboardPersonalRewardStatus.Available);
        isCantTakeLabelVisible = status == LeaderboardPersonalRewardStatus.NotEnoughPoints;
    }

    public IReadOnlyList<ReadOnlySlotPresenter> slots { get; }
    public TarvexTextButtonPresenter openButton { get; }
    public bool isCantTakeLabelVisible { get; }
    public string iconName => _item.bankIcon?.name ?? _item.GetIconName();
    public string nameLabel => _item.GetName(_core.refs);
    public string descLabel => _item.GetDesc(_core.refs);
    public string receiveLabel => Lang.Tr(Terms.UiBankPosGetOne);
    public string cantTakeLabel => Lang.Tr(Terms.NotifyLeaderboardsNotEnoughPoints, _points);

    protected override void OnAttached()
    {
        base.OnAttached();
        openButton.SetText(Lang.Tr(Terms.UiOpenButton));
        Bind(openButton, OnOpenClicked);
    }

    private async Task OnOpenClicked()
    {
        PlayClickSound();
        var inboxId = await _core.ops.TakeLeaderboardPersonalReward(_slotIndex);
        // The claim counts only once the player's state says Taken. Otherwise the player is told
        // and the popup stays open.
        if (_core.world.me.GetLeaderboardPersonalRewardStatus(_slotIndex) != LeaderboardPersonalRewardStatus.Taken)
        {
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.UiServerUnknownError));
            return;
        }

        // A missing inbox entry only skips the opening; the popup still closes, because the reward
        // is Taken by now.
        if (_core.world.inbox[inboxId]?.item is { } found)
            await _flow.popupFactory.ShowGatcha(_item, [new InventoryStack(found.id, found.count)]);
        Hide();
    }
}
