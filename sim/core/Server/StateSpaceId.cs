/*
 * Fixes the numbers by which ServerWorld.GetSpace picks a space, so a changed or reused number
 * would lead data already saved to the wrong space or to an exception.
 */
namespace Tarvex.Core;

/// <summary>Under which number each space of the player's world is sent and saved.</summary>
public static class StateSpaceId
{
    public const int User = 1;
    public const int Location = 4;
    public const int Pin = 5;
    public const int OperationResult = 7;
    public const int ClanMember = 8;
    public const int Clan = 9;
    public const int Building = 10;
    public const int Perk = 11;
    public const int Inbox = 14;
    public const int Random = 15;
    public const int Track = 16;
    public const int Shop = 17;
    public const int Task = 18;
    public const int Bank = 19;
    public const int Event = 20;
    /// <summary>
    /// 21 leads to clanBuildingSpace, 10 to buildingSpace, though both are a BuildingSpace.
    /// </summary>
    public const int ClanBuilding = 21;
    public const int DiaryReward = 25;
}
