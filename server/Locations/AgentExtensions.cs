namespace Tarvex.Server;

public static class ServerAgentExtensions
{
    private static readonly Fixed PlayerThickness = Fixed.FromRaw(40);

    /// <summary>Puts the player into the field: at an entrance, or where the player stood before.</summary>
    public static FieldEntity CreateAgent(this FieldSpace space, ServerUser user, FixedPoint? at)
    {
        var agent = space.CreateEntity()
            .SetPlayer(user.id)
            .SetMob(TarvexRefsWorld.PlayerMobId)
            .SetActivity(ActivityType.Move, Tick.Zero, 0)
            .SetEnemy(Team.Player)
            .SetPresence(PlayerStatus.Joining)
            .SetThickness(PlayerThickness)
            .SetPlacementHistory()
            .SetVelocityHistory();

        if (user.clan is { } clan)
            agent.SetClan(clan);

        var entrance = space.FindArrival(agent) ?? FixedPlacement.zero;
        agent.SetPlacement(new FixedPlacement(at ?? entrance.pos, entrance.rot));
        if (at is not null)
            agent.SetNeedFixPlacement();
        if (space.location.GetKind().IsFarm())
            agent.SetTimedImmortal(space.currentTick + TarvexRefsWorld.EnterFarmImmortalDuration);

        user.entity.LinkAgent(agent);

        // A player who was hiding as a box when the connection broke comes back without the box.
        if (agent.IsInStealth())
            agent.statsComp!.Set(agent.statsComp.armor, agent.statsComp.speed, 0);
        return agent;
    }
}
