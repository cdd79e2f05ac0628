namespace Ostrel;

public interface ITicking
{
    /// <summary>The tick that is running for this object.</summary>
    Tick currentTick { get; }
}

public interface ITickChanging : ITicking
{
    /// <summary>The tick of the last recorded change.</summary>
    Tick changedTick { get; }
}

public interface IChangeable
{
    /// <summary>Records a change in the current tick.</summary>
    void MarkChanged();
}

public interface ITickChangeable : ITickChanging, IChangeable;

/// <summary>A component, or the container of one, that can take over its twin's value and be compared with it.</summary>
public interface ITickSyncable : ITickChangeable, IVeskSerializable
{
    /// <summary>Whether both are equal.</summary>
    bool Validate(ITickSyncable comp);

    void CopyFrom(ITickSyncable comp);
}
