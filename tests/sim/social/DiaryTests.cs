/*
 * Checks the levels, reward states and experience of a diary against a small table. The
 * constructor fills the table through addRefs and builds the reward space, where an entry stands
 * for a level already given and its marks tell which half was taken. Each test then sets the
 * player's own side with SetDiary. Reward status follows the entries of the reward space, not the
 * experience.
 */
using static Tarvex.Core.DiaryExtensions.DiaryLevelRewardStatus;

namespace Tarvex.Core.Tests;

/// <summary>A diary of three levels. The player has been given the first two.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class DiaryTests
{
    private readonly TestPlayer _player;
    private readonly DiaryRewardSpace _rewards;

    public DiaryTests()
    {
        var game = new TestGame(addRefs: refs =>
        {
            AddLevel(1, 10).EnsureFreeRewardComp().Fill("wood stone");
            AddLevel(2, 100).EnsurePaidRewardComp().Fill("sword apple bandage");
            var last = AddLevel(3, 300);
            last.EnsureFreeRewardComp().Fill("wood");
            last.EnsurePaidRewardComp().Fill("stone");

            DiaryRewardInfoEntity AddLevel(uint level, uint exp) => refs.diaryRewardInfoSpace.EnsureEntity(level).SetExperience(exp);
        });
        _player = game.AddPlayer();
        _rewards = new DiaryRewardSpace(game, game);
        // The marks sit on the halves that the table does not offer: level 1 has a free reward and
        // its paid half is taken, level 2 the reverse. What is offered therefore stays open.
        _rewards.EnsureEntity(1).SetPaidRewardTaken();
        _rewards.EnsureEntity(2).SetFreeRewardTaken();
    }

    /// <summary>
    /// Past the table a level spans 20000: level 3 starts at 300, level 4 at 20300 and ends at
    /// 40300. A bound belongs to the level it opens, so 20299 is still level 3. An inactive diary
    /// reads as level 0.
    /// </summary>
    [TestCase(true, 9u, 0u, 0u, 10u)]
    [TestCase(true, 10u, 1u, 10u, 100u)]
    [TestCase(true, 250u, 2u, 100u, 300u)]
    [TestCase(true, 300u, 3u, 300u, 20300u)]
    [TestCase(true, 20299u, 3u, 300u, 20300u)]
    [TestCase(true, 20300u, 4u, 20300u, 40300u)]
    [TestCase(false, 20300u, 0u, 0u, 10u)]
    public void LevelsGoOnPastTheTable(bool isActive, uint exp, uint level, uint from, uint to)
    {
        SetDiary(isActive, exp: exp);
        Assert.That(_player.entity.GetCurrentDiaryLevel(), Is.EqualTo(level));
        Assert.That(_player.entity.GetDiaryCurrentLevelExpRange(), Is.EqualTo((from, to)));
    }

    /// <summary>
    /// Experience stays 0 here, yet levels 1 and 2 count as reached because they have entries. An
    /// inactive diary gives None before Locked, and Locked comes before LevelNotReached.
    /// </summary>
    [TestCase(false, 1u, false, ReadyToTake)]
    [TestCase(false, 2u, false, Taken)]
    [TestCase(true, 1u, true, Taken)]
    [TestCase(true, 2u, true, ReadyToTake)]
    [TestCase(true, 3u, true, LevelNotReached)]
    [TestCase(false, 3u, false, LevelNotReached)]
    [TestCase(false, 3u, true, Locked)]
    [TestCase(false, 3u, true, None, false)]
    public void RewardsHaveAStatus(bool isPaid, uint level, bool ofPaid, DiaryExtensions.DiaryLevelRewardStatus status, bool isActive = true)
    {
        SetDiary(isActive, isPaid);
        Assert.That(_player.entity.GetDiaryLevelRewardStatus(_rewards, level, ofPaid), Is.EqualTo(status));
    }

    /// <summary>The first level offers a free reward, the second a paid one, and those past the table what the last one does.</summary>
    [TestCase(true, false, 2u, 2u)]
    [TestCase(true, true, 2u, 5u)]
    [TestCase(true, true, 5u, 7u)]
    [TestCase(true, true, 1u, 2u)]
    [TestCase(false, true, 5u, 0u)]
    public void StacksToTakeAreCounted(bool isActive, bool isPaid, uint awardedLevel, uint count)
    {
        SetDiary(isActive, isPaid, awardedLevel);
        // Level 5 takes the last row of the table, one free and one paid stack; levels 3 and 4
        // have no entry and add nothing. Awarded level 5 thus gives 2 + 3 + 2 = 7 when paid, and
        // awarded level 2 stops at 5.
        _rewards.EnsureEntity(5);
        Assert.That(_player.entity.CanTakeRewardsCount(_rewards), Is.EqualTo(count));
        Assert.That(
            new uint[] { 1, 2, 3, 5 }.Select(level => _player.entity.CanTakeAnyReward(_rewards, level)),
            Is.EqualTo(new[] { isActive, isActive, false, isActive }), "whether paid or not");
    }

    [Test]
    public void OnlyAnActiveDiaryGainsExperience()
    {
        // This call comes before SetDiary and must simply do nothing; the next one meets an
        // inactive diary, which keeps its 7 and sends no event.
        _player.entity.AddDiaryExp(5, _player.eventSpace);
        SetDiary(isActive: false, exp: 7);
        _player.entity.AddDiaryExp(5, _player.eventSpace);
        Assert.That((_player.entity.diaryComp!.exp, _player.eventSpace.count), Is.EqualTo((7u, 0)));

        SetDiary(isActive: true, exp: 7);
        _player.entity.AddDiaryExp(5, _player.eventSpace);
        Assert.That(_player.entity.diaryComp.exp, Is.EqualTo(12));
        Assert.That(_player.eventSpace.entities.Single().diaryExpEarnedComp!.amount, Is.EqualTo(5));
    }

    private void SetDiary(bool isActive, bool isPaid = false, uint awardedLevel = 0, uint exp = 0) =>
        _player.entity.SetDiary(Tick.Zero, exp, awardedLevel, isPaid, isWelcomePopupShown: true, isActive);
}
