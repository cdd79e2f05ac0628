using System.Numerics;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The one panel that explains things while they are held.</summary>
public sealed class TooltipPresenter(ITarvexCore core) : TarvexSinglePresenter<TooltipView>, ITooltip
{
    private const float CellSize = 80;

    public TooltipData data { get; private set; } = new("");

    /// <summary>What is explained, in the world of the UI.</summary>
    public Vector3 position { get; private set; }

    /// <summary>The distance that the tooltip keeps from there.</summary>
    public float offsetDist { get; private set; }

    public bool isVisible { get; private set; }

    /// <summary>Each buff with the time that is left.</summary>
    public IEnumerable<(string icon, string text)> buffs => data.buffs.Select(buff => (
        buff.iconName,
        $"{buff.descLabel}\n"
        + $"{Lang.Tr(Terms.TooltipDuration)} {TimeHelper.FormatTimeSpan(buff.expireTick - core.world.me.currentTick)}".Paint(Colors.Default.White).Bold()));

    public void ShowForStack(uint itemId, Vector3 position, float cellSize)
    {
        if (core.refs.itemInfo[itemId] is { } item)
            Show(item.Explain(core.refs), position, cellSize);
    }

    /// <summary>Nothing happens while nothing helps the player.</summary>
    /// <param name="agent">The player's own; none outside locations.</param>
    public void ShowForBuff(ITarvexUserEntity user, ITarvexFieldEntity? agent, Vector3 position)
    {
        if (user.ExplainBuffs(agent) is { } buffs)
            Show(buffs, position, CellSize);
    }

    public void Hide()
    {
        isVisible = false;
        EmitChanged();
    }

    private void Show(TooltipData data, Vector3 position, float cellSize)
    {
        (this.data, this.position, offsetDist, isVisible) = (data, position, cellSize / 2, true);
        EmitChanged();
    }
}
