/*
 * Runs the diary popup: it makes the presenters of the header, the pages and the major reward, and
 * takes rewards for them as their ITakeDiaryRewardProvider. OnAttached subscribes to the reward
 * space and the diary, whose changes lead to Validate, which refreshes the buttons and the major
 * reward. Taking one reward or all of them goes to the server operations first; the outcome is
 * then judged by the state of the world. Scrolling changes the major reward alone.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The season's diary: what its pages hold for the player, and what of it can be taken.</summary>
public sealed class DiaryPopupPresenter : TarvexPopupPresenter, ITakeDiaryRewardProvider
{
    /// <summary>Behind the last page. All levels from there on bring the same.</summary>
    public const uint FirstPastPages = 31;

    /// <summary>
    /// OnScrolled goes to the next multiple above the last page in view: 7 gives 7 / 5 * 5 + 5 =
    /// 10, and 10 gives 15. From 30 it gives 35, which GetCorrectMajorLevel replaces.
    /// </summary>
    private const uint MajorStep = 5;

    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    /// <summary>
    /// The level after correction, as SetMajorReward compares it. 0 means that none has been chosen
    /// yet.
    /// </summary>
    private uint _currentMajorRewardLevel;

    public DiaryPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : base(flow.soundManager, flow.rps)
    {
        (_core, _flow) = (core, flow);
        diaryLevel = new DiaryLevelPresenter(core, flow);
        // TakeWhile stops at the first id of 31 or more, so the table has to be sorted by id, or
        // pages after that point would be lost.
        diaryLevelRewards = [.. core.refs.diaryRewardInfo.TakeWhile(reward => reward.id < FirstPastPages)
            .Select(reward => new DiaryLevelRewardPresenter(this, reward, core, flow))];
        majorReward = new DiaryMajorRewardPresenter(this, core, flow);
        (buyExp, buyPremium, takeAll, switchToTasks) = (
            new TarvexTextButtonPresenter(flow.rps), new TarvexTextButtonPresenter(flow.rps), new TarvexTextButtonPresenter(flow.rps),
            new TarvexTextButtonPresenter(flow.rps));
    }

    public override bool isFullScreen => true;
    public DiaryLevelPresenter diaryLevel { get; }
    public IReadOnlyList<DiaryLevelRewardPresenter> diaryLevelRewards { get; }

    /// <summary>The best that lies ahead of the pages in view.</summary>
    public DiaryMajorRewardPresenter majorReward { get; }

    public TarvexTextButtonPresenter buyExp { get; }
    public TarvexTextButtonPresenter buyPremium { get; }
    public TarvexTextButtonPresenter takeAll { get; }
    public TarvexTextButtonPresenter switchToTasks { get; }

    /// <summary>The diary's level when the popup opened.</summary>
    public uint currentAwardedLevel { get; private set; }

    public string premiumRewardsLabel { get; private set; } = "";

    private ITarvexUserEntity me => _core.world.me;
    private ITarvexDiaryRewardSpace rewards => _core.world.diaryRewardSpace;

    /// <param name="level">The last one in view.</param>
    public void OnScrolled(int level) => SetMajorReward((uint)level / MajorStep * MajorStep + MajorStep);

    public async Task<bool> TryTakeReward(ITarvexItemInfoEntity? info, uint level, bool isFree)
    {
        // The result is shown before the verdict. That verdict is the status in the world and not
        // the list of ids, since a reward may count as taken without anything in the inbox.
        ShowResult(await _core.ops.TakeDiaryReward(level, isFree), info);
        return me.GetDiaryLevelRewardStatus(rewards, level, isPaid: !isFree) == DiaryExtensions.DiaryLevelRewardStatus.Taken;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        if (!me.IsDiaryActive())
            return;

        // Has to be set before SetMajorReward below, which uses it as the limit of its search.
        currentAwardedLevel = me.diary!.awardedLevel;
        buyExp.SetText(Lang.Tr(Terms.UiPopupDiaryBuyExp));
        buyPremium.SetText(Lang.Tr(Terms.UiPopupDiaryBuyPremium));
        switchToTasks.SetText(Lang.Tr(Terms.UiPopupDiarySwitchToTasks));
        Bind(switchToTasks.onClick, OnShowTaskClicked);
        With(_flow.clientObserver).Bind(rewards, SetDirty);
        With(_flow.clientObserver).Bind(me.diary, SetDirty);
        Bind(takeAll, TakeAll);
        Bind(buyExp, _flow.popupFactory.ShowBuyDiaryExpBankItem);
        Bind(buyPremium, _flow.popupFactory.ShowBuyDiaryPremiumBankItem);
        // The end of a season is a matter of time and not of a change in the diary, so it is
        // checked on a tick.
        Bind(_flow.rareTick.tickSignal, OnRareTicked);
        SetMajorReward(currentAwardedLevel);
    }

    protected override void Validate()
    {
        base.Validate();
        if (me.diary is not { } diary)
            return;

        premiumRewardsLabel = Lang.Tr(Terms.UiPopupDiaryTabPremium).Paint(diary.isPaid ? Colors.Default.GreenLight : Colors.Default.Grey);
        buyPremium.SetVisible(!diary.isPaid);
        var count = me.CanTakeRewardsCount(rewards);
        // With nothing to take the button is disabled and shows no number; with three it ends in "
        // (3)".
        takeAll.SetEnabled(count > 0);
        takeAll.SetText(Lang.Tr(Terms.UiPopupDiaryTakeAll) + (count > 0 ? $" ({count})" : ""));
        // Taking a reward past the last page can make another level the first that waits. For
        // pages below 31 the level comes back unchanged and nothing happens.
        SetMajorReward(_currentMajorRewardLevel);
    }

    /// <summary>Past the last page, all levels bring the same: answers with the first of them whose reward still waits.</summary>
    private uint GetCorrectMajorLevel(uint level)
    {
        if (level < FirstPastPages)
            return level;

        // With level 34 awarded and 31 and 32 taken, the answer is 33. Once 34 is taken too, it is
        // 35, the next to be reached. The limit ends the loop at the latest one past the awarded
        // level.
        var waiting = FirstPastPages;
        while (waiting <= currentAwardedLevel && !me.CanTakeRewardNow(rewards, waiting))
            waiting++;
        return waiting;
    }

    private void SetMajorReward(uint wanted)
    {
        var level = GetCorrectMajorLevel(wanted);
        // Validate calls this on every change; without the check the major reward would be marked
        // dirty each time.
        if (level == _currentMajorRewardLevel)
            return;

        _currentMajorRewardLevel = level;
        if (me.GetDiaryLevelRewardInfo(level) is { } info)
            majorReward.SetRewards(info, level);
    }

    private async Task TakeAll()
    {
        var inbox = await _core.ops.TakeAllDiaryRewards();
        ShowResult(inbox, info: null);
        // Anything still to be taken counts as a failure, even if some things have arrived.
        // Otherwise two or more ids have already opened the result popup, so a notice follows only
        // for none or one.
        if (me.CanTakeRewardsCount(rewards) > 0)
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.UiServerUnknownError));
        else if (inbox.Count < 2)
            ShowNotify(
                _flow.notificationManager, Lang.Tr(inbox.Count == 0 ? Terms.NotifyDailyClaimed : Terms.NotifyItemsDelivered), NotificationType.NotifyGood);
    }

    /// <summary>Shows what has arrived if it came out of a box, or if there are several things.</summary>
    private void ShowResult(IReadOnlyList<uint> inbox, ITarvexItemInfoEntity? info)
    {
        // A single thing gets a popup only if it came out of a box and is still in the inbox.
        // TakeAll passes no info, so its single thing ends in a notice instead. The popups are not
        // awaited, which lets TryTakeReward answer while they are open.
        if (inbox.Count > 1)
            _flow.popupFactory.ShowDiaryMultiAwardResult(inbox).Forget();
        else if (inbox.Count == 1 && info?.gachaView is not null && _core.world.inbox[inbox[0]]?.item is { } item)
            _flow.popupFactory.ShowGatcha(info, [new InventoryStack(item.id, item.count)]).Forget();
    }

    private void OnShowTaskClicked()
    {
        _flow.popupFactory.ShowTask().Forget();
        Hide();
    }

    private void OnRareTicked()
    {
        // Closes the popup if the season ends while the player is looking at it.
        if (!me.IsDiaryActive())
            Hide();
    }
}
