/*
 * Plays one client against a list of enemies, with one call of Act per tick. Act first tries a
 * grenade, and while one is being thrown does nothing else. Otherwise it picks a target, lets Step
 * choose between standing and walking, and then reloads, attacks or approaches. The caller assigns
 * enemies for each new pack, which also allows a new grenade. The extensions below bring a player
 * into a farm and equip it, and must have done so before the first Act, which needs the agent.
 */
using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;

namespace Bench;

/// <summary>
/// Plays as somebody who thinks: throws the grenade where most will be, keeps away from those who reach less far, and shoots while standing
/// whenever walking gains nothing.
/// </summary>
internal sealed class Fighter(SteppedClient player)
{
    /// <summary>
    /// In ticks: the sixteenth in a row without a target in reach makes the fighter walk towards
    /// the nearest enemy.
    /// </summary>
    private const int Patience = 15;
    private static readonly Fixed ThrowSeconds = (Fixed)0.6;

    private List<FieldEntity> _enemies = [];
    /// <summary>
    /// Allows one grenade per pack. It is set when the agent is seen throwing, not when the order
    /// is given, so an order that came to nothing is tried again.
    /// </summary>
    private bool _hasThrown;
    private int _idleTicks;

    /// <summary>Those who are left.</summary>
    public List<FieldEntity> enemies
    {
        get
        {
            // Reading the property prunes the very list that was assigned. The first test drops
            // mobs that have left the space, even if another entity now has the id, and keeps the
            // later ones from looking at them.
            _enemies.RemoveAll(mob => agent.space.GetEntity(mob.id) != mob || mob.deadComp is not null || mob.healthComp!.val <= 0);
            return _enemies;
        }
        set => (_enemies, _hasThrown) = (value, false);
    }

    private FieldEntity agent => player.serverAgent!;

    /// <summary>Whether the place is far enough from the edge that nobody leaves the field by accident.</summary>
    public static bool IsInside(FieldSpace field, FixedPoint place)
    {
        const int border = 6;
        var size = field.info.sizeComp!;
        // Both bounds are exclusive: in a field 50 wide, x must lie between 6 and 44.
        return place.x > border && place.y > border && place.x < (int)size.w - border && place.y < (int)size.h - border;
    }

    /// <summary>Decides on one tick.</summary>
    public void Act()
    {
        player.Stop();
        if (enemies.Count == 0 || TryThrow())
            return;

        var weapon = agent.GetWeapon(WeaponExtensions.WeaponGetContext.Battle);
        // False sorts before true, so an unslowed mob with 80 health comes before a slowed one
        // with 10. Among equals in that respect the weakest is hit first. With nobody in reach the
        // target is null.
        var target = enemies.Where(mob => CanReach(weapon, mob)).MinBy(mob => (IsSlowed(mob), mob.healthComp!.val));
        _idleTicks = target is null ? _idleTicks + 1 : 0;
        if (enemies.Any(mob => mob.agroComp is not null))
            Step(weapon);

        if (weapon.isDischarged)
            player.core.ops.Reload();
        else if (target is not null)
            player.core.ops.Attack(target.id);
        else if (_idleTicks > Patience || enemies.All(mob => mob.agroComp is null))
            player.WalkTowards(enemies.MinBy(mob => mob.GetPosition().DistanceTo(agent.GetPosition()))!.GetPosition());
    }

    private bool CanReach(in WeaponExtensions.Weapon weapon, FieldEntity mob) =>
        agent.DistanceTo(mob, FieldExtensions.GetDistanceContext.Default) <= weapon.weaponComp!.range && agent.CanShotByNavGrid(mob);

    /// <summary>Whether a charm still slows the mob down. Others are hit first then, so that it slows them, too.</summary>
    private static bool IsSlowed(FieldEntity mob) => mob.charmSlowDownComp?.finishTick > mob.currentTick + 12;

    private bool TryThrow()
    {
        _hasThrown |= agent.GetActivity() == ActivityType.ThrowGrenade;
        // Having no grenade left doesn't mean the throw is over, so the activity still decides
        // whether Act has to hold back.
        if (_hasThrown || agent.GetGrenadeInfo()?.grenadeComp is not { } grenade)
            return agent.GetActivity() == ActivityType.ThrowGrenade;

        var me = agent.GetPosition();
        var places = enemies.Select(mob => mob.agroComp is null ? mob.GetPosition() : Approach(mob, me)).ToList();
        // Pairing each place with each, itself included, yields the mobs' own places and the
        // points halfway between two. Three mobs give nine aims, with each halfway point twice.
        var aims = places.SelectMany(a => places.Select(b => (a + b) / 2)).Where(aim => agent.CanThrow(aim)).ToList();
        if (aims.Count == 0)
            return false;

        var best = aims.MaxBy(CountHits);
        // Waits for a better moment as long as the best aim misses somebody and the nearest mob is
        // still more than 4 away.
        if (CountHits(best) < places.Count && places.Min(place => place.DistanceTo(me)) > 4)
            return false;

        player.core.ops.ThrowGrenade(best.x, best.y);
        return true;

        int CountHits(FixedPoint aim) => places.Count(place => place.DistanceTo(aim) < grenade.radius);
    }

    private static FixedPoint Approach(FieldEntity mob, FixedPoint me)
    {
        var way = me - mob.GetPosition();
        // Guesses where the mob will be after ThrowSeconds, stopping 3 short of the player. At
        // distance 10 and velocity 5 it advances by 3. At distance 2 the clamp gives 0, and it
        // stays.
        return mob.GetPosition() + way.normalized * Fixed.Clamp(way.magnitude - 3, 0, mob.velocityComp!.velocity * ThrowSeconds);
    }

    /// <summary>Weighs standing still against each direction, and goes where the least is lost.</summary>
    private void Step(in WeaponExtensions.Weapon weapon)
    {
        var (me, field) = (agent.GetPosition(), agent.space);
        // Standing still is the first candidate, and a direction must beat the best so far by more
        // than 0.01, so near ties don't make the fighter walk.
        var (best, bestLoss) = (FixedPoint.zero, GetLoss(weapon, FixedPoint.zero));
        for (var angle = 0; angle < 360; angle += 30)
        {
            var way = FixedPoint.Rotation(angle);
            // Looks two units ahead and skips directions that lead to the edge or into something
            // that blocks walking.
            if (!IsInside(field, me + way * 2) || !field.grid.Raycast(me, me + way * 2, NavGridLayer.Walk).isOk)
                continue;

            var loss = GetLoss(weapon, way);
            if (loss < bestLoss - 0.01)
                (best, bestLoss) = (way, loss);
        }

        if (best != FixedPoint.zero)
            player.Walk(best.x, best.y);
    }

    /// <summary>What all enemies could deal in the next moments, less what is saved by shooting meanwhile.</summary>
    private double GetLoss(in WeaponExtensions.Weapon weapon, FixedPoint way)
    {
        const int moments = 5;
        const double seconds = 0.3, thickness = 0.3;
        // Shots count in full while standing. With a missChance of 0.3, walking leaves 0.7 of
        // their worth.
        var (loss, accuracy) = (0.0, way == FixedPoint.zero ? 1 : 1 - (double)weapon.weaponComp!.missChance);
        for (var moment = 1; moment <= moments; moment++)
        {
            var me = agent.GetPosition() + way * agent.velocityComp!.velocity * (Fixed)(seconds * moment);
            var (threat, hasTarget) = (0.0, false);
            // Reads the field because Act has already pruned the list in this tick, and this loop
            // runs up to 65 times per step.
            foreach (var mob in _enemies)
            {
                var its = mob.GetWeapon(WeaponExtensions.WeaponGetContext.Battle).weaponComp!;
                var (distance, reach) = ((double)mob.GetPosition().DistanceTo(me), (double)its.range + thickness);
                var stop = Math.Min(distance, its.style.IsMeleeOrFist() ? 1 : 3);
                // The mob is taken to close in until 1 away with a melee weapon or fist and 3 with
                // others, but never to back off if it is nearer. From 8 away at velocity 4 it is
                // at 5.6 in the second moment and at 3 in the fifth.
                distance = Math.Max(stop, distance - (double)mob.velocityComp!.velocity * seconds * moment);

                var harm = its.damage / (double)its.duration;
                // Threat counts every enemy, loss only those who reach the player at that moment.
                threat += harm;
                loss += distance <= reach ? harm : 0;
                hasTarget |= distance <= (double)weapon.weaponComp!.range + thickness;
            }

            // Two mobs with a harm of 10, one of them in reach, give a loss of 10 and a threat of
            // 20. Shooting while standing makes that -10, walking with 0.7 accuracy only -4, so
            // standing wins.
            if (hasTarget && !weapon.isDischarged)
                loss -= threat * accuracy;
        }

        return loss;
    }
}

internal static class FighterExtensions
{
    public static void EnterFarm(this SteppedClient player, SteppedGame game, string pin, uint level)
    {
        var refs = game.server.realm.refs;
        // Experience is set to the level's own value, so that the two agree before the player
        // enters.
        game.Change(() => player.serverUser!.entity.SetGrowth(refs.levelInfo[level]!.level!.xp, level));
        player.WalkOut(game);
        game.Wait(player.core.ops.Enter(refs.pinInfoSpace.FindByIdent(pin)!.id, 1, Guid.Empty));
        game.RunUntil(() => player.agent is not null);
        player.core.ops.Join();
        game.Run(ms: 500);
    }

    /// <summary>All of it new, and the charm full.</summary>
    /// <param name="suit">What follows the names of the clothes.</param>
    /// <param name="help">A charm, a grenade or nothing.</param>
    public static void Equip(this SteppedClient player, string weapon, string? suit, string help = "")
    {
        var (refs, agent) = (player.serverUser!.realm.refs, player.serverAgent!);
        Put(EquipmentSlot.Weapon, weapon);
        if (suit is not null)
        {
            foreach (var part in Enum.GetValues<DressPart>().Where(part => part is >= DressPart.Jacket and <= DressPart.Hat))
                Put((int)part, part.ToString().ToLowerInvariant() + suit);
        }

        if (refs.itemInfoSpace.FindByIdent(help) is not { } info)
            return;

        // The item itself tells its slot: one without a charmComp is taken for a grenade.
        Put(info.charmComp is null ? EquipmentSlot.Grenade : EquipmentSlot.Charm, help);
        if (info.charmComp is { } charm)
            agent.RemoveCharmEffectComp().SetCharmCounter(info.id, charm.charge);

        // An unknown ident fails here at once, so a misspelt weapon or suit can't pass unnoticed.
        void Put(int slot, string ident) => player.serverUser!.entity.EnsureEquipmentComp().slots[slot]
            .Set(new InventoryStack(refs.itemInfoSpace.FindByIdent(ident)!.id, 1).WithDefaults(refs));
    }
}
