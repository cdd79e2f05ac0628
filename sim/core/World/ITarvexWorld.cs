/*
 * Gives screens getters for the player, the clan and the spaces around them, without setters. The
 * extension method finds the field the player is in from the other members.
 */
namespace Tarvex.Core;

/// <summary>The world as screens read it.</summary>
public interface ITarvexWorld
{
    /// <summary>The player, with what the client has predicted.</summary>
    ITarvexUserEntity me { get; }
    IClan clan { get; }
    ITarvexLocationSpace locations { get; }
    ITarvexBuildingSpace buildings { get; }
    ITarvexPerkSpace perks { get; }
    ITarvexLocationChat? locationChat { get; }
    ITarvexLocationMatch? locationMatch { get; }
    ITarvexInboxSpace inbox { get; }
    ITarvexShopSpace shops { get; }
    ITarvexBankSpace bank { get; }
    ITarvexTaskSpace tasks { get; }
    ITarvexUserEventSpace events { get; }
    ITarvexPinSpace userPins { get; }
    ITarvexDiaryRewardSpace diaryRewardSpace { get; }
}

public static class TarvexWorldExtensions
{
    /// <summary>
    /// Without a location it looks up id 0. A null at any step ends the chain, so callers must
    /// expect null.
    /// </summary>
    public static ITarvexFieldSpace? GetCurrentFieldSpace(this ITarvexWorld world) =>
        world.locations[world.me.location?.locId ?? 0]?.field?.space;
}
