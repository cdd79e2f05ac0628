/*
 * Plays the game through its buttons against a test server and checks that what was clicked really
 * happens, on the player's side and on the server. EnterFarm leads the player into the arena and
 * finds the hamper; Prepare then resets equipment, hamper and enemy, so it comes after EnterFarm
 * and before a trial. Begin and GetBusy start a deed, clicks follow, and _game.Run or RunUntil
 * lets time pass. The large test combines deeds with Ask records in Try, where one Watch per side
 * follows each ask. The smaller tests mostly assert on the server's agent.
 */
using System.Numerics;
using Tarvex.Core;
using Tarvex.Testing;
using Vessel.Input;

namespace Game.Tests.arena;

/// <summary>
/// What players ask for by a click happens, whatever they are doing. All of it on a farm: in the places of the tutorial, nobody can break off opening
/// a hamper.
/// </summary>
public sealed class AskingTests : PlayerTests
{
    private const uint Farm = 11;
    /// <summary>
    /// A single ask must have begun on the server by then.
    /// </summary>
    private const int SoonMs = 2000;
    /// <summary>
    /// What walking ends must last less than this on the server, all in all.
    /// </summary>
    private const int MomentMs = 400;
    /// <summary>
    /// How long Try watches for each ask. A second ask may have to wait for the first, so the time
    /// allowed for a start grows by this much too.
    /// </summary>
    private const int PatienceMs = 4000;

    /// <summary>
    /// Begin goes by these words, and IsRight looks for "walking" in them, so the wording matters.
    /// Words that Begin does not know lead to a blow.
    /// </summary>
    private static readonly string[] Deeds =
        ["attack held", "a blow let go", "a blow, then walking", "walking", "walking against the hamper", "eating"];

    /// <summary>Both are asked for during one blow.</summary>
    private static readonly (string first, string second)[] Pairs =
    [
        ("bandages", "other weapon"), ("other weapon", "bandages"), ("reload", "bandages"), ("bandages", "reload"), ("reload", "other weapon"),
        ("bandages", "grenade"), ("grenade", "mine"), ("hand", "mine"), ("hand", "charm"), ("feeling", "reload"),
    ];

    /// <summary>
    /// Set by EnterFarm, like the enemy below, and null before.
    /// </summary>
    private FieldEntity _chest = null!;
    private FieldEntity _dummy = null!;

    /// <summary>
    /// Works only while the arena's scene is the current one.
    /// </summary>
    private HudPresenter hud => ((ArenaScenePresenter)_game.flow.sceneManager.currentScene!).hud;

    /// <summary>It happens once, soon, and on both sides, unless the button is dimmed.</summary>
    [TestCase(0, 0, 0, false, TestName = "WhatOneAsksForHappens: on a perfect line")]
    [TestCase(50, 150, 0.02, false, TestName = "WhatOneAsksForHappens: on a slow line that loses packets")]
    [TestCase(0, 0, 0, true, TestName = "WhatOneAsksForHappens: with late frames")]
    public void WhatOneAsksForHappens(int minDelayMs, int maxDelayMs, double lossChance, bool hasLateFrames)
    {
        EnterFarm();
        // The line turns bad only now, so that the way to the farm is not part of the trial.
        var net = _game.server.net;
        (net.minDelayMs, net.maxDelayMs, net.lossChance, _game.hasLateFrames) = (minDelayMs, maxDelayMs, lossChance, hasLateFrames);

        // Try puts each isOn to both sides. Bandages and mine share a button, because Prepare puts
        // one or the other into slot 2, so they cannot stand in one pair. The other weapon is
        // recognised by the rifle, which starts in slot 1 and has to arrive in slot 0.
        Ask[] asks =
        [
            new("bandages", () => Click(view.quickSlot2Button), (_, agent) => agent.GetActivity() == ActivityType.ConsumeBandage),
            new("other weapon", () => Click(view.quickSlotButton), (user, _) => user.equipment!.slots[0].GetItemInfo()?.weapon?.style == WeaponStyle.Rifle),
            new("reload", () => Click(view.reloadButton), (_, agent) => agent.GetActivity() == ActivityType.Reload, leastMs: 2000),
            new("hand", () => Click(view.interactButton), (_, agent) => agent.GetActivity().IsUnlock(), isEndedByWalking: true),
            new("grenade", ThrowGrenade, (_, agent) => agent.GetActivity() == ActivityType.ThrowGrenade),
            new("charm", () => Click(view.charmButton), (_, agent) => agent.charmEffect is not null),
            new("mine", () => Click(view.quickSlot2Button), (_, agent) => agent.GetActivity() == ActivityType.ConsumeMine, isEndedByWalking: true),
            new("feeling", () => Click(view.emotePanel.emoteButtons[1]), (_, agent) => agent.GetActivity().IsEmote(), isEndedByWalking: true),
        ];
        // Six deeds with eight asks make 48 trials. The queries are lazy, so their trials run when
        // the assertion reads them, after the tap, which is tried at once.
        var problems = from deed in Deeds from ask in asks select Try(deed, ask);
        var pairs = from pair in Pairs select Try("a blow let go", asks.First(ask => ask.name == pair.first), asks.First(ask => ask.name == pair.second));
        var tap = Try("eating", new Ask("attack", () => Click(view.attackButton), (_, agent) => agent.GetActivity() == ActivityType.Attack));
        // Try gives null when nothing went wrong, and OfType drops nulls, so only complaints
        // remain.
        Assert.That(problems.Concat(pairs).Append(tap).OfType<string>(), Is.Empty);
    }

    [Test]
    public void BandagesDoNotWaitUntilAWeaponIsLoaded()
    {
        EnterFarm();
        Prepare("bandages");
        Begin("a blow let go");
        Click(view.reloadButton);
        _game.Run(ms: 100);
        Click(view.quickSlot2Button);
        // Whichever of the two begins first ends the wait, so a reload that came before the
        // bandages would be caught.
        _game.RunUntil(() => agent.GetActivity() is ActivityType.Reload or ActivityType.ConsumeBandage);
        Assert.That(agent.GetActivity(), Is.EqualTo(ActivityType.ConsumeBandage));
    }

    [TestCase("reload", ActivityType.Reload)]
    [TestCase("bandages", ActivityType.ConsumeBandage)]
    [TestCase("another feeling", ActivityType.EmoteDance1)]
    public void ACharmIsNotLostWhenSomethingElseBeginsInTheSameTick(string other, ActivityType activity)
    {
        EnterFarm();
        Prepare("bandages");
        // The panel is opened beforehand and given 300 ms, so that the button of the other feeling
        // can be clicked in the same frame as the charm.
        if (other == "another feeling")
        {
            _game.flow.intent.SetEmote(ActivityType.EmoteHi);
            Click(view.emotePanel.toggleButton);
            _game.Run(ms: 300);
        }

        ClickInOneFrame(view.charmButton, other switch
        {
            "reload" => view.reloadButton,
            "bandages" => view.quickSlot2Button,
            _ => view.emotePanel.emoteButtons[3],
        });
        Assert.That((agent.charmEffectComp is not null, agent.GetActivity()), Is.EqualTo((true, activity)));
    }

    [TestCase("landmine")]
    [TestCase("confetti")]
    public void WhatOneClicksOnTwiceIsUsedOnce(string item)
    {
        EnterFarm();
        Prepare(item);
        for (var click = 0; click < 2; click++)
        {
            Click(view.quickSlot2Button);
            _game.Run(ms: 1000);
        }

        // Leaves a second use time to show up, if the second click had been kept.
        _game.Run(ms: 3000);
        Change(ClearMines);
        _game.Run(ms: 4000);
        // Prepare gave 3, so 2 means that exactly one was used.
        Assert.That(me.equipmentComp!.slots[2].count, Is.EqualTo(2));
    }

    [TestCase("attack")]
    [TestCase("bandages")]
    [TestCase("blow")]
    public void WhoBreaksOffOpeningAHamperDoesNotSeeItLater(string reason)
    {
        EnterFarm();
        Prepare("bandages");
        Click(view.interactButton);
        _game.RunUntil(() => agent.GetActivity().IsUnlock());
        // The first two are the player's own doing. The blow ends the opening on the server,
        // without a click.
        if (reason == "attack")
            Click(view.attackButton);
        else if (reason == "bandages")
            Click(view.quickSlot2Button);
        else
            Change(() => agent.StopActivity());
        _game.Run(ms: 2000);
        Assert.That(_chest.lockedComp, Is.Not.Null);

        // The hamper is now opened without the player. A wish left over from the first click would
        // bring up its window.
        Change(() => _chest.RemoveLockedComp().SetInteractable(Interaction.Chest));
        _game.Run(ms: 1000);
        Assert.That(_game.flow.popup.isAnyOpened, Is.False);
    }

    /// <summary>Also after a request that does need free hands.</summary>
    [TestCase("a blow let go")]
    [TestCase("eating")]
    [TestCase("a blow let go", "bandages")]
    public void AnOpenHamperNeedsNoFreeHands(string deed, string? before = null)
    {
        EnterFarm();
        Prepare("bandages");
        Change(() => _chest.RemoveLockedComp().SetInteractable(Interaction.Chest));
        var activity = GetBusy(deed);
        if (before is not null)
            Click(view.quickSlot2Button);
        Click(view.interactButton);
        _game.Run(ms: 200);
        // The same activity as before the click means that the window opened beside the deed and
        // did not end it.
        Assert.That((agent.GetActivity(), _game.flow.popup.isAnyOpened), Is.EqualTo((activity, true)));
    }

    /// <summary>A player who walks away meanwhile is not led back there.</summary>
    [TestCase("", true)]
    [TestCase("attacks", true)]
    [TestCase("walks away", false)]
    public void WhoReachesForAHamperDuringABlowWalksUpToItMeanwhile(string then, bool isOpening)
    {
        EnterFarm();
        Prepare("bandages");
        // Twice as far as Prepare puts the player, so that there is a way to walk.
        PutNear(_chest, distance: 2);
        GetBusy("a blow let go");
        Click(view.interactButton);
        _game.Run(ms: 200);
        if (then == "attacks")
            Click(view.attackButton);
        else if (then == "walks away")
            Controls.input.held.Add(Key.W);
        _game.Run(ms: 200);
        Controls.input.held.Clear();

        _game.RunUntil(() => agent.GetActivity() != ActivityType.Attack);
        // If nothing should open, the wait is longer, to catch an opening that comes late.
        _game.Run(ms: isOpening ? 200 : 1500);
        Assert.That(agent.GetActivity().IsUnlock(), Is.EqualTo(isOpening));
    }

    [Test]
    public void WhoGoesFlatOnHisWayToAHamperHasForgottenItWhenHeStandsUp()
    {
        EnterFarm();
        Prepare("bandages");
        PutNear(_chest, distance: 3);
        Click(view.interactButton);
        _game.Run(ms: 200);
        // Begun on the server while the player is still on the way, not asked for by a click.
        Change(() => agent.UncheckedStartActivity(ActivityType.FakeDeath));
        _game.Run(ms: 500);
        Change(agent.StopActivity);
        _game.Run(ms: 1500);
        // An opening would show as another activity, so Move means that the hamper is forgotten.
        Assert.That(agent.GetActivity(), Is.EqualTo(ActivityType.Move));
    }

    [Test]
    public void WhoHoldsTheAttackFollowsTheEnemyDuringABlow()
    {
        EnterFarm();
        Prepare("bandages");
        Wear(0, "golf_1");
        GetBusy("attack held");
        var place = agent.GetPosition();
        // The enemy is moved by 3 in the midst of the attack. Within 200 ms the player must have
        // left his place without the attack having ended.
        Change(() => _dummy.SetPlacement(_dummy.placementComp!.x + 3, _dummy.placementComp.y, 0));
        _game.Run(ms: 200);
        Assert.That((agent.GetActivity(), agent.GetPosition() != place), Is.EqualTo((ActivityType.Attack, true)));
    }

    /// <summary>Also if the key is let go before the last shot is over.</summary>
    [TestCase("attack held", 1, ActivityType.Reload)]
    [TestCase("eating", 0, ActivityType.Reload)]
    [TestCase("eating", 1, ActivityType.Attack)]
    public void WhoAttacksWithAnEmptyWeaponLoadsIt(string deed, int charge, ActivityType next)
    {
        EnterFarm();
        Prepare("bandages");
        // Has to come after Prepare, which loads both weapons with 3.
        Change(() => me.equipmentComp!.slots[0].Set(me.equipmentComp.slots[0].stack.WithCharge((ushort)charge)));
        var activity = GetBusy(deed);
        Controls.input.held.Add(Key.Space);
        _game.Run(ms: 300);
        Controls.input.held.Clear();
        // What follows the deed is the answer. A held attack uses up the single charge and leads
        // to a reload, while after eating that charge is still there for a shot.
        _game.RunUntil(() => agent.GetActivity() != activity);
        _game.Run(ms: 200);
        Assert.That(agent.GetActivity(), Is.EqualTo(next));
    }

    [Test]
    public void WhoPullsAnotherGrenadeDuringABlowStillHoldsIt()
    {
        EnterFarm();
        Prepare("bandages");
        Begin("a blow let go");
        ThrowGrenade();
        _game.Run(ms: 100);
        // Pressed and not let go. This pull takes the place of the throw asked for before, so all
        // 3 grenades must still be there.
        Act(PlaceOf(view.grenadeButton.transform), true);
        _game.Run(ms: SoonMs);
        Assert.That((agent.GetActivity(), me.equipmentComp!.slots[3].count), Is.EqualTo((ActivityType.Aim, 3)));
    }

    /// <returns>What went wrong.</returns>
    private string? Try(string deed, params Ask[] asks)
    {
        Prepare(asks.Any(ask => ask.name == "mine") ? "landmine" : "bandages");
        if (asks.Any(ask => ask.name == "feeling"))
        {
            Click(view.emotePanel.toggleButton);
            _game.Run(ms: 300);
        }

        Begin(deed);
        _game.Run(ms: 100);
        // Read once the deed is under way, since the deed may be what dims the button. If it is
        // dimmed, neither side may see anything happen.
        var isDimmed = asks[0].name is "bandages" or "mine" && !hud.quickSlot2Button.isEnabled;
        var (watches, startMs) = (asks.Select(ask => (ask, own: new Watch(), server: new Watch())).ToArray(), _game.server.timer.realtimeMs);
        foreach (var ask in asks)
        {
            ask.click();
            // Two asks come 100 ms apart. After the last one, watching starts at once.
            _game.Run(ms: ask == asks[^1] ? 0 : 100);
        }

        // Watches 4000 ms for one ask and 8000 for two, by the server's clock. Both sides are
        // looked at about every 20 ms, so the spans are no more exact than that.
        for (var ms = 0L; ms < PatienceMs * asks.Length; ms = _game.server.timer.realtimeMs - startMs)
        {
            foreach (var (ask, own, server) in watches)
            {
                own.See(ask.isOn(_game.core.world.me, arena.myAgent), ms);
                server.See(ask.isOn(me, agent), ms);
            }

            _game.Run(ms: 20);
        }

        // A held attack goes on afterwards, except when the window of the open hamper has ended it.
        if (deed == "attack held" && asks[0].name != "hand")
            _game.RunUntil(() => agent.GetActivity() == ActivityType.Attack);
        Controls.input.held.Clear();
        // Gives both sides time to finish what is still going on before their slots are compared.
        _game.Run(ms: 4500);

        var (ownThings, things) = (Describe(_game.core.world.me), Describe(me));
        return watches.All(IsRight) && ownThings == things ? null : $"{deed}, {string.Join(", ", watches)}: {ownThings}, on the server {things}";

        // Walking may cut such an ask short or keep it from starting, so its count is free and
        // only its total is limited. Anything else, unless dimmed, happens exactly once on each
        // side, lasts at least leastMs, and begins in under 2000 ms, or 6000 with two asks.
        bool IsRight((Ask ask, Watch own, Watch server) seen) => deed.Contains("walking") && seen.ask.isEndedByWalking
            ? seen.server.totalMs < MomentMs
            : (seen.own.count, seen.server.count) == (isDimmed ? (0, 0) : (1, 1))
                && seen.server.totalMs >= seen.ask.leastMs && seen.server.firstMs < SoonMs + PatienceMs * (asks.Length - 1);
    }

    /// <summary>
    /// Keys that a deed keeps held stay down until the caller clears them.
    /// </summary>
    private void Begin(string deed)
    {
        switch (deed)
        {
            case "walking":
                Controls.input.held.Add(Key.A);
                break;
            case "walking against the hamper":
                Controls.input.held.UnionWith([Key.S, Key.D]);
                break;
            case "eating":
                _game.core.ops.ConsumeItem(_game.core.world.me.inventory!.slots[0]);
                break;
            default:
                Controls.input.held.Add(Key.Space);
                // The key is let go only when the player's own side shows the attack, so that a
                // blow is surely under way.
                _game.RunUntil(() => arena.myAgent.GetActivity() == ActivityType.Attack);
                if (deed != "attack held")
                    Controls.input.held.Clear();
                if (deed == "a blow, then walking")
                    Controls.input.held.Add(Key.W);
                break;
        }
    }

    /// <returns>What the player is busy with.</returns>
    private ActivityType GetBusy(string deed)
    {
        Begin(deed);
        // Waits for the server to leave Move, so only deeds that start an activity of their own
        // fit here.
        _game.RunUntil(() => agent.GetActivity() != ActivityType.Move);
        return agent.GetActivity();
    }

    private void ThrowGrenade()
    {
        var button = PlaceOf(view.grenadeButton.transform);
        // Presses the button, drags 100 to the right to aim, and lets go there 100 ms later.
        Act(button, true);
        Act(button + new Vector2(100, 0));
        _game.Run(ms: 100);
        Act(Controls.input.pointer, false);
    }

    private void EnterFarm()
    {
        Change(_game.user.SkipStory);
        _game.WalkOut();
        _game.RunUntil(() => _game.flow.sceneManager is { isLoading: false, currentSceneType: SceneType.Map });
        // The task is not awaited. RunUntil below drives the game until the player has arrived.
        _ = _game.core.ops.Enter(Farm, 1, Guid.Empty);
        _game.RunUntil(() => _game.isInArena);
        _game.Run(ms: 1000);
        _chest = field.GetGroup<FieldLockedComponent>().First(thing => thing.chestComp is not null);
        _dummy = AddDummy(_chest.placementComp!.x + 1, _chest.placementComp.y + 2);
    }

    /// <summary>Somebody who has everything, between a closed hamper and an enemy.</summary>
    private void Prepare(string item)
    {
        // A trial before may have left the hamper's window open.
        if (_game.flow.popup.isAnyOpened)
            _game.flow.popup.OnBackClicked();
        // Both weapons are put back in their places, since asking for the other one exchanges
        // them.
        Wear(0, "shotgun_1");
        Wear(1, "rifle_1");
        Wear(2, item, count: 3);
        Wear(3, "impact_grenade", count: 3);
        Give(0, "banana", count: 3);
        var (weapons, charm) = (me.equipmentComp!.slots.Take(2), Wear(EquipmentSlot.Charm, "charm_speed_increase_1"));
        PutNear(_chest, distance: 1);
        // Undoes what an earlier trial may have left: mines, a wounded enemy, an opened hamper, a
        // charm at work and spent charges.
        Change(() =>
        {
            ClearMines();
            _dummy.SetHealth(1000, 1000);
            _chest.SetLocked(20).SetInteractable(Interaction.Unlock).RemoveLootBlockComp();
            agent.RemoveCharmEffectComp().SetCharmCounter(charm, 8);
            foreach (var weapon in weapons)
                weapon.Set(weapon.stack.WithCharge(3));
        });
    }

    private void ClearMines()
    {
        // Copied to an array first, because destroying a mine takes it out of the group that is
        // being read.
        foreach (var mine in field.GetGroup<FieldMineComponent>().ToArray())
            mine.Destroy();
    }

    /// <summary>
    /// Gives item, count and charge of the first four slots, such as 7:3:0 for one of them. Equal
    /// texts mean that both sides agree.
    /// </summary>
    private static string Describe(ITarvexUserEntity user) =>
        string.Join(' ', user.equipment!.slots.Take(4).Select(slot => $"{slot.stack.itemId}:{slot.stack.count}:{slot.stack.charge}"));

    /// <param name="isOn">Whether it is happening, as one side sees it.</param>
    /// <param name="leastMs">How long it must last to have an effect.</param>
    private sealed record Ask(
        string name, Action click, Func<ITarvexUserEntity, ITarvexFieldEntity, bool> isOn, bool isEndedByWalking = false, int leastMs = 0)
    {
        /// <summary>
        /// Replaces the text a record would generate, so that a complaint shows just the name.
        /// </summary>
        public override string ToString() => name;
    }

    private sealed class Watch
    {
        private bool _wasOn;
        private long _lastMs;

        public int count { get; private set; }
        public long firstMs { get; private set; }
        public long totalMs { get; private set; }

        public void See(bool isOn, long ms)
        {
            // A change from off to on counts as one happening. The count rises with each, but
            // firstMs is set only by the first.
            if (isOn && !_wasOn && count++ == 0)
                firstMs = ms;
            // Adds the time since the last look if it was on then, so it must run before the
            // fields are overwritten. Off at 0, on at 100 and 120, off at 140 gives a count of 1,
            // firstMs 100 and totalMs 40.
            if (_wasOn)
                totalMs += ms - _lastMs;
            (_wasOn, _lastMs) = (isOn, ms);
        }

        public override string ToString() => $"{count} times after {firstMs} ms for {totalMs} ms";
    }
}
