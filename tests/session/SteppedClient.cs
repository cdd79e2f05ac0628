using System.Net;

namespace Tarvex.Testing;

/// <summary>One client without a window. It logs in again whenever its session is down, as the game does.</summary>
public sealed class SteppedClient
{
    private readonly SteppedGame _game;
    private readonly RememberingNet _net;
    private readonly List<FixedPoint> _path = [];
    private (Fixed dx, Fixed dy)? _direction;

    public SteppedClient(SteppedGame game, Account account, TarvexRefsWorld refs)
    {
        (_game, this.account) = (game, account);
        _net = new RememberingNet(new VeskNetClient(game.timer, log, game.net, isBlocking: true));
        core = new TarvexCore(refs, game.timer, log, _net, TarvexEnviroment.Production);
        core.beforeSystemContainer.SetSystem(new WalkSystem(this));
    }

    public Account account { get; }
    public TarvexCore core { get; }
    public TestLogger log { get; } = new();

    /// <summary>The player's agent as this client sees it.</summary>
    public ITarvexFieldEntity? agent => core.world.GetCurrentFieldSpace()?[core.world.me.location?.agentId ?? 0];

    /// <summary>The same agent on the server.</summary>
    public FieldEntity? serverAgent => serverUser is { } user ? _game.server.realm.GetCurrentFieldSpace(user.entity).agent : null;

    public FixedPoint position => GetPosition(agent);
    public FixedPoint serverPosition => GetPosition(serverAgent);
    public ServerUser? serverUser => _game.server.realm.FindUser(account.id);

    /// <summary>From now on, until <see cref="Stop"/>.</summary>
    public void Walk(Fixed dx, Fixed dy) => _direction = (dx, dy);

    /// <summary>The next step of the way there, around what stands in it.</summary>
    public void WalkTowards(FixedPoint destination)
    {
        core.world.GetCurrentFieldSpace()!.navGrid.Navigate(position, destination, NavGridLayer.Walk, _path, steps: 1000);
        if (_path.Count < 2)
            return;

        var way = (_path[1] - _path[0]).normalized;
        Walk(way.x, way.y);
    }

    public void Stop() => _direction = null;

    /// <summary>To the edge that is nearest to the entrances, and out of the place.</summary>
    /// <param name="isWest">The western edge, not the southern one.</param>
    public void WalkOut(SteppedGame game, bool isWest = false)
    {
        Walk(isWest ? -1 : 0, isWest ? 0 : -1);
        game.Run(ms: 5000);
        Stop();
        game.RunUntil(() => core.world.me.location is null);
    }

    /// <inheritdoc cref="ServerUserExtensions.SkipStory"/>
    public void SkipStory() => serverUser!.SkipStory();

    /// <summary>Takes the player home the short way: by dying.</summary>
    public void GoHome(SteppedGame game)
    {
        serverUser!.entity.SetHealth(0, 100);
        game.RunUntil(() => core.world.me.dead is not null);
        core.ops.Reborn();
        game.RunUntil(() => core.world.me.IsAtHome() && agent is not null);
    }

    public void Update()
    {
        if (core.sessionStatus == SessionStatus.Down)
            core.Run(new TarvexCredentials(account.id, account.secret, _game.endPoint), isTcpAllowed: true);
        core.Update();
    }

    /// <summary>Sends what no client of ours would.</summary>
    public void SendRaw(byte[] message) => _net.channel?.TrySend(message);

    private static FixedPoint GetPosition(ITarvexFieldEntity? entity) =>
        entity?.placement is { } placement ? new FixedPoint(placement.x, placement.y) : FixedPoint.zero;

    private sealed class RememberingNet(IVeskNetClient net) : IVeskNetClient
    {
        public IVeskNetChannel? channel { get; private set; }
        public ISystem recvSystem => net.recvSystem;
        public ISystem sendSystem => net.sendSystem;

        public IVeskNetChannel Connect(Guid user, VeskSpan secret, EndPoint endPoint, VeskNetPolicy policy) =>
            channel = net.Connect(user, secret, endPoint, policy);

        public void Start(int port) => net.Start(port);
    }

    private sealed class WalkSystem(SteppedClient client) : IExecuteSystem
    {
        public void Execute()
        {
            if (client._direction is { } direction)
                client.core.ops.Move(direction.dx, direction.dy, 0);
        }
    }
}

public static class ServerUserExtensions
{
    /// <summary>As if the first hour was over: the player may go anywhere, and nothing is asked or told on the map.</summary>
    public static void SkipStory(this ServerUser user)
    {
        foreach (var task in user.realm.refs.taskInfoSpace.entities.Where(task => task is { dailyEasyComp: null, dailyHardComp: null }))
            user.taskSpace.EnsureEntity(task.id).SetCompleted().RemoveActiveComp().RemoveStepComp().RemoveTrackedComp();
        user.entity.RemoveLeaveBlockComp().SetRatePopup(RatePopupStatus.Shown, RatePopupReason.WeaponBench3)
            .SetDiary(user.entity.currentTick, exp: 0, awardedLevel: 0, isPaid: false, isWelcomePopupShown: true, isActive: true);
    }
}
