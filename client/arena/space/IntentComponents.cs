using System.Numerics;
using Tarvex.Core;

namespace Game;

public enum ActionIntentType
{
    Attack = 0,
    Reload = 1,
    Interact = 2,
    Poo = 3,
    Charm = 4,
}

public enum GrenadeIntentType
{
    Drop = 0,
    Aim = 1,
    Throw = 2,
}

[SpaceComponent(1)]
public sealed partial class IntentMoveComponent : VesselComponent<IntentEntity>
{
    /// <summary>In the directions of the field, not of the screen.</summary>
    public Vector2 dir;
}

[SpaceComponent(2)]
public sealed partial class IntentActionComponent : VesselComponent<IntentEntity>
{
    public ActionIntentType type;

    /// <summary>An entity of the field, or 0.</summary>
    public uint target;
}

[SpaceComponent(3)]
public sealed partial class IntentEnterBattleModeComponent : VesselComponent<IntentEntity>;

/// <summary>Leaves battle mode as soon as its time is over.</summary>
[SpaceComponent(4)]
public sealed partial class IntentLeaveBattleModeComponent : VesselComponent<IntentEntity>;

/// <summary>Opens the screen of an entity of the field: what a chest holds, what a shop sells.</summary>
[SpaceComponent(5)]
public sealed partial class IntentPopupComponent : VesselComponent<IntentEntity>
{
    public uint target;
}

[SpaceComponent(7)]
public sealed partial class IntentGrenadeComponent : VesselComponent<IntentEntity>
{
    /// <summary>On the field.</summary>
    public Vector2 point;
    public GrenadeIntentType type;
}

/// <summary>Into the hiding place or out of it.</summary>
[SpaceComponent(8)]
public sealed partial class IntentStealthComponent : VesselComponent<IntentEntity>;

[SpaceComponent(9)]
public sealed partial class IntentEmoteComponent : VesselComponent<IntentEntity>
{
    public ActivityType type;
}

[SpaceComponent(10)]
public sealed partial class IntentConsumeComponent : VesselComponent<IntentEntity>
{
    public ITarvexInventorySlot slot = null!;

    /// <summary>What lay there when the player chose it.</summary>
    public uint itemId;
}

[SpaceComponent(11)]
public sealed partial class IntentOpenMatchRewardPopupComponent : VesselComponent<IntentEntity>
{
    public MatchResult result = null!;
}

/// <summary>How the player did in a match that is over.</summary>
/// <param name="account">Whose result it is. It is shown to nobody else.</param>
/// <param name="score">Points for the leaderboard.</param>
/// <param name="inbox">Where the rewards lie.</param>
public sealed record MatchResult(
    Guid account, uint infoId, uint points, uint place, uint playersKills, uint mobKills, uint deaths, uint score, IReadOnlyList<uint> inbox);
