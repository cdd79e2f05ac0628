/*
 * Holds a list of slots that can be resized, compared, copied and streamed as a whole, while
 * subclasses say how one slot is made, compared and copied. CopyFrom and ReadFrom first call
 * SetSize, so that the slots then pair up by index. Slots are updated in place and stay the same
 * objects until a smaller size cuts them off at the end.
 */
namespace Tarvex.Core;

/// <summary>A numbered row of slots that several components can hold together.</summary>
public abstract class ArrayContainer<TSlot> : SharedComponentContainer, ITickSyncable where TSlot : IVeskSerializable
{
    private readonly List<TSlot> _slots = [];

    public IReadOnlyList<TSlot> slots => _slots;

    public void SetSize(uint size)
    {
        while (_slots.Count < size)
            _slots.Add(CreateEntry((uint)_slots.Count));
        if (_slots.Count > size)
            _slots.RemoveRange((int)size, _slots.Count - (int)size);

        MarkChanged();
    }

    public bool Validate(ITickSyncable comp)
    {
        var other = ((ArrayContainer<TSlot>)comp)._slots;
        if (_slots.Count != other.Count)
            return false;

        for (var i = 0; i < _slots.Count; i++)
        {
            if (!AreEqual(_slots[i], other[i]))
                return false;
        }

        return true;
    }

    public void CopyFrom(ITickSyncable comp)
    {
        var other = (ArrayContainer<TSlot>)comp;
        SetSize((uint)other._slots.Count);
        for (var i = 0; i < _slots.Count; i++)
            Copy(other._slots[i], _slots[i]);

        // Has to come last, since SetSize and Copy mark changes on the way.
        changedTick = other.changedTick;
    }

    public void WriteTo(IVeskStructuredWriteStream stream) => stream.WriteSlots(_slots);

    public void WriteTo(VeskWriteStream stream)
    {
        stream.WriteLEB((uint)_slots.Count);
        foreach (var slot in _slots)
            slot.WriteTo(stream);
    }

    public void ReadFrom(VeskReadStream stream)
    {
        // Marks the container changed even at the same size, which matters because a slot may read
        // without marking itself, as PerkSlot does.
        SetSize((uint)stream.ReadCount());
        foreach (var slot in _slots)
            slot.ReadFrom(stream);
    }

    protected abstract TSlot CreateEntry(uint index);
    protected abstract bool AreEqual(TSlot slot, TSlot other);

    /// <summary>Copies the value and marks the slot changed.</summary>
    protected abstract void Copy(TSlot from, TSlot to);
}
