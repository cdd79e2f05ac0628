using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public interface IClanManager
{
    /// <summary>The lists are new. Also calls back when bound.</summary>
    IQzSignal changedSignal { get; }

    /// <summary>The player has no clan, so invitations matter.</summary>
    bool isInvitesCounterVisible { get; }

    /// <summary>The player decides who joins, so requests matter.</summary>
    bool isRequestsCounterVisible { get; }

    IReadOnlyList<IClanInvite> invites { get; }
    IReadOnlyList<IClanRequest> requests { get; }
    void Actualize();
    Task ActualizeAsync();
}

/// <summary>Keeps the lists of those who want to come together. The server only gives them when it is asked.</summary>
public sealed class ClanManager(ITarvexCore core) : IClanManager, IExecuteSystem
{
    private const int TimeoutSeconds = 5;
    private static readonly uint RefreshTicks = TimeExtensions.InTicks(minutes: 5);

    private readonly QzSignalEmitter _changedSignal = new(emitOnBind: true);
    private bool _isActualizing;
    private Tick _nextTick;
    private (uint place, Guid? clan) _known;

    public IQzSignal changedSignal => _changedSignal;
    public bool isInvitesCounterVisible { get; private set; }
    public bool isRequestsCounterVisible { get; private set; }
    public IReadOnlyList<IClanInvite> invites { get; private set; } = [];
    public IReadOnlyList<IClanRequest> requests { get; private set; } = [];

    private ITarvexUserEntity me => core.world.me;

    /// <summary>Asks anew in another place, with another clan, and now and then.</summary>
    public void Execute()
    {
        var now = (core.GetCurrentLocationHash(), me.clan?.clanId);
        if (_isActualizing || now == _known && me.currentTick < _nextTick)
            return;

        _known = now;
        Actualize();
    }

    public void Actualize() => ActualizeAsync().Forget();

    public async Task ActualizeAsync()
    {
        if (_isActualizing)
            return;

        _isActualizing = true;
        try
        {
            await Ask().WithTimeout(TimeoutSeconds);
        }
        finally
        {
            _isActualizing = false;
            _nextTick = me.currentTick + RefreshTicks;
            _changedSignal.Emit();
        }
    }

    /// <summary>For the gallery, where nobody answers.</summary>
    internal void Show(IReadOnlyList<IClanInvite> invites, IReadOnlyList<IClanRequest> requests)
    {
        (this.invites, this.requests) = (invites, requests);
        _changedSignal.Emit();
    }

    private async Task Ask()
    {
        isInvitesCounterVisible = me.clan is null;
        isRequestsCounterVisible = me.IsClanAdmin(core.world.clan);
        if (isInvitesCounterVisible)
            invites = await core.ops.GetClanInvites();
        if (isRequestsCounterVisible)
            requests = await core.ops.GetClanRequests();
    }
}
