/*
 * Follows the diary from its first appearance through rewards to the next season, with the real
 * game data. It appears once task 4 is completed; experience then raises the level, and each level
 * has a free and a paid reward. Things go to the inbox, whose ids the operations return, while
 * money goes straight to the account. The game must run after each direct change, as levels,
 * client views and the turn of the season are only brought up to date then.
 */
namespace Tarvex.Server.Tests;

public sealed class DiaryTests
{
    [Test]
    public void PagesFillAndPayOnceASeason()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        var (user, ops) = (player.serverUser!, player.core.ops);
        game.Run(ms: 300);
        Assert.That(user.entity.diaryComp, Is.Null, "the story has not told of it yet");

        game.Change(() => user.taskSpace.EnsureEntity(4).SetCompleted());
        game.Run(ms: 300);
        var diary = player.core.world.me.diary!;
        Assert.That((diary.isActive, diary.awardedLevel, diary.isWelcomePopupShown), Is.EqualTo((true, 1, false)));
        ops.NoteWelcomeDiaryPopupHide();

        // 30,000 experience lifts the diary from level 1 to 7, so level 8 below is just out of
        // reach.
        game.Change(() => user.entity.AddDiaryExp(30_000, user.eventSpace));
        game.Run(ms: 300);
        Assert.That((diary.awardedLevel, diary.isWelcomePopupShown), Is.EqualTo((7, true)));

        var inbox = game.Wait(ops.TakeDiaryReward(1, isFree: true)).Single();
        Assert.That(user.inboxSpace[inbox]!.itemComp!.count, Is.EqualTo(5));
        Assert.That(game.Wait(ops.TakeDiaryReward(1, isFree: true)), Is.Empty, "it was taken");
        Assert.That(game.Wait(ops.TakeDiaryReward(1, isFree: false)), Is.Empty, "that side is not paid");
        Assert.That(game.Wait(ops.TakeDiaryReward(8, isFree: true)), Is.Empty, "nobody has got there");
        // An empty answer here is no refusal: the reward is money, so there is no inbox id, and
        // the balance shows it was paid.
        Assert.That(game.Wait(ops.TakeDiaryReward(5, isFree: true)), Is.Empty, "money goes to the account");
        Assert.That(user.entity.moneyComp!.chaching, Is.EqualTo(15));

        game.Change(() => user.entity.diaryComp!.UnlockPremium());
        // Unlocking the paid side also opens the levels already reached. Money and what was taken
        // before are not in the count.
        Assert.That(game.Wait(ops.TakeAllDiaryRewards()), Has.Count.EqualTo(4 + 5));
        Assert.That(player.core.world.me.CanTakeRewardsCount(player.core.world.diaryRewardSpace), Is.Zero);

        // What is not taken when the season ends arrives by itself, also if it was earned in the last moment.
        var (waiting, bollars) = (user.inboxSpace.count, user.entity.moneyComp.bollars);
        // Both happen in one change, so the season is already over when the game first sees the
        // new experience. The rewards it earned must still be handed out before the diary is
        // reset.
        game.Change(() =>
        {
            user.entity.AddDiaryExp(7000, user.eventSpace);
            user.entity.diaryComp!.startTick -= TimeExtensions.InTicks(days: 14);
        });
        game.Run(ms: 300);
        Assert.That((user.inboxSpace.count - waiting, user.entity.moneyComp.bollars - bollars), Is.EqualTo((1, 400)));
        Assert.That((diary.exp, diary.isPaid, diary.awardedLevel, diary.isWelcomePopupShown),
            Is.EqualTo((0, false, 1, false)), "another season, which is told");
        // What was taken last season doesn't block the same reward in the new one.
        Assert.That(game.Wait(ops.TakeDiaryReward(1, isFree: true)), Is.Not.Empty);
        Assert.That(game.errors, Is.Empty);
    }

    [Test]
    public void NobodyGetsABoxButWhatIsInIt()
    {
        using var game = new SteppedGame(RealWorld.Create);
        var player = game.AddPlayer("Wool");
        var (user, box) = (player.serverUser!, game.server.realm.refs.itemInfoSpace.FindByIdent("box_weapons")!);
        game.Change(() => user.taskSpace.EnsureEntity(4).SetCompleted());
        game.Run(ms: 300);
        game.Change(() =>
        {
            // Enough experience to reach level 28, whose paid reward is the box.
            user.entity.AddDiaryExp(300_000, user.eventSpace);
            user.entity.diaryComp!.UnlockPremium();
        });
        game.Run(ms: 300);

        var things = game.Wait(player.core.ops.TakeDiaryReward(28, isFree: false)).Select(id => user.inboxSpace[id]!.itemComp!.id).ToList();
        Assert.That(things, Has.Count.EqualTo(2));
        // Distinct is needed because the subset check counts repeats: the same thing drawn twice
        // would fail although the box lists it.
        Assert.That(things.Distinct(), Is.SubsetOf(box.gachaViewComp!.stacks.Select(stack => stack.itemId)));
    }
}
