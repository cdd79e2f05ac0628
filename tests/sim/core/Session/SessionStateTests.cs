/*
 * Walks a session through its stages by hand, in the order Up, Connect, Sync, Online, Disconnect,
 * and checks which runs of failures leave it Offline and which bring it Down.
 */
namespace Tarvex.Core.Tests;

public sealed class SessionStateTests
{
    /// <param name="reasons">Why each session in turn has ended, as soon as it was online.</param>
    [TestCase(SessionStatus.Down, "read error", "read error", "read error")]
    [TestCase(SessionStatus.Offline, "read error", "channel closed", "read error", "read error")]
    [TestCase(SessionStatus.Offline, "channel closed", "channel closed", "channel closed", "channel closed")]
    public void StateThatCannotBeReadIsNotAskedForWithoutEnd(SessionStatus status, params string[] reasons)
    {
        var session = new SystemSpace(new TestLogger()).session;
        session.Up();
        // Read errors count while they follow each other: three in a row end in Down, but in the
        // second case a closed channel comes between and only two are left at the end.
        foreach (var reason in reasons)
        {
            session.Connect();
            session.Sync();
            session.Online();
            session.Disconnect(reason);
        }

        Assert.That(session.status, Is.EqualTo(status));
    }

    [Test]
    public void LoginThatTheServerDropsCountsAsAFailedAttempt()
    {
        var session = new SystemSpace(new TestLogger()).session;
        session.Up();
        // Online is left out, so these drops count although their reason is not a read error.
        for (var attempt = 0; attempt < 3; attempt++)
        {
            session.Connect();
            session.Sync();
            session.Disconnect("no state");
        }

        Assert.That(session.status, Is.EqualTo(SessionStatus.Down));
    }
}
