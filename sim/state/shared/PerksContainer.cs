/*
 * Holds perks as id and level in slots that are compared, copied and streamed through
 * ArrayContainer. PerkSlot.Set stamps the slot with the current tick and passes the mark up to its
 * container, whose clock the slot shares. PerksComponent gives access to the container's slots,
 * also through ITarvexPerks for readers that need not know the concrete slot type.
 */
namespace Tarvex.Core;

public interface IPerkSlot
{
    uint index { get; }

    /// <summary>0 in an empty slot.</summary>
    uint id { get; }
    uint level { get; }
}

public interface ITarvexPerks
{
    IReadOnlyList<IPerkSlot> slots { get; }
}

/// <summary>A place for one equipped perk.</summary>
public sealed class PerkSlot(PerksContainer container, uint index) : IVeskSerializable, IPerkSlot, ITickChanging
{
    public uint id { get; private set; }
    public uint level { get; private set; }
    public uint index { get; } = index;
    public PerksContainer container { get; } = container;
    public Tick changedTick { get; private set; } = container.currentTick;
    public Tick currentTick => container.currentTick;

    public void Set(uint newId, uint newLevel)
    {
        (id, level) = (newId, newLevel);
        MarkChanged();
    }

    public void MarkChanged()
    {
        // The container hears only of the first change in a tick: two calls of Set in tick 40 mark
        // it at most once.
        if (changedTick == currentTick)
            return;

        changedTick = currentTick;
        container.MarkChanged();
    }

    public void WriteTo(IVeskStructuredWriteStream stream)
    {
        stream.BeginDict();
        stream.WriteField("id", id);
        stream.WriteField("level", level);
        stream.End();
    }

    public void WriteTo(VeskWriteStream stream)
    {
        stream.WriteLEB(id);
        stream.WriteLEB(level);
    }

    /// <summary>
    /// Reads in the order of WriteTo and leaves changedTick as it is; ArrayContainer has marked the
    /// container before.
    /// </summary>
    public void ReadFrom(VeskReadStream stream) => (id, level) = (stream.ReadLEB(), stream.ReadLEB());
}

public sealed class PerksContainer : ArrayContainer<PerkSlot>
{
    protected override PerkSlot CreateEntry(uint index) => new(this, index);
    protected override bool AreEqual(PerkSlot slot, PerkSlot other) => slot.id == other.id && slot.level == other.level;
    /// <summary>
    /// Goes through Set, so the slot is marked even if the values are equal.
    /// </summary>
    protected override void Copy(PerkSlot from, PerkSlot to) => to.Set(from.id, from.level);
}

public abstract class PerksComponent<TEntity> : SharedComponent<TEntity, PerksContainer>, ITarvexPerks
    where TEntity : class, ITickChangeableEntity
{
    public IReadOnlyList<PerkSlot> slots => container.slots;
    IReadOnlyList<IPerkSlot> ITarvexPerks.slots => slots;
}
