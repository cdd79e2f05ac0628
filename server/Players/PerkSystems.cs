/*
 * Keeps the levels, points and slots of perks in step. The perk space holds a perk's level, and a
 * slot of worn perks holds its own copy beside the id, so whatever changes one must write the
 * other. The three tasks ask a shared rule first and return false with nothing changed, while the
 * points are filled up when a save is loaded.
 */
namespace Tarvex.Server;

public static class PerkPointsExtensions
{
    /// <summary>
    /// Raises points to what the level takes. Levels that are given as presents come without them, and so did others in earlier versions.
    /// </summary>
    public static void FillPerkLevels(this ServerUser user)
    {
        foreach (var perk in user.perkSpace)
        {
            // If the current level starts at 100 points, 40 become 100 and 130 stay. Points are
            // only raised, so running this at each load does no harm to progress.
            var start = user.perkSpace.GetPointsForCurrLevel(perk.id);
            if (perk.GetPoints() < start)
                perk.SetPoints(start);
        }
    }
}

public sealed class PerkLevelUpSystem(ServerUser user) : UserTaskSystem<InputPerkLevelUpComponent>(user)
{
    protected override bool Execute(InputPerkLevelUpComponent command)
    {
        if (!_user.perkSpace.CanLevelUp(command.perkId))
            return false;

        var level = _user.perkSpace.GetLevel(command.perkId) + 1;
        _user.perkSpace.EnsureEntity(command.perkId).SetLevel(level);
        // A worn perk must get the new level here as well, or its slot would keep the old one.
        if (_user.entity.perksComp?.slots.FirstOrDefault(slot => slot.id == command.perkId) is { } slot)
            slot.Set(command.perkId, level);
        return true;
    }
}

public sealed class PerkEquipSystem(ServerUser user) : UserTaskSystem<InputPerkEquipComponent>(user)
{
    protected override bool Execute(InputPerkEquipComponent command)
    {
        if (_user.entity.CanEquipPerk(_user.perkSpace, command.perkId, command.slotIndex) != CanEquipResult.Ok)
            return false;

        // The index is only usable because CanEquipPerk has accepted it.
        _user.entity.perksComp!.slots[(int)command.slotIndex].Set(command.perkId, _user.perkSpace.GetLevel(command.perkId));
        return true;
    }
}

public sealed class PerkUnequipSystem(ServerUser user) : UserTaskSystem<InputPerkUnequipComponent>(user)
{
    protected override bool Execute(InputPerkUnequipComponent command)
    {
        if (_user.entity.CanUnequipPerk(command.slotIndex) != CanUnequipResult.Ok)
            return false;

        // Id 0 with level 0 leaves the slot without a perk.
        _user.entity.perksComp!.slots[(int)command.slotIndex].Set(0, 0);
        return true;
    }
}
