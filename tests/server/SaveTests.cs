/*
 * Runs whole servers, or just the database classes, against a temporary folder and checks that
 * what was saved is there again after a restart. Tests with a game follow one path: change the
 * state, let time run past the three-second save interval, restart, and read the state back
 * through the same client helpers. A restart with isKill leaves the periodic saves to vouch for
 * the state. The later tests open Database, DatabaseCopy and ServerFolder directly and hold or
 * damage their files. They share a log and a folder path, made anew for each test case.
 */
namespace Tarvex.Server.Tests;

/// <summary>What players own, through updates, full disks and damaged files.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class SaveTests
{
    private const uint Tuft = 1;

    /// <summary>
    /// With one fixture instance for each test case, this log starts empty, so tests can count its
    /// errors exactly.
    /// </summary>
    private readonly TestLogger _log = new();
    private string _folder = null!;

    private string file => Path.Combine(_folder, "server.db");

    [SetUp]
    public void CreateFolder() => _folder = Directory.CreateTempSubdirectory("tarvex").FullName;

    /// <summary>
    /// Runs after the test body, whose using declarations have by then disposed game or database. A
    /// file still held open could make the recursive delete fail, so whatever a test opens in the
    /// folder must be closed before it returns.
    /// </summary>
    [TearDown]
    public void RemoveFolder() => Directory.Delete(_folder, recursive: true);

    /// <summary>Wool at home with a chest, Felt in town, both in one clan: saved when components had no lengths yet.</summary>
    [Test]
    public void SaveOfTheFirstFormIsPlayedOn()
    {
        // The stored save has to lie under the database's own name before the game is built, since
        // the server reads it on starting.
        File.Copy(Path.Combine(AppContext.BaseDirectory, "saves", "first.db"), file);
        using var game = new SteppedGame(RealWorld.Create, folder: _folder);
        game.timer.realtimeMs += 600_000;
        var (wool, felt) = (game.AddClient(game.accounts.FindByNick("Wool")), game.AddClient(game.accounts.FindByNick("Felt")));
        game.RunUntil(() => wool.agent is not null && felt.agent is not null);
        AssertAllIsThere();

        // First half: the old form can be read. From here on the same facts must survive being
        // written in the form of today. 3500 ms reach past one save interval of three seconds, and
        // after a kill the second check can rely on such a save alone.
        game.Run(ms: 3500);
        game.RestartServer(isKill: true);
        game.RunUntil(() => wool.agent is not null && felt.agent is not null);
        AssertAllIsThere();
        Assert.That(game.errors, Is.Empty);

        void AssertAllIsThere()
        {
            var (user, me) = (wool.serverUser!, wool.core.world.me);
            Assert.That((me.growth!.level, me.money!.bollars, me.money.chaching), Is.EqualTo((12, 4500, 70)));
            Assert.That((me.inventory!.slots[0].stack.count, me.equipment!.slots[0].stack.durability), Is.EqualTo((3, 2400)));
            // A superset is enough here: the old player may own more entries, but these two must
            // keep both item and count.
            Assert.That(user.inboxSpace.entities.Select(entry => (entry.itemComp!.id, entry.itemComp.count)), Is.SupersetOf(new[] { (Tuft, 5u), (51u, 9u) }));
            Assert.That(user.taskSpace.entities.Count(task => task.completedComp is not null), Is.GreaterThan(5));

            // Single also fails if loading had doubled the chest, not just if it was lost.
            var chest = wool.serverAgent!.space.entities.Single(thing => thing.inventoryComp?.GetItemCount(Tuft) == 42);
            Assert.That((chest.buildingComp!.infoId, chest.homeGridCellComp!.x), Is.EqualTo((32, 8)));
            Assert.That((user.clan?.name, user.clan!.memberSpace.count), Is.EqualTo(("Socks", 2)));
            Assert.That(user.clan.entity.chatComp!.space.entities.Select(entry => entry.messageComp?.text), Has.Some.EqualTo("Hello"));

            Assert.That((felt.core.world.me.look!.face, felt.core.world.me.pin!.id), Is.EqualTo((1, 2)));
            var lot = game.server.market.FindOf(felt.account.id).Single();
            Assert.That((lot.itemId, lot.itemCount, lot.bollars), Is.EqualTo((Tuft, 7, 60)));
        }
    }

    /// <summary>The chest has become smaller, and its next tier takes other things in another order.</summary>
    [Test]
    public void SavedHomeFollowsTheContentOfToday()
    {
        const uint chestId = 32;
        const uint steel = 8;
        const uint bag = 324;
        var isLater = false;
        File.Copy(Path.Combine(AppContext.BaseDirectory, "saves", "first.db"), file);
        using var game = new SteppedGame(CreateRefs, folder: _folder);
        game.timer.realtimeMs += 600_000;
        var wool = game.AddClient(game.accounts.FindByNick("Wool"));
        game.RunUntil(() => wool.agent is not null);
        game.Change(() =>
        {
            var chest = FindChest();
            // Slot 1 is left out, as it holds the 42 Tufts of the old save. Steel lies both inside
            // and outside the three slots that will remain, and the bag only outside, so that both
            // ways of moving things are tried.
            foreach (var (slot, item, count) in new[] { (0, steel, 1u), (2, steel, 2u), (8, steel, 3u), (9, bag, 1u) })
                chest.inventoryComp!.slots[slot].Set(new InventoryStack(item, count));
            var needed = chest.GetCollectionRecipe()!.stacks;
            chest.collectionComp!.slots[0].Set(new InventoryStack(needed[0].itemId, 1));
            chest.collectionComp.slots[1].Set(new InventoryStack(needed[1].itemId, 1));
        });
        game.Run(ms: 3500);
        // Noted before the restart, because afterwards the slots are filled by the new recipe and
        // no longer tell what was put in first and second.
        var (first, second) = (FindChest().collectionComp!.slots[0].itemId, FindChest().collectionComp!.slots[1].itemId);

        // CreateRefs captures this flag and is asked again for the new server, so it must be set
        // before the restart for the changed content to be used.
        isLater = true;
        game.RestartServer();
        var (later, inbox) = (FindChest(), wool.serverUser!.inboxSpace.entities.Select(entry => (entry.itemComp!.id, entry.itemComp.count)));
        // Three slots are left. The 3 steel of slot 8 join the 1 in slot 0 and make 4, slot 1
        // keeps its 42 Tufts, and slot 2 keeps its 2 steel. The bag of slot 9 matches no stack and
        // finds no free slot, so it goes to the inbox.
        Assert.That(later.inventoryComp!.slots.Select(slot => slot.count), Is.EqualTo(new[] { 4u, 42u, 2u }));
        // The new recipe asks for Tuft, then for what used to be first. So slot 0 is empty, the
        // first item has moved to slot 1, and the second, no longer asked for, is expected in the
        // inbox.
        Assert.That(later.collectionComp!.slots.Select(slot => slot.itemId), Is.EqualTo(new uint[] { 0, first }));
        Assert.That(inbox, Is.SupersetOf(new[] { (bag, 1u), (second, 1u) }), "what has no place any more");

        FieldEntity FindChest() => wool.serverAgent!.space.entities.Single(thing => thing.buildingComp?.infoId is chestId);

        TarvexRefsWorld CreateRefs()
        {
            var refs = RealWorld.Create();
            if (!isLater)
                return refs;

            var chest = refs.buildingInfoSpace.GetEntity(chestId)!.SetStorage(3, default);
            var recipe = refs.buildingInfoSpace.GetEntity(chest.nextTierComp!.buildingId)!.recipeComp!;
            // Taken before the recipe is released and filled anew, since its first item has to
            // come back as the second one.
            var needed = recipe.stacks[0];
            recipe.OnRelease();
            recipe.Add(new InventoryStack(Tuft, 5));
            recipe.Add(new InventoryStack(needed.itemId, 5));
            return refs;
        }
    }

    /// <summary>Saving comes before the rules of a tick. What these change belongs to the next save, also if nothing happens any more.</summary>
    [Test]
    public void WhatHappensRightAfterASaveIsInTheNextOne()
    {
        using var game = new SteppedGame(RealWorld.Create, folder: _folder);
        var player = game.AddPlayer("Wool");
        var chestInfo = game.server.realm.refs.buildingInfoSpace.FindByIdent("home_chest_1")!;
        player.GoHome(game);
        game.Change(() => player.serverAgent!.space.CreateBuilding(chestInfo, 1, 1, 0));

        // From now on, the player's agent at home has the same number after each start.
        game.RestartServer();
        // Gives the kept spaces, the clan's building space and the chest something to hold, so
        // that the comparison of dumps below covers more than empty lists.
        game.Change(() =>
        {
            var user = player.serverUser!;
            user.SkipStory();
            user.perkSpace.EnsureEntity(1).SetPoints(3);
            user.entity.SetGrowth(player.core.refs.levelInfo[10]!.level!.xp, 10).SetMoney(500, 0).AddDiaryExp(10_000, user.eventSpace);
            user.buildingSpace.EnsureEntity(chestInfo.id).AddBuilt(1).AddBought(2);
            FindChest().SetWorkbench(player.core.refs.craftInfo.FindByIdent("bat_0")!.id, user.entity.currentTick + 2000, 3);
        });
        game.Wait(player.core.ops.CreateClan("Socks", "", ClanImage.First, ClanAccess.Public));
        game.Run(ms: 3500);

        // Gives the save at the coming boundary something to write for this user. The changes
        // after it then meet a state that has just been saved, not one still waiting.
        game.Change(() => player.serverUser!.AddToInbox(Tuft, 1));
        game.Run(ms: 200);
        // Stops at a tick that is a multiple of three seconds, the one in which saving happens.
        // The changes below are made directly, while the counter still stands at that tick, so
        // they come after its save. If they were taken for saved already, the kill would lose
        // them.
        game.RunUntil(() => (uint)game.server.realm.ticker.currentTick % TimeExtensions.InTicks(seconds: 3) == 0);
        player.serverUser!.AddToInbox(Tuft, 5);
        player.serverUser!.clan!.buildingSpace.EnsureEntity(chestInfo.id).AddBuilt(1);
        FindChest().inventoryComp!.slots[0].Set(new InventoryStack(Tuft, 7));

        // Taken before time goes on, so the restored state is compared with what was there right
        // after the changes, not with what later ticks made of it.
        var all = Dump();
        game.Run(ms: 3500);
        game.RestartServer(isKill: true);
        Assert.That(Dump(), Is.EqualTo(all));

        FieldEntity FindChest() => player.serverAgent!.space.entities.Single(thing => thing.buildingComp?.infoId == chestInfo.id);

        // Writes the state as text in a fixed order, so equal states give equal strings and a
        // difference shows up in the failure message. Everything is looked up through player at
        // each call, which makes the second dump read the restarted server's objects.
        string Dump()
        {
            var (user, clan, stream) = (player.serverUser!, player.serverUser!.clan!, new VeskJsonWriteStream(65536));
            stream.BeginList();
            foreach (var (_, space) in user.kept.all)
                stream.WriteSpace(space);
            stream.WriteEntity(clan.entity);
            stream.WriteSpace(clan.memberSpace);
            stream.WriteSpace(clan.buildingSpace);
            stream.WriteEntity(FindChest());
            stream.End();
            return stream.ToString();
        }
    }

    /// <summary>
    /// The client is gone and the server restarted, so no open session can be what keeps the
    /// account through the clean-up 100 days later.
    /// </summary>
    [Test]
    public void WhoHasPlayedIsNeverForgotten()
    {
        using var game = new SteppedGame();
        var player = game.AddPlayer("Wool");
        game.Remove(player);
        game.RestartServer();
        game.timer.realtimeMs += (long)TimeSpan.FromDays(100).TotalMilliseconds;
        game.accounts.RemoveUnused();
        Assert.That(game.accounts.Find(player.account.id), Is.Not.Null);
    }

    [Test]
    public void FullDiskCostsNothing()
    {
        using var game = new SteppedGame(folder: _folder);
        var (player, leaver) = (game.AddPlayer("Wool"), game.AddPlayer("Felt"));
        game.Run(ms: 3500);

        // SQLite does not go below the present size of the file, so a limit of 1 means that it
        // cannot grow. The 2000 inbox entries then need more room than there is, just as on a full
        // disk.
        game.database.Execute("PRAGMA max_page_count = 1");
        game.Change(() =>
        {
            for (var i = 0; i < 2000; i++)
                player.serverUser!.AddToInbox(Tuft, 1);
            leaver.serverUser!.AddToInbox(Tuft, 7);
        });
        // He leaves while his 7 Tufts are still unsaved. The server must hold on to them without a
        // session until writing works again.
        game.Remove(leaver);
        game.RunUntil(() => IsTold(works: false));
        // About 23 save intervals pass with a full disk, yet a single error is expected: the
        // failure is logged when it begins, not at every attempt.
        game.Run(ms: 70000);
        Assert.That(game.log.errors.Single(), Does.Contain("Nothing can be saved").And.Contain("full"), "the first cause, once");
        Assert.That(player.core.connectCounter, Is.EqualTo(1));

        game.database.Execute("PRAGMA max_page_count = 100000");
        game.RunUntil(() => IsTold(works: true));
        // Killed as soon as the players are told that saving works, so that message must not come
        // before the waiting changes are really written.
        game.RestartServer(isKill: true);
        Assert.That(player.serverUser!.inboxSpace.entities.Sum(entry => entry.itemComp!.count), Is.EqualTo(2000));
        leaver = game.AddClient(leaver.account);
        game.RunUntil(() => leaver.core.sessionStatus == SessionStatus.Online);
        Assert.That(leaver.serverUser!.inboxSpace.entities.Select(entry => entry.itemComp!.count), Is.EqualTo(new[] { 7 }), "though he left meanwhile");

        // Events without a saving part yield null here, which equals neither true nor false, so
        // they count for neither answer.
        bool IsTold(bool works) => player.core.world.events.Any(happened => happened.saving?.works == works);
    }

    [Test]
    public void DamagedFileIsSetAsideForItsCopy()
    {
        Guid id;
        using (var database = new Database(_folder, _log))
        {
            id = new AccountStore(database, new ManualTimer()).Create().id;

            // As the server does each hour.
            new DatabaseCopy(file, _log).Renew();
        }

        // Overwrites the start of the file, where SQLite keeps its header, so that it can no
        // longer be opened as a database. The bytes are kept to recognise the file later.
        var bytes = File.ReadAllBytes(file);
        bytes.AsSpan(0, 1024).Fill(0x55);
        File.WriteAllBytes(file, bytes);
        Assert.That(_log.errors, Is.Empty);
        // A renewal from the damaged file must leave the good copy as it is. Otherwise the account
        // could not be found below.
        new DatabaseCopy(file, _log).Renew();

        using (var database = new Database(_folder, _log))
            Assert.That(new AccountStore(database, new ManualTimer()).Find(id), Is.Not.Null);
        // The log was empty before, so the refused renewal and the opening that falls back to the
        // copy leave two errors together.
        Assert.That(_log.errors, Has.Count.EqualTo(2).And.All.Contain("is damaged").And.All.Contain("copy"));
        Assert.That(File.ReadAllBytes(Directory.GetFiles(_folder, "server.db.damaged*").Single()), Is.EqualTo(bytes));
    }

    /// <summary>Saves are cut off, or go on with zeros, at every place; and an item that somebody sells is no longer in the game.</summary>
    [Test]
    public void SaveThatCannotBeReadKeepsNobodyFromPlaying()
    {
        using var game = new SteppedGame(RealWorld.Create, folder: _folder);
        // One set of refs serves all servers built in the loop below; creating the world again for
        // every cut would be needless work.
        var (player, market, refs) = (game.AddPlayer("Wool"), game.server.market, RealWorld.Create());
        var clan = default(ServerClan)!;
        game.Change(() =>
        {
            clan = game.server.clans.Create(player.serverUser!, "Socks", "", ClanImage.First, ClanAccess.Public);
            game.server.leaderboards.AddPoints(player.serverUser!, board: 1, points: 200);
            market.offers.Renew();
            foreach (var seller in new[] { "Felt", "Linen" })
                market.Add(Guid.NewGuid(), seller, 0, new InventoryStack(Tuft, 5), bollars: 20);
        });
        game.Run(ms: 3500);

        var lot = market.FindUnsold().Single(it => it.ownerName == "Felt").tradeId;
        var saved = new[] { (SaveKind.Scores, player.account.id), (SaveKind.Offers, Guid.Empty), (SaveKind.Lot, lot), (SaveKind.Clan, clan.id) };
        foreach (var (kind, id) in saved)
        {
            var save = game.saves.Read(kind, id)!.Value;
            // Each length is tried twice: i / 2 bytes are kept, then cut off for even i or filled
            // up with zeros for odd i. With 3 bytes, i = 4 leaves two bytes and i = 5 two bytes
            // and a zero. The whole save is never among them.
            for (var i = 0; i < save.length * 2; i++)
            {
                var begin = save.AsSpan()[..(i / 2)].ToArray();
                game.saves.Write(kind, id, i % 2 == 0 ? begin : [.. begin, .. new byte[save.length - begin.Length]]);
                // Building a server is what reads the saves, so a constructor that throws fails
                // the test. Just the damaged lot may be missing: one of two is left for Lot, both
                // for other kinds.
                var server = new GameServer(refs, TarvexEnviroment.Production, game.timer, game.log, game.net, game.accounts, game.saves);
                Assert.That(server.market.FindUnsold().Count(), Is.EqualTo(kind == SaveKind.Lot ? 1 : 2));
            }

            // Asked once for each kind, not for each cut: some damage must have been reported, and
            // nothing but this kind.
            Assert.That(game.log.errors, Is.Not.Empty.And.All.Contains($"{kind} cannot be read"));
            game.log.errors.Clear();
            // Puts the whole save back, so the next kind is damaged alone and the restart below
            // finds the rest intact.
            game.saves.Write(kind, id, save);
        }

        // The save stays readable but names an item that the refs do not have. This is another
        // case than damage: the lot is not offered, and no error is expected.
        var text = VeskEncoding.UTF8.GetString(game.saves.Read(SaveKind.Lot, lot)!.Value.AsSpan()).Replace($"\"id\":{Tuft},", "\"id\":99999,");
        game.RestartServer(beforeStart: saves => saves.Write(SaveKind.Lot, lot, VeskEncoding.UTF8.GetBytes(text)));
        Assert.That(game.server.market.FindSome(player.account.id, limit: 10).Select(it => it.ownerName), Is.EqualTo(new[] { "Linen" }));
        Assert.That(game.errors, Is.Empty);
    }

    /// <summary>Virus scanners do so on Windows.</summary>
    [Test]
    public void WhoHoldsTheFreshCopyKeepsNoServerFromStarting()
    {
        // A directory under this name cannot be opened as a file, so making the copy fails on any
        // system. The database must open nevertheless and log it once.
        Directory.CreateDirectory(file + ".copy.new");
        new Database(_folder, _log).Dispose();
        Assert.That(_log.errors.Single(), Does.Contain("no new copy"));
    }

    [Test]
    public void OneFolderIsForOneServer()
    {
        // Left by a server that was killed: by now, somebody else may have its port.
        ServerFolder.WritePort(_folder, 10000, process: 0);
        using (new Database(_folder, _log))
        {
            // Opening the folder makes the old port unreadable, so nobody is sent to a server that
            // no longer runs.
            Assert.That(ServerFolder.ReadPort(_folder), Is.Null);
            Assert.That(() => new Database(_folder, _log), Throws.TypeOf<StartException>());
        }

        // One that is just ending is waited for.
        var ending = new Database(_folder, _log);
        // Disposed from another thread, as the constructor below blocks this one. It has to wait
        // longer than these 500 ms, though not for ever, as the StartException above shows.
        var end = Task.Delay(500).ContinueWith(_ => ending.Dispose());
        new Database(_folder, _log).Dispose();
        // Passes on an exception from Dispose, which would otherwise go unnoticed.
        end.Wait();
    }

    /// <summary>Virus scanners and backups do so on Windows.</summary>
    [Test]
    public void WhoHoldsAFileForAMomentIsWaitedFor()
    {
        Hold("server.db");
        using var database = new Database(_folder, _log);
        Hold("server.port");
        ServerFolder.WritePort(_folder, 10000, process: 0);
        Assert.That(ServerFolder.ReadPort(_folder), Is.EqualTo(((ushort)10000, 0)));

        // Opens the file without sharing and lets go after 300 ms on another thread. The call that
        // follows meets the lock and has to try again until then.
        void Hold(string name)
        {
            var held = new FileStream(Path.Combine(_folder, name), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            Task.Delay(300).ContinueWith(_ => held.Dispose());
        }
    }
}
