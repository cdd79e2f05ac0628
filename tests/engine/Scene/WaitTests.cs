/*
 * Checks how awaiting code is resumed: inside the completing call, by a later Loop.Step, after a
 * delay in game time, or once per frame. MainThread.Enter prepares the test thread first, and its
 * synchronization context is removed afterwards.
 */
using Vessel.Scene;

namespace Vessel.Tests.Scene;

public sealed class WaitTests : SceneTests
{
    [SetUp]
    public void EnterMainThread() => MainThread.Enter();

    [TearDown]
    public void LeaveMainThread() => SynchronizationContext.SetSynchronizationContext(null);

    [Test]
    public void AwaitingCodeGoesOnInsideTheCallThatCompletesIt()
    {
        // Made without RunContinuationsAsynchronously, which would forbid Listen to go on inside
        // SetResult.
        var answer = new TaskCompletionSource<int>();
        var heard = 0;
        _ = Listen();
        answer.SetResult(7);
        Assert.That(heard, Is.EqualTo(7));

        async Task Listen() => heard = await answer.Task;
    }

    [Test]
    public void WorkOfAnotherThreadComesBackWithTheNextFrame()
    {
        var thread = 0;
        // Holds the work back until Listen has reached its await; on a finished task the await
        // would not wait at all.
        using var gate = new ManualResetEventSlim();
        var work = Task.Run(gate.Wait);
        _ = Listen();
        gate.Set();
        work.Wait();
        Assert.That(thread, Is.Zero);

        // The other thread posts a moment after its task has ended.
        for (var i = 0; i < 1000 && thread == 0; i++, Thread.Sleep(1))
            Loop.Step(0.1f);
        Assert.That(thread, Is.EqualTo(Environment.CurrentManagedThreadId));

        async Task Listen()
        {
            await work;
            thread = Environment.CurrentManagedThreadId;
        }
    }

    [Test]
    public void DelayCountsTheTimeOfTheGame()
    {
        // At half speed 0.3 seconds count as 0.15, too few for 0.2; another 0.11 brings the sum to
        // 0.205.
        Time.scale = 0.5f;
        var wait = Time.Delay(0.2f);
        using var ending = new CancellationTokenSource();
        var cancelled = Time.Delay(0.2f, ending.Token);
        ending.Cancel();

        Loop.Step(0.3f);
        Assert.That((wait.IsCompleted, cancelled.IsCanceled), Is.EqualTo((false, true)));
        Loop.Step(0.11f);
        Assert.That(wait.IsCompletedSuccessfully);
    }

    [Test]
    public void RoutineTakesOneStepAFrameAndAllocatesNothing()
    {
        var steps = 0;
        _ = Walk();
        for (var i = 0; i < 10; i++)
            Loop.Step(0.1f);
        // One step comes from the call of Walk itself, ten from the frames. Another ten make 21,
        // so Walk is still below its limit of 100 while allocations are measured.
        Assert.That(steps, Is.EqualTo(11));

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 10; i++)
            Loop.Step(0.1f);
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);

        async Task Walk()
        {
            while (steps < 100)
            {
                steps++;
                await Time.NextFrame();
            }
        }
    }
}
