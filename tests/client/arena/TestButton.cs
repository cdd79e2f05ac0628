/*
 * Reports whatever status a test sets, and flushing leaves it unchanged.
 */
namespace Game.Tests.arena;

public sealed class TestButton : IHudButton
{
    public ButtonStatus status { get; set; }

    public ButtonStatus GetStatus() => status;

    public void FlushStatus()
    {
    }
}
