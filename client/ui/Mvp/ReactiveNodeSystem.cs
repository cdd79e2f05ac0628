using Ostrel;

namespace TarvexLib;

public interface IReactiveNode
{
    void SetDirty();

    /// <summary>Called by the queue only.</summary>
    void Update();
}

public interface IReactiveNodeSystem
{
    void Schedule(IReactiveNode node);
}

/// <summary>Redraws whatever changed in a frame, also what becomes dirty on the way. Runs once per frame, after everything else.</summary>
public sealed class ReactiveNodeSystem(IQzLogger logger) : IExecuteSystem, IReactiveNodeSystem
{
    private readonly Queue<IReactiveNode> _nodes = new(100);

    public void Schedule(IReactiveNode node) => _nodes.Enqueue(node);

    public void Execute()
    {
        while (_nodes.TryDequeue(out var node))
        {
            try
            {
                node.Update();
            }
            catch (Exception exception)
            {
                // One broken view leaves the others on the screen up to date.
                logger.LogException(exception);
            }
        }
    }
}
