using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A window of the clans. It asks the server for one thing at a time.</summary>
public abstract class ClanGuardedPopupPresenter(ITarvexCore core, TarvexAppFlow flow)
    : TarvexPopupPresenter(flow.soundManager, flow.rps)
{
    protected readonly ITarvexCore _core = core;
    protected readonly TarvexAppFlow _flow = flow;
    protected readonly QzAsyncGuard _guard = new();

    private static readonly uint RefreshTicks = TimeExtensions.InTicks(seconds: 5);
    private Tick _nextRefreshTick;

    /// <summary>Whether the window shows invitations or requests, which are then loaded anew every few seconds.</summary>
    protected virtual bool showsWaiting => false;

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(_guard.changedSignal, SetDirty);
        Bind(_flow.rareTick.tickSignal, RefreshWaiting);
    }

    /// <summary>Does what a button of the row is for, and says there if it was refused. Clicks are ignored until it has ended.</summary>
    protected async Task<bool> TryRun(ClanRowPresenter row, Func<Task<bool>> operation)
    {
        if (_guard.isProcessing)
            return false;

        PlayClickSound();
        var place = row.GetNotifyPos();
        if (await _guard.Run(operation))
            return true;

        _flow.notificationManager.Show(this, NotificationType.NotifyError, new NotifyInfo(Lang.Tr(Terms.NotifyClanErrorInternal), place));
        return false;
    }

    private void RefreshWaiting()
    {
        var now = _core.world.me.currentTick;
        if (!showsWaiting || now < _nextRefreshTick)
            return;

        _nextRefreshTick = now + RefreshTicks;
        _flow.clans.Actualize();
    }

    /// <summary>The server may want to bring the player into the clan with a new session.</summary>
    protected void ReloadIfAsked()
    {
        if (_core.world.me.reconnect is not null)
            _core.Reload();
    }
}
