namespace Tarvex.Server;

/// <summary>A point within a step of the story, reached when the condition holds.</summary>
/// <param name="provide">What the player needs for it. Whoever has lost that gets it again after a while.</param>
/// <param name="target">What the player is led to: a thing, a building or a spot.</param>
/// <param name="gone">What is behind the player then, also when the place begins anew: hampers are empty, and nobody gets up again.</param>
public sealed record StoryMark(
    uint task, byte step, byte to, Func<StoryScene, bool> isReached, Action<StoryScene>? then = null, Action<StoryScene>? provide = null,
    string? target = null, string[]? gone = null);

/// <summary>
/// The first hour, in order. The client's guides wait for these very numbers. Whatever a step needs must be there when it begins, because
/// its guide locks everything else.
/// </summary>
public static class Story
{
    /// <summary>Leads to the next step, or ends the task.</summary>
    public const byte Next = byte.MaxValue;

    /// <summary>As a target: the nearest mob that still stands.</summary>
    public const string Felted = "";

    public const uint FirstTask = 1;

    /// <summary>The step of the first task from which on the player may leave.</summary>
    public const byte FreeStep = 3;

    public const uint GuardTask = 3;

    /// <summary>The tasks that the client leads through, in order.</summary>
    public static readonly uint[] guidedTasks = [FirstTask, 2, GuardTask, 53, 4];

    public static readonly IReadOnlyList<StoryMark> marks =
    [
        new(1, 1, 1, it => it.isActive),
        new(1, 1, 10, it => it.IsEmptied("chest_1"), target: "chest_1", gone: ["chest_1"]),
        new(1, 1, 15, it => it.HasPutOn("task1_stage_1_shotgun_1", EquipmentSlot.Weapon)
            && it.HasPutOn("bat_0", EquipmentSlot.Quick, EquipmentSlot.Quick2) && it.HasPutOn("jacket_01", EquipmentSlot.Jacket)),
        new(1, 1, 20, it => it.AreFlat("enemy_1", "enemy_2"), target: Felted, gone: ["enemy_1", "enemy_2"]),
        new(1, 1, 25, _ => true),
        new(1, 1, 35, it => it.AreFlat("enemy_5"), target: "enemy_5", gone: ["enemy_5"]),
        new(1, 1, 37, _ => true),
        new(1, 1, 40, it => it.IsEmptied("chest_2"), target: "chest_2", gone: ["chest_2"]),
        new(1, 1, 45, it => it.HasPutOn("impact_grenade", EquipmentSlot.Grenade) && it.HasPutOn("task1_stage_1_rifle_1", EquipmentSlot.Weapon)
            || it.IsInArea("exit") && it.AreFlat("enemy_6", "enemy_7", "enemy_8"), target: "exit"),
        new(1, 1, 50, it => it.IsThrowing() || it.AreFlat("enemy_6", "enemy_7", "enemy_8"), target: Felted),
        new(1, 1, 55, it => it.AreFlat("enemy_6", "enemy_7", "enemy_8"), target: Felted, gone: ["enemy_6", "enemy_7", "enemy_8"]),
        new(1, 1, Next, it => it.IsInArea("exit"), it => it.LeadTo("task01_stage2"), target: "exit"),
        new(1, 2, 1, it => it.isActive && it.IsAtGoal(), it => it.Talk("stairs")),
        new(1, 2, Next, it => it.AreAllFlat(), target: Felted),
        new(1, 3, Next, it => it.isAway || it.IsAtGoal()),

        new(2, 1, 1, it => it.IsAt("home"), it => it.Talk("home")),
        new(2, 1, Next, it => it.homeTier > 1, provide: it => it.ProvideFor("bathroom")),
        new(2, 2, 1, _ => true),
        new(2, 2, 15, it => it.Owns("bag_1"), provide: it => it.ProvideFor("bag_1")),
        new(2, 2, Next, it => it.WearsBag() || !it.Owns("bag_1")),
        new(2, 3, 1, it => it.HasUsed("weapon_bench"), target: "weapon_bench"),
        new(2, 3, 10, _ => true),
        new(2, 3, 15, it => it.HasBuilt("home_metal_1"), provide: it => it.ProvideFor("home_metal_1")),
        new(2, 3, 20, it => it.IsMaking("home_metal_1") || it.Owns("iron_plate"), provide: it => it.Provide("scrap", 4), target: "home_metal_1"),
        new(2, 3, Next, it => it.Owns("iron_plate"), provide: it => it.Provide("scrap", it.IsMaking("home_metal_1") ? 0u : 4), target: "home_metal_1"),

        new(3, 1, 5, it => it.IsEmptied("corpse_chest"), target: "corpse_chest"),
        new(3, 1, 11, it => it.HasPutOn("bandages_clean", EquipmentSlot.Quick, EquipmentSlot.Quick2)),
        new(3, 1, 25, it => it.IsAt("task03_farm1") && it.AreFlat("guard"), target: "guard"),
        new(3, 1, Next, it => it.IsEmptied("guard_chest"), target: "guard_chest"),
        new(3, 2, 1, it => it.IsAt("city"), it => it.Talk("city")),
        new(3, 2, Next, it => it.HasDone<InputAtmExchangeComponent>(), provide: it => it.Provide("bollars", 10), target: "Atm"),
        new(3, 3, 1, it => !it.IsAt("city")),
        new(3, 3, Next, it => it.IsAt("home")),
        new(3, 4, 1, _ => true),
        new(3, 4, Next, it => it.HasBuilt("home_weapon_1"), provide: it => it.ProvideParts("weapon_bench"), target: "weapon_bench"),

        new(53, 1, 1, it => it.IsAt("home")),
        new(53, 1, 6, it => it.HasBuilt("home_chest_1"), provide: it => it.ProvideFor("home_chest_1")),
        new(53, 1, Next, it => it.IsFilled("home_chest_1") || it.carriesNothing, target: "home_chest_1"),

        new(4, 1, Next, it => it.IsAtGoal(), it => it.Talk("caravan")),
        new(4, 2, 1, it => it.HasDone<InputTakeAllComponent>() && it.IsEmptied("caravan_chest") || !it.IsAt("task04_caravan"),
            target: "caravan_chest"),
        new(4, 2, 2, _ => true),
        new(4, 2, Next, it => it.IsAt("home")),

        new(5, 1, Next, it => it.hasClan),
    ];
}
