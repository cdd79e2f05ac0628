/*
 * Puts the main loop up against twice as many spinning threads as there are processors, and
 * measures by the wall clock how long each of its 5 ms turns takes, until the threads are told to
 * stop.
 */
using System.Diagnostics;

namespace Tarvex.Server.Tests;

public sealed class MainLoopTests
{
    /// <summary>Code that looks for work again and again would give up a whole time slice each time.</summary>
    [Test]
    public void WaitingIsOverInTimeOnABusyMachine()
    {
        var isOver = false;
        var others = Enumerable.Range(0, 2 * Environment.ProcessorCount).Select(_ => new Thread(KeepBusy)).ToList();
        others.ForEach(other => other.Start());

        var (loop, times) = (new MainLoop(new TestLogger()), new List<double>());
        for (var i = 0; i < 15; i++)
        {
            var started = Stopwatch.GetTimestamp();
            loop.Execute(forMs: 5);
            times.Add(Stopwatch.GetElapsedTime(started).TotalMilliseconds);
        }

        Volatile.Write(ref isOver, true);
        others.ForEach(other => other.Join());
        // Of 15 sorted times, index 7 is the median, so a few turns that the scheduler delays do
        // not fail the test.
        Assert.That(times.Order().ElementAt(times.Count / 2), Is.LessThan(50));

        void KeepBusy()
        {
            while (!Volatile.Read(ref isOver))
            {
            }
        }
    }
}
