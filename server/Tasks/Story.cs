namespace Tarvex.Server;

/// <summary>A place in a step of the story, reached when the condition holds.</summary>
public sealed record StoryMark(uint task, byte step, byte to, Func<StoryScene, bool> isReached, Action<StoryScene>? then = null);

/// <summary>
/// The first hour, in order. The client's guides wait for these very numbers; see the timeline in the catalogue. Whatever a step needs
/// must be there when it begins, because its guide locks everything else.
/// </summary>
public static class Story
{
    /// <summary>Leads to the next step, or ends the task.</summary>
    public const byte Next = byte.MaxValue;

    public const uint FirstTask = 1;

    /// <summary>The step of the first task from which on the player may leave.</summary>
    public const byte FreeStep = 3;

    public const uint GuardTask = 3;

    private static readonly (string, int)[] WeaponBenchParts = [("iron_plate", 4), ("plank", 4), ("spring", 2), ("glue", 4)];

    public static readonly IReadOnlyList<StoryMark> marks =
    [
        new(1, 1, 1, it => it.isActive),
        new(1, 1, 10, it => it.IsEmptied("chest_1")),
        new(1, 1, 15, it => it.Wears("task1_stage_1_shotgun_1", 0) && it.Wears("bat_0", 1, 2) && it.Wears("jacket_01", 4)),
        new(1, 1, 20, it => it.AreFlat("enemy_1", "enemy_2")),
        new(1, 1, 25, _ => true),
        new(1, 1, 35, it => it.AreFlat("enemy_5")),
        new(1, 1, 37, _ => true),
        new(1, 1, 40, it => it.IsEmptied("chest_2")),
        new(1, 1, 45, it => it.Wears("impact_grenade", 3) && it.Wears("task1_stage_1_rifle_1", 0)),
        new(1, 1, 50, it => it.IsThrowing() || it.AreFlat("enemy_6", "enemy_7", "enemy_8")),
        new(1, 1, Next, it => it.AreFlat("enemy_6", "enemy_7", "enemy_8") && it.IsInArea("exit"), it => it.LeadTo("task01_stage2")),
        new(1, 2, 1, it => it.isActive && it.IsAtGoal(), it => it.Talk("stairs")),
        new(1, 2, Next, it => it.AreAllFlat()),
        new(1, 3, Next, it => it.isAway),

        new(2, 1, 1, it => it.IsAt("home"), it =>
        {
            it.Talk("home");
            it.ProvideMoney(100);
        }),
        new(2, 1, Next, it => it.homeTier > 1),
        new(2, 2, 1, _ => true, it => it.Provide(("tuft", 8), ("rags", 4))),
        new(2, 2, 15, it => it.Owns("bag_1")),
        new(2, 2, Next, it => it.WearsBag(), it => it.PointAt(it.Find("weapon_bench"))),
        new(2, 3, 1, it => it.HasUsed("weapon_bench")),
        new(2, 3, 10, it => it.hasMoved, it =>
        {
            it.PointAt(null);
            it.Provide(("scrap", 10), ("wood", 4));
        }),
        new(2, 3, 15, it => it.HasBuilt("home_metal_1"), it =>
        {
            it.PointAt(it.FindBuilding("home_metal_1"));
            it.Provide(("scrap", 4));
        }),
        new(2, 3, 20, it => it.IsMaking("home_metal_1") || it.Owns("iron_plate")),
        new(2, 3, Next, it => it.Owns("iron_plate"), it => it.PointAt(null)),

        new(3, 1, 5, it => it.IsEmptied("corpse_chest")),
        new(3, 1, 11, it => it.Wears("bandages_clean", 1, 2) || !it.Owns("bandages_clean")),
        new(3, 1, 25, it => it.IsAt("task03_farm1") && it.AreFlat("guard")),
        new(3, 1, Next, it => it.IsEmptied("guard_chest")),
        new(3, 2, 1, it => it.IsAt("city"), it =>
        {
            it.Talk("city");
            it.Provide(("bollars", 10));
        }),
        new(3, 2, Next, it => it.HasDone<InputAtmExchangeComponent>()),
        new(3, 3, 1, it => !it.IsAt("city")),
        new(3, 3, Next, it => it.IsAt("home")),
        new(3, 4, 1, _ => true, it => it.Provide(WeaponBenchParts)),
        new(3, 4, Next, it => it.HasBuilt("home_weapon_1")),

        new(4, 1, Next, it => it.IsAtGoal(), it => it.Talk("caravan")),
        new(4, 2, 1, it => it.HasDone<InputTakeAllComponent>() || it.isAway),
        new(4, 2, 2, _ => true),
        new(4, 2, Next, it => it.isAway),

        new(5, 1, Next, it => it.hasClan),

        new(53, 1, 1, it => it.IsAt("home"), it => it.Provide(("wood", 6), ("scrap", 2))),
        new(53, 1, 6, it => it.HasBuilt("home_chest_1"), it => it.PointAt(it.FindBuilding("home_chest_1"))),
        new(53, 1, Next, it => it.IsFilled("home_chest_1"), it => it.PointAt(null)),
    ];
}
