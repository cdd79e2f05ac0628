namespace Ostrel;

/// <summary>Runs systems in the order of adding and cleans them up in reverse. Systems may be added at any time, also by each other.</summary>
public class CompoundSystem : ICompoundSystem
{
    private readonly List<IStartupSystem> _startupSystems = [];
    private readonly List<IExecuteSystem> _executeSystems = [];
    private readonly List<ICleanupSystem> _cleanupSystems = [];
    private bool _isRunning;

    public void Add(ISystem system)
    {
        if (system is IStartupSystem startup)
        {
            _startupSystems.Add(startup);
            if (_isRunning)
                startup.Startup();
        }

        if (system is IExecuteSystem execute)
            _executeSystems.Add(execute);
        if (system is ICleanupSystem cleanup)
            _cleanupSystems.Add(cleanup);
    }

    public virtual void Startup()
    {
        for (var i = 0; i < _startupSystems.Count; i++)
            _startupSystems[i].Startup();
        _isRunning = true;
    }

    public virtual void Execute()
    {
        for (var i = 0; i < _executeSystems.Count; i++)
            _executeSystems[i].Execute();
    }

    public virtual void Cleanup()
    {
        for (var i = _cleanupSystems.Count - 1; i >= 0; i--)
            _cleanupSystems[i].Cleanup();
        _isRunning = false;
    }
}
