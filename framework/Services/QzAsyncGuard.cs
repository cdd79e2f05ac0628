/*
 * Runs asynchronous jobs behind a flag that turns overlapping calls away instead of queueing them.
 * Listeners find isProcessing already changed when changedSignal fires.
 */
namespace Ostrel;

/// <summary>Lets one job run at a time, and tells when it begins and ends.</summary>
public sealed class QzAsyncGuard
{
    private readonly QzSignalEmitter _emitter = new(emitOnBind: false);

    public bool isProcessing { get; private set; }
    public IQzSignal changedSignal => _emitter;

    public Task Run(Func<Task> fun) => Run(async () =>
    {
        await fun();
        return true;
    });

    public async Task<TResult> Run<TResult>(Func<Task<TResult>> fun)
    {
        if (isProcessing)
            throw new InvalidOperationException("Guard is processing");

        isProcessing = true;
        try
        {
            // Inside the try, so that a listener that throws here still frees the guard.
            _emitter.Emit();
            return await fun();
        }
        finally
        {
            isProcessing = false;
            _emitter.Emit();
        }
    }
}
