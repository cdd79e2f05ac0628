namespace Tarvex.Server.Tests;

public sealed class OnceLogTests
{
    /// <param name="minutes">By how much the clock has moved when the same message comes again.</param>
    [TestCase(0.5, 1)]
    [TestCase(1, 2)]
    [TestCase(-600, 2, Description = "it was ahead, and is set")]
    public void MessageIsWrittenOnceAMinute(double minutes, int count)
    {
        var (timer, written) = (new ManualTimer { realtimeMs = 1_800_000_000_000 }, new TestLogger());
        var log = new OnceLog(written, timer);
        log.Log("A sock is missing");
        timer.realtimeMs += (long)(minutes * 60_000);
        log.Log("A sock is missing");
        Assert.That(written.messages, Has.Count.EqualTo(count));
    }
}
