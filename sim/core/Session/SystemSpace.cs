namespace Tarvex.Core;

/// <summary>The core's own run-time state: one entity with the session, the clocks and what has arrived.</summary>
public sealed class SystemSpace : Space<SystemSpace, SystemEntity>
{
    public SystemSpace(IQzLogger logger) : base(10, 1)
    {
        this.logger = logger;
        RegisterComponent<TimerComponent>(1, "timer");
        RegisterComponent<SessionComponent>(2, "session");
        RegisterComponent<AccountComponent>(3, "account");
        RegisterComponent<LiveComponent>(4, "live");
        RegisterComponent<TickerComponent>(5, "ticker");

        var entity = EnsureEntity(1);
        timer = entity.EnsureComponent<TimerComponent>();
        session = entity.EnsureComponent<SessionComponent>();
        account = entity.EnsureComponent<AccountComponent>();
        live = entity.EnsureComponent<LiveComponent>();
        ticker = entity.EnsureComponent<TickerComponent>();
    }

    public IQzLogger logger { get; }
    public TimerComponent timer { get; }
    public SessionComponent session { get; }
    public AccountComponent account { get; }
    public LiveComponent live { get; }
    public TickerComponent ticker { get; }

    protected override SystemEntity NewEntity() => new(this);
}

public sealed class SystemEntity(SystemSpace space) : Space<SystemSpace, SystemEntity>.Entity(space);

public sealed class TimerComponent : EntityComponent<SystemEntity>
{
    public long realTimeMs;
}

public sealed class SessionComponent : EntityComponent<SystemEntity>
{
    /// <summary>The local tick at which the latest attempt to connect began.</summary>
    public Tick time;
    public SessionStatus status;

    /// <summary>The session was dropped for a reload: the next login says so.</summary>
    public bool needReload;

    public Tick firstRecvdTick;
    public Tick availableServerTick;
    public ushort suggestedTickAhead = 2;

    /// <summary>The newest client tick whose input the server has worked into its state.</summary>
    public Tick lastAcceptedInputTick;
    public Tick lastIssuedInputTick;

    /// <summary>Attempts since the session was last up or online.</summary>
    public int attemptCounter;

    /// <summary>How many sessions in a row have ended because the server's state could not be read.</summary>
    public int readErrorCounter;
    public int connectCounter;
    public IVeskNetChannel? channel;
    public bool isTcpAllowed;
}

public sealed class AccountComponent : EntityComponent<SystemEntity>
{
    public TarvexCredentials credentials;
}

public sealed class LiveComponent : EntityComponent<SystemEntity>
{
    public readonly SpanQueue queue = new();
}

public sealed class TickerComponent : EntityComponent<SystemEntity>, ITarvexTime
{
    /// <summary>When the current realm tick began; 0 while the clock stands.</summary>
    public long tickTimeMs;
    public Tick clientTick;
    public Tick serverTick;
    public float clientRestFrac;
    public ushort tickAhead;

    /// <summary>How many ticks the server's state is shown behind the realm tick. Follows the quality of the connection.</summary>
    public short tickDiff;
    public readonly BoolRingBuffer goodDelaySerie = new(8);
    public readonly BoolRingBuffer failDelaySerie = new(8);
    public Tick extrapTick;
    public Tick realmTick;
    public string debug = "";

    Tick ITarvexTime.serverTick => serverTick;
    Tick ITarvexTime.extrapTick => extrapTick;
    float ITarvexTime.clientRestFrac => clientRestFrac;
}
