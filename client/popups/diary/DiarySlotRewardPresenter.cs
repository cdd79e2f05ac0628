/*
 * Decides what one diary reward offers and what a click on it does. SetReward stores the status,
 * side and level and hands the stack to the base class; Validate turns them into the button's
 * visibility and text. Clicks on the card are passed on to takeButton, so card and button share
 * the handler Click, which opens the box popup or asks the provider for the reward.
 */
using Tarvex.Core;
using TarvexLib;
using static Tarvex.Core.DiaryExtensions;

namespace Game;

public interface ITakeDiaryRewardProvider
{
    /// <summary>Answers whether the player has it now.</summary>
    /// <param name="info">What the player sees in the page.</param>
    Task<bool> TryTakeReward(ITarvexItemInfoEntity? info, uint level, bool isFree);
}

/// <summary>One of the presents in the diary. A click takes it, or shows what could be in it.</summary>
public sealed class DiarySlotRewardPresenter : ReadOnlySlotPresenter
{
    private readonly ITakeDiaryRewardProvider _provider;
    private readonly TarvexAppFlow _flow;
    private uint _level;

    public DiarySlotRewardPresenter(ITakeDiaryRewardProvider provider, ITarvexCore core, TarvexAppFlow flow) : base(core.refs, flow)
    {
        (_provider, _flow) = (provider, flow);
        takeButton = new TarvexTextButtonPresenter(flow.rps);
    }

    public bool premiumReward { get; private set; }
    public DiaryLevelRewardStatus rewardStatus { get; private set; }
    public bool readyToTake => rewardStatus == DiaryLevelRewardStatus.ReadyToTake;
    public bool rewardTaken => rewardStatus == DiaryLevelRewardStatus.Taken;
    public bool rewardLocked => rewardStatus == DiaryLevelRewardStatus.Locked;

    /// <summary>Also opens a box, or lets one look into it.</summary>
    public TarvexTextButtonPresenter takeButton { get; }

    protected override bool hasWear => false;

    public void SetReward(InventoryStack stack, DiaryLevelRewardStatus status, bool isPaid, uint level)
    {
        (rewardStatus, premiumReward, _level) = (status, isPaid, level);
        SetStack(stack);
    }

    public void OnRewardClicked() => takeButton.OnPointerClick();

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(takeButton, Click);
    }

    protected override void Validate()
    {
        base.Validate();
        var isGatcha = item?.gachaView is not null;
        // A locked box still shows the button, for looking inside, while a locked ordinary item
        // does not. Once taken, neither has one.
        takeButton.SetVisible(readyToTake || isGatcha && !rewardTaken);
        takeButton.SetText(Lang.Tr((isGatcha, readyToTake) switch
        {
            (true, true) => Terms.UiPopupDiaryTakeGatcha,
            (true, false) => Terms.UiPopupDiarySeeGatcha,
            _ => Terms.UiBankInboxTake,
        }));
    }

    /// <summary>
    /// A box goes to its popup whatever its status, and the popup gets the status and the provider.
    /// An ordinary item reacts only when it is ready. An empty slot just makes the sound.
    /// </summary>
    private async Task Click()
    {
        _flow.soundManager.Play(SoundName.UiClick);
        if (item is not { } info)
            return;

        if (info.gachaView is not null)
        {
            await _flow.popupFactory.ShowDiaryGatcha(info, rewardStatus, _provider, _level, !premiumReward);
        }
        else if (readyToTake)
        {
            var isTaken = await _provider.TryTakeReward(info, _level, !premiumReward);
            var term = !isTaken ? Terms.UiServerUnknownError : info.IsMoney() ? Terms.NotifyDailyClaimed : Terms.NotifyItemsDelivered;
            ShowNotify(_flow.notificationManager, Lang.Tr(term), isTaken ? NotificationType.NotifyGood : NotificationType.NotifyError);
        }
    }
}
