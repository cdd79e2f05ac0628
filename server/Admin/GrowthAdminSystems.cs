/*
 * Raises a player's experience, perk points and money, and sets A/B test groups, each on its own
 * command. Perk ids and test values come from the command, so they are checked before anything is
 * written.
 */
namespace Tarvex.Server;

public sealed class AdminAddXpSystem(ServerUser user) : ServerCommandSystem<InputAdminAddXpComponent>(user)
{
    protected override void Execute(InputAdminAddXpComponent command)
    {
        _user.entity.AddXp(command.amount);
        // Adding the experience is one step and reporting it another: this event carries the
        // amount that was just added.
        _user.eventSpace.CreateEntity().SetExpEarned(command.amount);
    }
}

/// <summary>Gives as many points as the next level takes.</summary>
public sealed class AdminAddPerkPointsSystem(ServerUser user) : ServerCommandSystem<InputAdminAddPerkPointsComponent>(user)
{
    protected override void Execute(InputAdminAddPerkPointsComponent command)
    {
        var (perks, id) = (_user.perkSpace, command.perkId);
        // The larger value wins, so the command never takes points away: with 50 needed, 30 points
        // become 50, but 70 stay 70. A perk at its highest level is left out before the next
        // level's points are asked for.
        if (_realm.refs.perkInfoSpace.GetEntity(id) is not null && !perks.IsAtMaxLevel(id))
            perks.EnsureEntity(id).SetPoints(Math.Max(perks.GetPoints(id), perks.GetPointsForNextLevel(id)));
    }
}

/// <summary>Adds the same amount of both kinds of money.</summary>
public sealed class AdminAddMoneySystem(ServerUser user) : ServerCommandSystem<InputAdminAddMoneyComponent>(user)
{
    protected override void Execute(InputAdminAddMoneyComponent command) => _user.entity.AddMoney(command.amount, command.amount);
}

/// <summary>Puts the player into a group of an A/B test.</summary>
public sealed class AdminSetAbSystem(ServerUser user) : ServerCommandSystem<InputAdminSetAbComponent>(user)
{
    protected override void Execute(InputAdminSetAbComponent command)
    {
        if (Enum.IsDefined(command.test) && Enum.IsDefined(command.group))
            _user.entity.SetAB(command.test, command.group);
    }
}
