/*
 * Sends developer commands from a stepped client and reads the outcome from the server's copy of
 * the player. Commands yields the rows, and one test plays each of them in Production, where
 * nothing may change, and in Dev, where the expected value must appear. AddPlayer and the Start
 * helpers set up a state that a command can visibly change, and CreateRefs adds shop rows to the
 * game's data. The other tests send extreme numbers, or follow an event, a leaderboard reward and
 * the leaving of a place. A command shows its effect only once the game has been run on.
 */
namespace Tarvex.Server.Tests;

/// <summary>What developers can ask for, over a proper connection.</summary>
public sealed class AdminTests
{
    private const uint Tuft = 1;
    private const uint Wood = 2;
    private const uint Bat = 202;
    private const uint Bag = 328;
    private const uint BlueChat = 107;
    private const uint City = 2;
    private const uint IronPlateCraft = 1;
    private const uint SofaCraft = 57;
    private const uint MeleePerk = 1;
    private const uint HuntTask = 32;
    private const uint EventTask = 200;
    private const uint Match = 1;
    private const uint Board = 2;
    private const uint DayOffer = 901;
    private const uint Pocket = 902;
    private const uint Clip = 903;

    private static readonly uint[] StoryTasks = [1, 2, 3, 4];

    /// <summary>
    /// A row holds a command, a reader, the expected value and an optional preparation. The reader
    /// must give another value before the command, or the test fails at once, so a new row needs a
    /// start state that differs. It must not drift with the ticks either, because Production
    /// expects the same value 300 ms later; times are therefore compared with a bound or rounded.
    /// </summary>
    private static IEnumerable<TestCaseData> Commands()
    {
        // Health starts at 50 of 100, which leaves room for the rise to 100 here and the fall to
        // 30 below.
        yield return Row("restore health", ops => ops.RestoreHealth(), it => it.entity.healthComp!.val, 100);
        yield return Row("decrease health", ops => ops.DecreaseHealth(), it => it.entity.healthComp!.val, 30);
        yield return Row("give a worn bat", ops => ops.GiveItem((int)Bat, 1, 10, 0, 40, 0),
            it => Find(it, Bat), new InventoryStack(Bat, 1, 0, 40));
        yield return Row("give stacks", ops => ops.GiveItem((int)Wood, 70, 0, 0, 0, 0),
            it => it.entity.inventoryComp!.GetItemCount(Wood), 70);
        yield return Row("clear the bag", ops => ops.ClearInventory(), it => it.entity.inventoryComp!.IsEmpty(), true);
        // Two filled slots are the tufts from AddPlayer and the made item.
        yield return Row("make an item", ops => ops.FreeCraft(IronPlateCraft),
            it => it.entity.inventoryComp!.slots.Count(slot => !slot.isEmpty), 2);
        // A sofa does not land in the bag; it is counted among the player's buildings.
        yield return Row("make a sofa", ops => ops.FreeCraft(SofaCraft),
            it => it.buildingSpace.entities.Sum(sofa => sofa.boughtCountComp!.val), 1);

        yield return Row("add experience", ops => ops.AddXp(600), it => (it.entity.growthComp!.xp, it.entity.growthComp.level), (600u, 3u));
        yield return Row("add perk points", ops => ops.AddPerkPoints(MeleePerk), it => it.perkSpace.CanLevelUp(MeleePerk), true);
        yield return Row("add money", ops => ops.AddMoney(1000),
            it => (it.entity.moneyComp!.bollars, it.entity.moneyComp.chaching), (1000u, 1000u));
        yield return Row("set a group", ops => ops.SetAb(AbTestName.BlockingTutor, AbGroup.B), it => it.entity.aBComp?.group, AbGroup.B);
        yield return Row("enter a place", ops => ops.Enter(City), it => it.entity.pinComp!.id, City);

        yield return Row("skip the story", ops => ops.FastTrack(53, int.MaxValue), it => StoryTasks.All(it.taskSpace.IsCompleted), true);
        // Task 1 is completed, while task 2 stays open at the step asked for.
        yield return Row("skip a part of it", ops => ops.FastTrack(2, 2),
            it => (it.taskSpace.IsCompleted(1), it.taskSpace[2]?.stepComp?.val), (true, (byte?)2));
        // Skipping also takes the player out of the place. The typed defaults are needed because a
        // tuple of bare nulls has no type of its own.
        yield return Row("leave what is skipped", ops => ops.FastTrack(2, 2),
            it => (it.entity.locationComp, it.entity.leaveBlockComp), (default(UserLocationComponent), default(UserLeaveBlockComponent)));
        yield return Row("start a task", ops => ops.StartTask(HuntTask), it => it.taskSpace.IsActive(HuntTask), true);
        yield return Row("finish a task", ops => ops.FinishTask(HuntTask),
            it => it.taskSpace[HuntTask]?.rewardComp is not null, true, StartHunt);
        // StartEvent leaves 1000 ticks and the command fewer than 100. If the task were gone, the
        // comparison with null would be false, so the row also demands that it is still there.
        yield return Row("expire a task", ops => ops.ExpireTask(EventTask),
            it => it.taskSpace[EventTask]?.soloComp!.finishTick - it.entity.currentTick < 100, true, StartEvent);
        yield return Row("wait for an event", ops => ops.IncreaseSoloTaskChance(),
            it => it.entity.soloTaskStatsComp?.waitTime, SoloTaskSystem.MaxWait);
        yield return Row("let events come again", ops => ops.ResetSoloTaskCounter(),
            it => it.entity.soloTaskStatsComp!.tasks.Count, 0, it => it.entity.EnsureSoloTaskStatsComp().tasks.Add(EventTask));

        yield return Row("register for a match", ops => ops.MatchRegister(Match), it => it.entity.matchComp?.infoId, Match);
        yield return Row("start a match", ops => ops.MatchStart(100),
            it => it.entity.matchComp!.startTick - it.entity.currentTick <= 100, true,
            it => it.entity.SetMatch(Match, it.entity.currentTick + 500));
        // StartMatch leaves 1000 ticks: finishing brings that to zero or below, and the next row
        // must push it past 2000.
        yield return Row("finish a match", ops => ops.MatchFinish(), it => GetTimeLeft(it) <= 0, true, StartMatch);
        yield return Row("prolong a match", ops => ops.MatchProlong(), it => GetTimeLeft(it) > 2000, true, StartMatch);

        yield return Row("colour the chat", ops => ops.AddChatDecor(BlueChat), it => it.entity.chatDecorationComp?.itemId, BlueChat);
        yield return Row("give a badge", ops => ops.AddLeaderboardBadge(7), it => it.entity.leaderboardBadgeComp!.count, 7);
        // The points lie in one array with board 2 at index 1, so its neighbours must stay at 0.
        yield return Row("add points", ops => ops.AddLeaderboardPoints(Board, 15),
            it => it.entity.leaderboardComp?.points ?? [], new[] { 0u, 15u, 0u });
        yield return Row("reward a place", ops => ops.AddLeaderboardReward(Board, 1),
            it => it.entity.leaderboardRewardComp?.places[1], 1u);

        yield return Row("fill the diary", ops => ops.AddDiaryExp(100), it => it.entity.diaryComp!.exp, 100);
        yield return Row("pay the diary", ops => ops.UnlockDiaryPremium(), it => it.entity.diaryComp!.isPaid, true);
        // Counts whole spans of 6000 ticks since the start. The season has 14 * 144 = 2016 of
        // them, and with less than one left the result is 2015; the rounding hides the few ticks
        // that the run itself takes.
        yield return Row("end the season soon", ops => ops.SetDiaryLeftTime(300),
            it => (it.entity.currentTick - it.entity.diaryComp!.startTick) / 6000, 14 * 144 - 1);

        // This command writes into the refs and not into the user, so two games must not share
        // them.
        yield return Row("let the inbox spoil soon", ops => ops.MinimizeInboxLifeTime(),
            it => it.realm.refs.globalEntity.inboxEntityLifetimeComp!.ticks, 600);
        yield return Row("start an offer", ops => ops.StartOfferPos(DayOffer), it => it.bankSpace[DayOffer]?.needPresentComp is not null, true);
        // 80 percent of the capacity of 500 set in CreateRefs is 400.
        yield return Row("fill the account", ops => ops.FillBankAccountToPrecent(80), it => it.bankSpace[Pocket]?.accountComp?.amount, 400);
        // The preparation uses up the 3 views that Clip allows, so viewing is refused until the
        // command.
        yield return Row("watch clips again", ops => ops.ResetAdLimits(),
            it => it.entity.CanViewBankAds(it.bankSpace, Clip), UserExtensions.CanViewAdsResult.Ok,
            it => it.bankSpace.EnsureEntity(Clip).SetAdInfo(3));
        yield return Row("set what was traded", ops => ops.SetTradeParams(100, 0, 0, 10),
            it => (it.entity.tradeComp!.thisLevelBollarsEarned, it.entity.tradeComp.tradesSold), (100u, 10u));
        yield return Row("trade once more today", ops => ops.ResetDailyTradeParams(),
            it => it.entity.tradeComp!.dayTradesPosted, 0, it => it.entity.tradeComp!.dayTradesPosted = 5);
    }

    [TestCaseSource(nameof(Commands))]
    public void DevelopersGetWhatTheyAskForOutsideProduction(
        Action<ITarvexAdminOps> command, Func<ServerUser, object?> read, object result, Action<ServerUser>? prepare)
    {
        foreach (var enviroment in new[] { TarvexEnviroment.Production, TarvexEnviroment.Dev })
        {
            using var game = new SteppedGame(CreateRefs, enviroment);
            var player = AddPlayer(game);
            game.Change(() => prepare?.Invoke(player.serverUser!));
            // Serves twice: it proves that the row can fail, and it is the value that Production
            // must still show.
            var before = read(player.serverUser!);
            Assert.That(before, Is.Not.EqualTo(result));

            command(player.core.ops.admin);
            game.Run(ms: 300);
            Assert.That(read(player.serverUser!), Is.EqualTo(enviroment == TarvexEnviroment.Production ? before : result), $"{enviroment}");
            Assert.That(game.errors, Is.Empty);
        }
    }

    /// <summary>Rows that exist, rows that don't, and more than there can be.</summary>
    [TestCase(0u)]
    [TestCase(1u)]
    [TestCase(uint.MaxValue)]
    public void WildNumbersBreakNothing(uint number)
    {
        using var game = new SteppedGame(CreateRefs, TarvexEnviroment.Dev);
        var player = AddPlayer(game);
        var admin = player.core.ops.admin;
        // The second round meets what the first left behind, such as a balance that is already at
        // its maximum.
        for (var i = 0; i < 2; i++)
        {
            // In C#'s default unchecked context the cast turns uint.MaxValue into -1, so a
            // negative id is tried as well.
            admin.GiveItem((int)number, number, number, number, number, number);
            admin.AddXp(number);
            admin.AddPerkPoints(number);
            admin.AddMoney(number);
            admin.FastTrack(number, number);
            admin.FillCollection(number);
            admin.FreeCraft(number);
            admin.StartTask(number);
            admin.ExpireTask(number);
            admin.FinishTask(number);
            admin.StartOfferPos(number);
            admin.Enter(number);
            admin.MatchRegister(number);
            admin.MatchStart(number);
            admin.MatchProlong();
            admin.AddChatDecor(number);
            admin.AddLeaderboardBadge(number);
            admin.AddLeaderboardPoints(number, number);
            admin.AddLeaderboardReward(number, number);
            admin.AddDiaryExp(number);
            admin.SetDiaryLeftTime(number);
            admin.SpawnMob(number);
            admin.FillBankAccountToPrecent(number);
            admin.SetTradeParams(number, number, number, number);
            admin.SetAb((AbTestName)number, (AbGroup)number);
            game.Run(ms: 300);
        }

        Assert.That(game.errors, Is.Empty);
        // A counter of 1 means that the client was not dropped and did not have to connect again.
        Assert.That((player.core.connectCounter, player.core.sessionStatus), Is.EqualTo((1, SessionStatus.Online)));
        // Additions must stop at the maximum: wrapped, twice uint.MaxValue would be 4,294,967,294.
        // The product is a ulong so that it does not wrap itself, and the check is a lower bound
        // because other commands may pay too.
        Assert.That(player.serverUser!.entity.moneyComp!.bollars, Is.AtLeast(Math.Min(2ul * number, uint.MaxValue)));
    }

    /// <summary>No client of ours asks for it.</summary>
    [TestCase(TarvexEnviroment.Production, false)]
    [TestCase(TarvexEnviroment.Local, true)]
    public void DevelopersLeaveAPlaceFromAnywhere(TarvexEnviroment enviroment, bool isGone)
    {
        using var game = new SteppedGame(enviroment: enviroment);
        var player = game.AddPlayer("Wool");
        // Goes out as raw bytes, past the client's own operations, so that the server alone
        // decides.
        player.SendRaw(HostileInputTests.Encode(input => input.SetAdminLeave()));
        game.Run(ms: 500);
        Assert.That(player.core.world.me.location is null, Is.EqualTo(isGone));
    }

    [Test]
    public void EventComesForWhoeverHasWaitedAndPasses()
    {
        using var game = new SteppedGame(CreateRefs, TarvexEnviroment.Dev);
        var player = AddPlayer(game);
        player.SkipStory();
        game.Change(() => player.serverUser!.entity.SetGrowth(0, 5));
        // Fills up the waiting time at once. Even so, 61 seconds out in a place bring no event,
        // while at home the same span has to be enough.
        player.core.ops.admin.IncreaseSoloTaskChance();
        game.Run(ms: 61000);
        Assert.That(player.core.world.tasks.Any(IsEvent), Is.False, "nobody could leave a fight for it");
        player.GoHome(game);
        game.RunUntil(() => player.core.world.tasks.Any(IsEvent), withinMs: 61000);

        var (task, pins) = (player.core.world.tasks.First(IsEvent), player.core.world.userPins);
        // The event's pin has the same name as its task, which is how the two are matched.
        var pin = player.core.refs.pinInfo.FindByIdent(task.GetInfo()!.ident!.name)!.id;
        player.core.ops.admin.ExpireTask(task.id);
        // Expiring leaves just under 100 ticks, about ten seconds. After 9 seconds task and pin
        // are still there, after 11 both are gone, so neither outlives the other.
        game.Run(ms: 9000);
        Assert.That((player.core.world.tasks[task.id] is null, pins[pin]?.visible is null), Is.EqualTo((false, false)));
        game.Run(ms: 2000);
        Assert.That((player.core.world.tasks[task.id] is null, pins[pin]?.visible is null), Is.EqualTo((true, true)));

        static bool IsEvent(ITarvexTaskEntity task) => task is { solo: not null, active: not null };
    }

    [Test]
    public void PlaceOnALeaderboardIsPaidWhenThePlayerHasSeenIt()
    {
        using var game = new SteppedGame(CreateRefs, TarvexEnviroment.Dev);
        var player = AddPlayer(game);
        player.core.ops.admin.AddLeaderboardReward(Board, 1);
        game.RunUntil(() => player.core.world.me.leaderboardReward is not null);
        // The second acknowledgement must pay nothing: one bag and 35 chaching are a single
        // reward.
        for (var i = 0; i < 2; i++)
        {
            player.core.ops.LeaderboardRewardAck();
            game.Run(ms: 300);
        }

        Assert.That(player.core.world.me.leaderboardReward, Is.Null);
        Assert.That(player.serverUser!.entity.inventoryComp!.slots.Count(slot => slot.itemId == Bag), Is.EqualTo(1));
        Assert.That(player.serverUser.entity.moneyComp!.chaching, Is.EqualTo(35));
    }

    /// <summary>Somebody whom each of the commands can change.</summary>
    private static SteppedClient AddPlayer(SteppedGame game)
    {
        var player = game.AddPlayer("Wool");
        game.Change(() =>
        {
            var user = player.serverUser!;
            user.entity.SetHealth(50, 100);
            user.entity.inventoryComp!.AddStack(Tuft, 5);
            user.entity.EnsureDiaryComp().Set(user.entity.currentTick, 0, 0, false, true, true);
        });
        return player;
    }

    private static void StartHunt(ServerUser user) => user.taskSpace.EnsureEntity(HuntTask).SetActive().SetStep(1);
    private static void StartEvent(ServerUser user) =>
        user.taskSpace.EnsureEntity(EventTask).SetActive().SetStep(1).SetSolo(user.entity.currentTick + 1000);

    /// <summary>
    /// The match hangs on the location and not on the user, and lists the player under the name
    /// that AddPlayer gives.
    /// </summary>
    private static void StartMatch(ServerUser user) =>
        GetLocation(user).EnsureMatchComp().Fill(Match, user.entity.currentTick + 1000, ["Wool"]);

    /// <summary>
    /// Zero or negative once the match is over. It needs a match on the player's location, which
    /// StartMatch provides.
    /// </summary>
    private static long GetTimeLeft(ServerUser user) => GetLocation(user).matchComp!.expireTick - user.entity.currentTick;
    /// <summary>
    /// Works only while the player is in a place, as a new player is; otherwise there is no space
    /// to read.
    /// </summary>
    private static LocationEntity GetLocation(ServerUser user) => user.realm.GetCurrentFieldSpace(user.entity).space!.location;
    /// <summary>
    /// Null when no slot holds the item, which is the value from before in the row of the bat.
    /// </summary>
    private static InventoryStack? Find(ServerUser user, uint itemId) =>
        user.entity.inventoryComp!.slots.FirstOrDefault(slot => slot.itemId == itemId)?.stack;

    /// <summary>The game's own data, and some rows of kinds that it does not have yet.</summary>
    private static TarvexRefsWorld CreateRefs()
    {
        // Built anew on each call, so that what a command changes in it ends with its game.
        var refs = RealWorld.Create();
        refs.bankInfoSpace.EnsureEntity(DayOffer).SetDaily();
        refs.bankInfoSpace.EnsureEntity(Pocket).SetAccount(capacity: 500, refillPeriod: (Tick)10);
        refs.bankInfoSpace.EnsureEntity(Clip).SetAdInfo(max: 3, "clip");
        return refs;
    }

    /// <summary>
    /// The name replaces the arguments in the test's title, where delegates would show as little
    /// more than their types.
    /// </summary>
    private static TestCaseData Row(
        string name, Action<ITarvexAdminOps> command, Func<ServerUser, object?> read, object result, Action<ServerUser>? prepare = null) =>
        new TestCaseData(command, read, result, prepare).SetArgDisplayNames(name);
}
