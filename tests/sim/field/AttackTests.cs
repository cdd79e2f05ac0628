/*
 * Lets one player strike once and reads the result from the victim's health, the weapon's
 * durability and charge, and the events. Most tests call Arm, which gives a pistol item the style
 * and damage under test, then place mobs, send the attack through Do and run two ticks, the
 * weapon's delay, until the blow has landed. Mobs start with 50 health, so 50 minus what is left
 * is the damage. Where chance matters, Dice replaces the player's random numbers by a fixed list.
 */
namespace Tarvex.Core.Tests;

/// <summary>What an attack costs, whom it hits and how hard.</summary>
public sealed class AttackTests
{
    private const int HitStream = 1;
    /// <summary>
    /// The lowest sample makes a chance come true, and one near the top of the int range makes it
    /// fail.
    /// </summary>
    private const int Luck = 0;
    private const int BadLuck = int.MaxValue - 1;

    /// <summary>
    /// Clans are told apart by these ids, so it is enough that the two differ; their values change
    /// with each run.
    /// </summary>
    private static readonly Guid Wool = Guid.NewGuid();
    private static readonly Guid Felt = Guid.NewGuid();

    [TestCase(PinKind.FarmPVPCoop, true, "Wool", "Felt", true)]
    [TestCase(PinKind.FarmPVPCoop, true, "Wool", "Wool", false)]
    [TestCase(PinKind.FarmPVPCoop, true, "Wool", "", true)]
    [TestCase(PinKind.FarmPVPCoop, true, "", "", true)]
    [TestCase(PinKind.Match, true, "Wool", "Wool", true)]
    [TestCase(PinKind.FarmPVECoop, false, "Wool", "Felt", false)]
    public void PlayersFightOutsideTheirClan(PinKind kind, bool isPvp, string clan, string otherClan, bool isHostile)
    {
        var game = new TestGame(kind);
        if (isPvp)
            game.location.SetPvp();
        var (agent, other) = (Join(clan), Join(otherClan));
        var mob = game.AddMob(15, 15);
        // Nobody is his own enemy, not even in a match, where members of one clan are enemies.
        Assert.That((agent.IsHostileTo(other), agent.IsHostileTo(agent)), Is.EqualTo((isHostile, false)));
        Assert.That((agent.IsHostileTo(mob), mob.IsHostileTo(agent), mob.IsHostileTo(game.AddMob(16, 16))), Is.EqualTo((true, true, false)));

        // An empty name leaves the player without a clan. Two such players are enemies, so having
        // no clan must not count as having the same one.
        FieldEntity Join(string name)
        {
            var agent = game.AddPlayer().agent;
            return name == "" ? agent : agent.SetClan(name == "Wool" ? Wool : Felt, name);
        }
    }

    /// <summary>A pistol reaches as far as 9.</summary>
    [TestCase(9.0, "", 9)]
    [TestCase(9.01, "", 0)]
    [TestCase(9.0, "covered", 0)]
    [TestCase(9.0, "friend", 0)]
    [TestCase(9.0, "after a step", 0, Description = "always misses")]
    public void AnEnemyWithinReachIsHit(double distance, string how, int damage)
    {
        // The miss chance is the same in all cases, yet who stands still hits. It bears only on
        // the case with a step, where the shot then misses for certain.
        var (game, player) = Arm(WeaponStyle.Pistol, damage: 9, missChance: 1);
        var mob = game.AddMob(0, 0).SetPlacement(10, 10 + (Fixed)distance, 0).SetEnemy(how == "friend" ? Team.Player : Team.EnemyA);
        // Halfway to the mob, which stands at y = 19, and tall enough to stop the shot.
        if (how == "covered")
            game.field.CreateEntity().SetPlacement(10, 15, 0).SetObstacle(1, 1, FixedArea.Shape.Square, NavGridMask.Tall);
        // The tick after this gives the player a past in which he stood still, before the order
        // comes.
        player.agent.SetPlacementHistory();
        game.RunTick();
        player.Do(input => _ = how == "after a step" ? input.SetAttack(mob.id).SetMove(0, 1, 5) : input.SetAttack(mob.id));
        game.RunTicks(2);
        Assert.That(50 - mob.healthComp!.val, Is.EqualTo(damage));
    }

    // Hiding before the blow; the enemy has noticed somebody.
    [TestCase(WeaponStyle.Sword, true, false, 18)]
    [TestCase(WeaponStyle.Sword, true, true, 9)]
    [TestCase(WeaponStyle.Sword, false, false, 9)]
    [TestCase(WeaponStyle.Crossbow, false, false, 18)]
    [TestCase(WeaponStyle.Crossbow, true, false, 18)]
    [TestCase(WeaponStyle.Crossbow, true, true, 9)]
    [TestCase(WeaponStyle.Pistol, true, false, 9)]
    public void AnAmbushHurtsTwice(WeaponStyle style, bool isHiding, bool isAlert, int damage)
    {
        // Only the style changes. The item stays the pistol with its reach of 9, so even the sword
        // strikes the mob 7 away.
        var (game, player) = Arm(style, damage: 9);
        player.agent.SetStats(0, 0, isHiding ? (byte)1 : (byte)0);
        var mob = game.AddMob(10, 17);
        if (isAlert)
            mob.SetDamaged();
        player.Do(input => input.SetAttack(mob.id));
        // The order alone does not give the player away. Stealth has to last until the blow, which
        // needs it for the double damage, and be gone afterwards.
        Assert.That(player.agent.IsInStealth(), Is.EqualTo(isHiding));
        game.RunTicks(2);
        Assert.That((mob.healthComp!.val, player.agent.IsInStealth()), Is.EqualTo((50 - damage, false)));
    }

    /// <summary>The bag may spare the weapon, else a perk may; last comes the double hit. Client and server must agree on it.</summary>
    [TestCase(199, 18, BadLuck, BadLuck, Luck)]
    [TestCase(199, 9, BadLuck, BadLuck, BadLuck)]
    [TestCase(200, 18, BadLuck, Luck, Luck)]
    [TestCase(200, 9, BadLuck, Luck, BadLuck)]
    [TestCase(200, 18, Luck, Luck)]
    [TestCase(200, 9, Luck, BadLuck)]
    public void LuckIsDrawnInOneOrder(int durability, int damage, params int[] samples)
    {
        var (game, player) = Arm(WeaponStyle.Pistol, damage: 9);
        // With luck at the bag the perk is not asked, so those cases hold two samples instead of
        // three. A draw too many throws on the empty queue, and one too few leaves a count above
        // 0.
        var dice = new Dice(samples);
        player.random = dice;
        player.bag.Set(new InventoryStack(TestItems.IdOf("bag3"), 1));
        // Perk 1 may spare the weapon and perk 2 may double the hit. The second number is the
        // level, which picks the 50 from the values set in Arm.
        player.entity.perksComp!.slots[0].Set(1, 1);
        player.entity.perksComp.slots[1].Set(2, 1);

        var mob = game.AddMob(10, 17);
        player.Do(input => input.SetAttack(mob.id));
        game.RunTicks(2);
        Assert.That((player.entity.equipmentComp!.slots[0].durability, 50 - mob.healthComp!.val, dice.count), Is.EqualTo((durability, damage, 0)));
    }

    [TestCase(2, 10)]
    [TestCase(1, 15)]
    public void APerkMakesTheLastBulletHurtMore(int charge, int damage)
    {
        var (game, player) = Arm(WeaponStyle.Pistol, damage: 10);
        player.entity.perksComp!.slots[0].Set(3, 1);
        // The perk looks at the charge before the shot: at 1 the damage is 10 and half of it, 15,
        // and at 2 it stays 10.
        player.entity.equipmentComp!.slots[0].Set(player.entity.equipmentComp.slots[0].stack.WithCharge((ushort)charge));
        var mob = game.AddMob(10, 17);
        player.Do(input => input.SetAttack(mob.id));
        game.RunTicks(2);
        Assert.That(50 - mob.healthComp!.val, Is.EqualTo(damage));
    }

    [TestCase(CharmEffectType.AttackIncrease, 20, null, ActivityType.Move)]
    [TestCase(CharmEffectType.EnemySpeedDecrease, 10, 100u, ActivityType.Move)]
    [TestCase(CharmEffectType.EnemyStun, 10, null, ActivityType.Stun)]
    public void ACharmAddsToEachBlow(CharmEffectType effect, int damage, uint? slowDown, ActivityType activity)
    {
        var (game, player) = Arm(WeaponStyle.Pistol, damage: 10);
        // The strength of 100 is read by the effect: it doubles a damage of 10 to 20, or slows the
        // enemy by 100 percent. The stun leaves the damage as it is.
        var charm = game.refs.itemInfoSpace.GetEntity(TestItems.IdOf("charm"))!.SetCharm(100, duration: 10, charge: 5, effect);
        player.entity.equipmentComp!.slots[9].Set(new InventoryStack(charm.id, 1));
        player.agent.SetCharmEffect(charm.id, Tick.MaxValue);
        var mob = game.AddMob(10, 17);
        player.Do(input => input.SetAttack(mob.id));
        game.RunTicks(2);
        Assert.That((50 - mob.healthComp!.val, mob.charmSlowDownComp?.percent, mob.GetActivity()), Is.EqualTo((damage, slowDown, activity)));
    }

    /// <summary>The spread leaves the barrel whether or not the shot hits whom it was meant for.</summary>
    [TestCase(false, 15)]
    [TestCase(true, 0)]
    public void AShotgunAlsoHitsThoseBeside(bool isMiss, int damage)
    {
        var (game, player) = Arm(WeaponStyle.Shotgun, damage: 20);
        // The target is straight ahead. The next two are both 2 away, but about 20 and 40 degrees
        // off the line, so only the nearer one is hit. The last mirrors the second, behind the
        // obstacle set below.
        var (target, beside, aside, covered) = (AddMob(0, 3.5), AddMob(0.68, 1.88), AddMob(1.29, 1.53), AddMob(-0.68, 1.88));
        var friend = AddMob(0.5, 1.88).SetEnemy(Team.Player);
        game.field.CreateEntity().SetPlacement((Fixed)9.6, 11, 0).SetObstacle(Fixed.FromRaw(5), Fixed.FromRaw(5), FixedArea.Shape.Square, NavGridMask.Tall);
        player.Do(input => input.SetAttack(target.id));
        // Marked after the order and before the blow, so the shot goes off at the target and is
        // then counted as a miss for it alone.
        if (isMiss)
            player.agent.SetMiss();
        game.RunTicks(2);
        Assert.That(new[] { target, beside, aside, covered, friend }.Select(mob => 50 - mob.healthComp!.val), Is.EqualTo(new[] { damage, 15, 0, 0, 0 }));
        // The same charge is left in both cases, so a miss uses up as much as a hit.
        Assert.That(player.entity.equipmentComp!.slots[0].charge, Is.EqualTo(11));

        FieldEntity AddMob(double dx, double dy)
        {
            var mob = game.AddMob(0, 0).SetPlacement((Fixed)(10 + dx), (Fixed)(10 + dy), 0);
            mob.RemoveEquipmentComp();
            return mob;
        }
    }

    [Test]
    public void TheNextWeaponIsDrawnWhenOneBreaks()
    {
        var game = new TestGame(PinKind.FarmPVESolo);
        var player = game.AddPlayer();
        var slots = player.entity.equipmentComp!.slots;
        // A number after @ is the durability and a dash is an empty slot. The sword has one blow
        // left.
        slots.Fill("sword@1 bandage pistol@7");
        var mob = game.AddMob(10, 11);
        player.Do(input => input.SetAttack(mob.id));
        game.RunTicks(2);
        // The last blow still does its 9 damage. The pistol moves into the first slot past the
        // bandage, which stays, and its old slot is left empty.
        Assert.That((slots.Show(), mob.healthComp!.val), Is.EqualTo(("pistol@7 bandage", 41)));
        Assert.That(player.eventSpace.entities.Single(it => it.itemBrokenComp is not null).itemBrokenComp!.itemId, Is.EqualTo(TestItems.IdOf("sword")));
    }

    /// <summary>A player who holds a weapon of that kind.</summary>
    private static (TestGame game, TestPlayer player) Arm(WeaponStyle style, uint damage, int missChance = 0)
    {
        var pistolId = TestItems.IdOf("pistol");
        var game = new TestGame(PinKind.FarmPVESolo, refs =>
        {
            refs.itemInfoSpace.GetEntity(pistolId)!.SetWeapon(damage, delay: 2, duration: 5, range: 9, missChance, pierce: 0, style);
            refs.itemInfoSpace.GetEntity(TestItems.IdOf("bag3"))!.SetEffect(ItemEffectKind.WeaponDurability);
            // The perks are only defined here and do nothing until a test puts one into a slot.
            // Their values are indexed by level: 0 at level 0 and 50 at level 1.
            foreach (var (id, kind) in new[] { (1u, PerkBonusKind.Pistol_SaveDurabilityChance), (2u, PerkBonusKind.Pistol), (3u, PerkBonusKind.LastBullet) })
                refs.perkInfoSpace.EnsureEntity(id).SetKind(kind).EnsureBonusComp().values.AddRange([0, 50]);
        });
        var player = game.AddPlayer();
        // The defaults for durability and charge come from the reference data, so the stack can be
        // filled only once the game exists.
        player.entity.equipmentComp!.slots[0].Set(new InventoryStack(pistolId, 1).WithDefaults(game.refs));
        return (game, player);
    }

    /// <summary>
    /// It is both the provider and the one stream it hands out, so the samples left can be counted
    /// in one place.
    /// </summary>
    private sealed class Dice(int[] samples) : IQzRandom, IQzRandomProvider
    {
        private readonly Queue<int> _samples = new(samples);

        public int count => _samples.Count;
        /// <summary>
        /// Only draws for the hit take from the list. Other streams get the global random numbers,
        /// so they cannot use up a sample.
        /// </summary>
        public IQzRandom this[int id] => id == HitStream ? this : QzRandom.global;
        public int Sample() => _samples.Dequeue();
    }
}
