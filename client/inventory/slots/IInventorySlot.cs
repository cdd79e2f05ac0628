using System.Numerics;
using Tarvex.Core;

namespace Game;

/// <summary>A cell of the item window: the slot that it shows, and whose it is.</summary>
public interface IInventorySlot : ITarvexInventorySlot
{
    ISlotsPanel panel { get; }

    /// <summary>As the rules know it. The cell itself shows what the player has just moved where it will be.</summary>
    ITarvexInventorySlot slot { get; }

    /// <summary>Where messages about it appear.</summary>
    Vector3 worldPos { get; }
}
