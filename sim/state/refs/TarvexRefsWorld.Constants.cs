namespace Tarvex.Core;

public sealed partial class TarvexRefsWorld
{
    /// <summary>How far in front of the other end a traveller comes out.</summary>
    public static readonly Fixed TeleportOffset = Fixed.Zero;

    /// <summary>Farther than this, the client first walks up to the target.</summary>
    public static readonly Fixed InteractionDistanceClient = Fixed.FromRaw(1);

    public static readonly Fixed InteractionDistanceServer = InteractionDistanceClient + 10;

    /// <summary>The radius of things that have none, when it comes to reaching them.</summary>
    public static readonly Fixed DefaultThickness = 1;

    /// <summary>Nobody can hide with an enemy so near.</summary>
    public static readonly Fixed StealthDistance = 7;

    public static readonly Fixed DefaultPierce = Fixed.FromRaw(125);
    public const double AutoOpenBoxChance = 0.3;

    /// <summary>How many ticks a chest belongs to whoever opened it.</summary>
    public const uint LootBlockDuration = 20;

    public const uint PotionImmortalDuration = 50;
    public const uint EnterFarmImmortalDuration = 30;
    public const uint DamageSprintDuration = 50;
    public const uint DamageSprintCooldown = 300;
    public static readonly Fixed ItemEffectSlowdownEnemiesFactor = Fixed.FromRaw(10);

    /// <summary>In percent.</summary>
    public const uint ItemEffectFoodEffectBonus = 30;

    /// <summary>A share of the experience between two levels.</summary>
    public const uint DeathXpLossPercent = 30;

    public const double ItemEffectLootBonusChance = 0.25;

    /// <summary>Idents of pins: inside, players keep their names.</summary>
    public static readonly IReadOnlySet<string> NotRenameableLocations =
        new HashSet<string> { "arena", "arena_tier_1", "arena_tier_2", "arena_tier_3" };

    /// <summary>Prefabs of the locations in which the game explains itself.</summary>
    public static readonly IReadOnlySet<string> TutorLocations = new HashSet<string> { "Loc_Task_1_Stage1", "Loc_Task_3" };
}
