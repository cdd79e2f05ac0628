namespace Ostrel;

public interface ISystem;

public interface IStartupSystem : ISystem
{
    void Startup();
}

/// <summary>Runs once per frame or tick, with the system that holds it.</summary>
public interface IExecuteSystem : ISystem
{
    void Execute();
}

public interface ICleanupSystem : ISystem
{
    void Cleanup();
}

public interface IFullSystem : IStartupSystem, IExecuteSystem, ICleanupSystem;

public interface ICompoundSystem : IFullSystem
{
    void Add(ISystem system);
}

/// <summary>A place in a system tree whose system can be exchanged.</summary>
public interface ISystemContainer
{
    void SetSystem(ISystem? system);
}
