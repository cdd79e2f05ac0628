using System.Numerics;
using Tarvex.Core;

namespace Game;

/// <summary>A cell of the item window: the slot that it shows, and whose it is.</summary>
public interface IInventorySlot : ITarvexInventorySlot
{
    ISlotsPanel panel { get; }

    /// <summary>Where messages about it appear.</summary>
    Vector3 worldPos { get; }
}
