namespace Tarvex.Core;

/// <summary>Applies the server's state of one tick to its mirror.</summary>
public sealed class ApplyServerChangesSystem(SystemSpace systemSpace, TarvexWorld world) : IStartupSystem, IExecuteSystem
{
    private readonly SessionComponent _session = systemSpace.session;
    private readonly SpanQueue _queue = systemSpace.live.queue;
    private readonly VeskReadStream _reader = new(VeskSpan.empty);

    public void Startup() => Apply(hasAcceptedTick: false);

    public void Execute()
    {
        if (_queue.isEmpty)
            throw new InvalidOperationException("Unexpected call to live queue. Queue is empty");

        Apply(hasAcceptedTick: true);
    }

    private void Apply(bool hasAcceptedTick)
    {
        using var body = _queue.Dequeue();
        try
        {
            _reader.Assign(body.span);
            if (hasAcceptedTick)
                _session.lastAcceptedInputTick = _reader.ReadTick();
            world.serverWorld.ReadFrom(_reader);
        }
        catch
        {
            // This tick's changes are lost, and with them the mirror. The next sync brings the full state.
            _session.Disconnect(SystemExtensions.ReadError);
            throw;
        }
    }
}
