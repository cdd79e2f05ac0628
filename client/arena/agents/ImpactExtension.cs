/*
 * Finds the push of a hit from the damage that the struck agent carries. DeduceDamageVector takes
 * the first hit whose source can still be found and gives the direction on the ground, away from
 * that source. The attacker's lastAttackData then shapes it: DeduceDmgVectorForImpact only turns
 * it, while DeduceDmgVectorForRagdoll also scales, lifts and scatters it. PlayAttack has to have
 * stored that data on the attacker's view beforehand.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Where a hit pushes an agent, by who struck and how.</summary>
public static class ImpactExtension
{
    private const float NoLength = 0.00001f;
    /// <summary>
    /// For agents that stand. Those that fall get a random angle around it, from 35 to 55, for the
    /// same blows of a bat.
    /// </summary>
    private const float SwingAngle = 45;
    private const float RagdollPush = 3;
    private const float GrenadePush = 8;
    private const float GrenadeLift = 0.75f;

    /// <summary>An attack as it was shown.</summary>
    /// <param name="animationIndex">Which of the style's blows.</param>
    public readonly record struct AttackData(WeaponStyle weaponStyle, int animationIndex);

    /// <summary>For an agent that keeps standing.</summary>
    public static Vector3 GetImpactDamageVector(this ArenaAgentComponent target, ITarvexFieldEntity fieldEntity)
    {
        var (direction, source) = target.DeduceDamageVector(fieldEntity.damage);
        return target.FindAgent(source?.id) is { } attacker
            ? DeduceDmgVectorForImpact(attacker.view.lastAttackData, direction)
            : direction.ToV3();
    }

    /// <summary>For an agent that falls.</summary>
    public static Vector3 GetRagdollDamageVector(this ArenaAgentComponent target, ITarvexFieldEntity fieldEntity, IQzRandom random)
    {
        var (direction, source) = target.DeduceDamageVector(fieldEntity.damage);
        // Grenades have no attack data, so they are dealt with first. A direction of length 1
        // gives 8 along the ground and 0.75 * 8 = 6 upwards; a grenade right under the agent gives
        // the lift alone.
        if (source?.grenade is not null)
            return (direction.XYToXZ() with { Y = GrenadeLift }) * GrenadePush;

        return target.FindAgent(source?.id) is { } attacker
            ? DeduceDmgVectorForRagdoll(attacker.view.lastAttackData, random, direction)
            : direction.ToV3();
    }

    /// <summary>The first attacker that can be seen.</summary>
    public static ArenaAgentComponent? GetDamageSourceAgentComp(this ArenaAgentComponent target, IEnumerable<Damage>? damage)
    {
        // No damage counts as an empty list, and the result is null.
        foreach (var hit in damage ?? [])
        {
            if (target.FindAgent(hit.source) is { } attacker)
                return attacker;
        }

        return null;
    }

    /// <summary>
    /// Uses no chance, so the same blow from the same side gives the same vector. Styles and
    /// indexes not named here keep the direction as it is.
    /// </summary>
    internal static Vector3 DeduceDmgVectorForImpact(AttackData attack, Vector2 direction) => (attack switch
    {
        (WeaponStyle.Fists, 1) => direction.Rotate(-SwingAngle),
        (WeaponStyle.Bat, 1 or 2) => direction.Rotate(SwingAngle),
        _ => direction,
    }).XYToXZ();

    /// <summary>Swings sweep the fallen aside, shots throw them back, and the first blow of a bat drives them into the ground.</summary>
    internal static Vector3 DeduceDmgVectorForRagdoll(AttackData attack, IQzRandom random, Vector2 direction)
    {
        // With the length at 1, or 0 if there is no direction, the factors below alone decide the
        // strength.
        var way = Normalize(direction);
        // RagdollPush multiplies each case: a pistol gives 3 to 6, the side blows of a bat 6 to 9,
        // and the first blow of a bat 3 along the ground and 4.5 downwards.
        return RagdollPush * (attack switch
        {
            (WeaponStyle.Fists, 2) => way.XYToXZ() with { Y = 1 },
            (WeaponStyle.Fists, 1) => Turned(-55, -35),
            (WeaponStyle.Bat, 1 or 2) => Turned(35, 55) * random.Range(2, 3),
            (WeaponStyle.Bat, 0) => way.XYToXZ() with { Y = -1.5f },
            (WeaponStyle.GolfClub, _) => Turned(35, 55) * random.Range(1, 2) + new Vector3(0, random.Range(1, 2), 0),
            (WeaponStyle.Pistol, _) => Turned(-5, 5) * random.Range(1, 2),
            (WeaponStyle.Rifle, _) => Turned(-5, 5) * random.Range(1.5f, 2f),
            (WeaponStyle.Shotgun, _) => Turned(-5, 5) * random.Range(2, 4) + Vector3.UnitY,
            _ => way.XYToXZ(),
        });

        Vector3 Turned(int from, int to) => way.Rotate(random.Range(from, to)).XYToXZ();
    }

    /// <summary>
    /// The order of the damage matters: the first usable hit wins, and later ones are not added to
    /// it.
    /// </summary>
    private static (Vector2 direction, ITarvexFieldEntity? source) DeduceDamageVector(this ArenaAgentComponent target, IEnumerable<Damage>? damage)
    {
        var world = target.entity!.space.world;
        var place = target.view.transform.position.XZ();
        foreach (var hit in damage ?? [])
        {
            // The source may have left the field since it struck; then the next hit is tried.
            if (world.field[hit.source] is not { } source)
                continue;
            // A grenade is placed by its position in the field, an attacker by where its view
            // stands on the screen.
            if (source.grenade is not null)
                return (Normalize(place - source.GetPosition().ToV2()), source);
            if (target.FindAgent(source.id) is { } attacker)
                return (Normalize(place - attacker.view.transform.position.XZ()), source);
        }

        return (-target.view.transform.forward.XY(), null);
    }

    /// <summary>
    /// Takes null so that callers can pass source?.id. The target must belong to an arena entity.
    /// </summary>
    private static ArenaAgentComponent? FindAgent(this ArenaAgentComponent target, uint? fieldId) =>
        fieldId is { } id ? target.entity!.space.world.GetArenaEntity(id)?.agentComp : null;

    /// <summary>
    /// Points that almost coincide give zero, as dividing by their distance could yield NaN or huge
    /// values. (3, 4) becomes (0.6, 0.8).
    /// </summary>
    private static Vector2 Normalize(Vector2 way) => way.Length() is var length and > NoLength ? way / length : Vector2.Zero;
}
