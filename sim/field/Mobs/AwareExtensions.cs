/*
 * Tests whether a mob notices a target, and holds the two ways to write its agro: SetAgro for a
 * new target, UpdateAgro for renewing the current one.
 */
namespace Tarvex.Core;

public static partial class FieldExtensions
{
    /// <summary>Near by one notices everything, farther away only what is in front.</summary>
    public readonly record struct Aware(Fixed rMin, Fixed rMax, Fixed angle);

    public static readonly Aware DefaultAware = new(4, 5, 75);
    public static readonly Aware StealthAware = new(0, 5, 75);

    public static bool IsAware(this FieldEntity source, FieldEntity target, LocateResult located)
    {
        var aware = target.IsInStealth() && source.damagedComp is null ? StealthAware : DefaultAware;
        // At distance 4.5 and angle 80 a target goes unnoticed under DefaultAware, at 3.5 it is
        // noticed.
        return located.distance <= aware.rMax && (Fixed.Abs(located.angle) <= aware.angle || located.distance <= aware.rMin);
    }
}

public static partial class AgentExtensions
{
    public static FieldEntity SetAgro(this FieldEntity entity, FieldEntity target) => entity.SetAgro(target.id);

    /// <summary>
    /// The same target keeps its old changedTick, so repeated calls do not put off
    /// RemoveAgroSystem.
    /// </summary>
    public static FieldEntity SetAgro(this FieldEntity entity, uint targetId) =>
        entity.agroComp?.target == targetId ? entity : entity.SetAgro(targetId, entity.currentTick);

    public static FieldEntity UpdateAgro(this FieldEntity entity, uint targetId) =>
        entity.agroComp?.target == targetId ? entity.SetAgro(targetId, entity.currentTick) : entity;
}
