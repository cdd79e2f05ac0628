namespace Tarvex.Core;

/// <summary>The game server's world, as the rules see it. No client has one.</summary>
public interface IServerRealm : IRealm
{
    TarvexEnviroment env { get; }
    TarvexScript script { get; }

    new IServerUser? GetUser(Guid guid);
}

/// <summary>A player on the game server.</summary>
public interface IServerUser : IUser, IQzLoggerContainer
{
    new IServerRealm realm { get; }
    LocationSpace locationSpace { get; }
    BuildingSpace buildingSpace { get; }
    PerkSpace perkSpace { get; }
    new TaskSpace taskSpace { get; }
    UserEventSpace eventSpace { get; }
    SignalSpace signalSpace { get; }
    new TrackSpace trackSpace { get; }
    InboxSpace inboxSpace { get; }
    OperationResultSpace operationResultSpace { get; }

    /// <summary>Whether the latest moves kept to the speed that the server allows.</summary>
    BoolRingBuffer moveValidationSerie { get; }

    /// <summary>How many ticks of walking this tick's move stands for: two when commands have come late.</summary>
    int walkedTicks { get; }
}

public interface IServerClan : IClan;
