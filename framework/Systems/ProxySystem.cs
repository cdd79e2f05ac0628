namespace Ostrel;

/// <summary>A place in a system tree whose system can be exchanged, also while the tree runs.</summary>
public abstract class BaseProxySystem : IFullSystem, ISystemContainer
{
    protected ISystem? _system;
    private bool _isRunning;

    public void Startup()
    {
        _isRunning = true;
        CallStartup();
    }

    public void Execute() => CallExecute();

    public void Cleanup()
    {
        CallCleanup();
        _isRunning = false;
    }

    public void SetSystem(ISystem? system)
    {
        if (_isRunning)
            CallCleanup();
        _system = system;
        if (_isRunning)
            CallStartup();
    }

    protected abstract void CallStartup();
    protected abstract void CallExecute();
    protected abstract void CallCleanup();
}

public sealed class ProxySystem : BaseProxySystem
{
    protected override void CallStartup() => (_system as IStartupSystem)?.Startup();
    protected override void CallExecute() => (_system as IExecuteSystem)?.Execute();
    protected override void CallCleanup() => (_system as ICleanupSystem)?.Cleanup();
}

/// <summary>Keeps an error in the system that was plugged in from ending the frame: it is logged and the frame goes on.</summary>
public sealed class SafeProxySystem(IQzLogger logger) : BaseProxySystem
{
    protected override void CallStartup()
    {
        try
        {
            (_system as IStartupSystem)?.Startup();
        }
        catch (Exception e)
        {
            logger.LogException(e);
        }
    }

    protected override void CallExecute()
    {
        try
        {
            (_system as IExecuteSystem)?.Execute();
        }
        catch (Exception e)
        {
            logger.LogException(e);
        }
    }

    protected override void CallCleanup()
    {
        try
        {
            (_system as ICleanupSystem)?.Cleanup();
        }
        catch (Exception e)
        {
            logger.LogException(e);
        }
    }
}
