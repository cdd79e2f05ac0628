using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Counts down at the edge of a location: players who stay there leave it.</summary>
public sealed class ArenaLeaveBadgePresenter(ArenaWorld arenaWorld, ITarvexWorld world, ITarvexTime time) : TarvexSinglePresenter, IExecuteSystem
{
    public bool isVisible { get; private set; }
    public string descLabel { get; private set; } = "";
    public string timerLabel { get; private set; } = "";

    /// <summary>From 0 to 1.</summary>
    public float barNormalizedAmount { get; private set; }

    public void Execute()
    {
        var border = arenaWorld.myAgent.border;
        if (border is null && !isVisible)
            return;

        isVisible = border is not null;
        if (border is not null)
            Count(border);
        EmitChanged();
    }

    private void Count(ITarvexFieldBorder border)
    {
        var timeout = arenaWorld.field.location.GetPinInfo()?.leaveTimeout?.ticks ?? 0;
        var elapsed = time.serverTick - border.tsEnter;
        barNormalizedAmount = timeout == 0 ? 1 : Math.Clamp((float)elapsed / timeout, 0, 1);
        if (world.me.leaveBlock is not null)
        {
            descLabel = Lang.Tr(Terms.NotifyCantCraftByLock);
            return;
        }

        descLabel = Lang.Tr(Terms.UiLeaveByBorder);
        // Stays at 0 for players who could not leave in time: they go at the next chance.
        timerLabel = Math.Max(0, (int)(timeout - elapsed + 1) / TimeExtensions.TicksPerSecond).ToPooledString();
    }
}
