/*
 * Runs a player's diary through its seasons and hands out its rewards. DiarySystem turns
 * experience into levels, and creates an entry in diaryRewardSpace for each level reached. The
 * take commands mark those entries as taken and give out the contents. When a season ends, the
 * same code collects what is left before a new diary begins.
 */
namespace Tarvex.Server;

/// <summary>Begins a season's diary, and opens the presents of each level that the player has filled.</summary>
public sealed class DiarySystem(ServerUser user) : IExecuteSystem
{
    /// <summary>The story introduces the diary at its end.</summary>
    private const uint IntroductionTaskId = 4;

    /// <summary>
    /// The experience at the last look, so that levels are worked out only after a change. Null
    /// differs from every number, so the first tick and the tick after Begin look even when the
    /// experience is 0.
    /// </summary>
    private uint? _seenExp;

    public void Execute()
    {
        var (entity, now) = (user.entity, user.entity.currentTick);
        if (entity.diaryComp is not { isActive: true } diary)
        {
            if (user.taskSpace.IsCompleted(IntroductionTaskId))
                Begin();
            return;
        }

        // The order matters: OpenLevels first counts experience gained since the last look, then
        // the rewards are taken, and only then may Begin clear their entries and set awardedLevel
        // back to 0.
        if (now - diary.startTick >= TimeExtensions.InTicks(user.realm.refs.globalEntity.diaryDurationComp!.durationMs / 1000))
        {
            // What was earned and not taken waits in the inbox.
            OpenLevels(diary);
            user.TakeAllDiaryRewards([]);
            Begin();
        }
        else if (diary.exp != _seenExp)
            OpenLevels(diary);
    }

    private void Begin()
    {
        user.diaryRewardSpace.Clear();
        user.entity.SetDiary(user.entity.currentTick, exp: 0, awardedLevel: 0, isPaid: false, isWelcomePopupShown: false, isActive: true);
        _seenExp = null;
    }

    private void OpenLevels(UserDiaryComponent diary)
    {
        _seenExp = diary.exp;
        var level = user.entity.GetCurrentDiaryLevel();
        if (level <= diary.awardedLevel)
            return;

        // Several levels can be gained at once: from awardedLevel 2 to level 5, entries 3, 4 and 5
        // are made, but at most one event is sent.
        for (var opened = diary.awardedLevel + 1; opened <= level; opened++)
            user.diaryRewardSpace.EnsureEntity(opened);

        // Nothing has happened yet to someone whose diary is new.
        if (diary.awardedLevel > 0)
            user.eventSpace.CreateEntity().SetDiaryLevelUpped();
        diary.awardedLevel = level;
        diary.MarkChanged();
    }
}

public sealed class TakeDiaryRewardSystem(ServerUser user) : UserOperationSystem<InputTakeDiaryRewardComponent, IEnumerable<uint>>(user)
{
    protected override IEnumerable<uint> Execute(InputTakeDiaryRewardComponent command)
    {
        // An empty list does not mean refusal, since money and ribbons are used at once and leave
        // no inbox number.
        var inbox = new List<uint>();
        _user.TakeDiaryReward(command.level, command.isFree, inbox);
        return inbox;
    }
}

public sealed class TakeAllDiaryRewardsSystem(ServerUser user) : UserOperationSystem<InputTakeAllDiaryRewardsComponent, IEnumerable<uint>>(user)
{
    protected override IEnumerable<uint> Execute(InputTakeAllDiaryRewardsComponent command)
    {
        var inbox = new List<uint>();
        _user.TakeAllDiaryRewards(inbox);
        return inbox;
    }
}

public sealed class DiaryWelcomeSystem(ServerUser user) : ServerCommandSystem<InputNoteWelcomeDiaryPopupHideComponent>(user)
{
    protected override void Execute(InputNoteWelcomeDiaryPopupHideComponent command)
    {
        // Begin sets the flag back to false, so the popup can be noted once in each season.
        if (_user.entity.diaryComp is not { isWelcomePopupShown: false } diary)
            return;

        diary.isWelcomePopupShown = true;
        diary.MarkChanged();
    }
}

internal static class DiaryRewards
{
    /// <inheritdoc cref="TakeDiaryReward"/>
    public static void TakeAllDiaryRewards(this ServerUser user, ICollection<uint> inbox)
    {
        // Without a diary the limit is null, the comparison is false and nothing is taken. Levels
        // that are not ready or were taken before are passed over by TakeDiaryReward.
        for (uint level = 1; level <= user.entity.diaryComp?.awardedLevel; level++)
        {
            user.TakeDiaryReward(level, isFree: true, inbox);
            user.TakeDiaryReward(level, isFree: false, inbox);
        }
    }

    /// <param name="inbox">Gets the number of each entry that things have arrived in. Money goes to the account.</param>
    public static void TakeDiaryReward(this ServerUser user, uint level, bool isFree, ICollection<uint> inbox)
    {
        var status = user.entity.GetDiaryLevelRewardStatus(user.diaryRewardSpace, level, isPaid: !isFree);
        var info = (DiaryRewardInfoEntity?)user.entity.GetDiaryRewardInfo(level);
        if (status != DiaryExtensions.DiaryLevelRewardStatus.ReadyToTake
            || (isFree ? (RecipeComponent<DiaryRewardInfoEntity>?)info?.freeRewardComp : info?.paidRewardComp) is not { } reward)
            return;

        // Relies on ReadyToTake being given only for a level that has an entry. The mark is set
        // before anything is handed out, so an error on the way cannot leave a reward both given
        // and open.
        var taken = user.diaryRewardSpace[level]!;
        if (isFree)
            taken.SetFreeRewardTaken();
        else
            taken.SetPaidRewardTaken();

        // Parcels are opened first, so one stack of the reward can become several inbox entries.
        // The bag is not used here, so a full one does not stop the taking.
        foreach (var stack in reward.stacks.SelectMany(user.Open))
        {
            if (!user.TryUse(stack.itemId, stack.count))
                inbox.Add(user.AddToInbox(stack.itemId, stack.count).id);
        }
    }
}
