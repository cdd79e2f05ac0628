using System.Numerics;

namespace TarvexLib;

/// <summary>The one panel that explains things while they are held.</summary>
public interface ITooltip
{
    bool isVisible { get; }

    /// <summary>Explains an item beside a cell of the UI. Nothing happens for an item that does not exist.</summary>
    void ShowForStack(uint itemId, Vector3 position, float cellSize);

    void Hide();
}
