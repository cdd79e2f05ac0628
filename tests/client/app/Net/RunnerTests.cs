/*
 * Follows the way from the start to an online session, with what can go wrong on it: refused,
 * altered or cut login replies, lost packets, crashes, hangs, a held credentials file and a second
 * device. Each test gets its own TestGame, whose refusal and spoil change the outcome of a login,
 * while server.net and serverPassMs disturb the session. A test sets the disturbance, lets time
 * pass with Run or RunUntil, and then looks at the open popup, the login count or the stored
 * account.
 */
using System.Security.Authentication;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Tarvex.Server;
using Vessel.Scene;

namespace Game.Tests.app.Net;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class RunnerTests : IDisposable
{
    private readonly TestGame _game = new();

    private ConfirmPopupPresenter? question => _game.flow.popup.GetOpened<ConfirmPopupPresenter>();
    private bool isOnline => _game.core.sessionStatus == SessionStatus.Online;

    public void Dispose() => _game.Dispose();

    [Test]
    public void NewPlayerGetsAnAccountAndKeepsIt()
    {
        _game.Start();
        _game.RunUntil(() => isOnline);
        var id = _game.runner.userId;
        Assert.That(_game.runner.region, Is.EqualTo(Regions.Europe), "on this machine, nobody is asked");

        _game.runner.SetRegionAndRestart(Regions.Europe);
        // The count is checked along with the status, since the session from before the restart
        // may still be online at first.
        _game.RunUntil(() => _game.logins == 2 && isOnline);

        Assert.That(_game.runner.userId, Is.EqualTo(id));
        Assert.That(_game.message, Is.Null);
    }

    [TestCase(typeof(MaintenanceException))]
    [TestCase(typeof(UpgradeException))]
    [TestCase(typeof(HttpRequestException))]
    [TestCase(typeof(ChecksumException))]
    public void FailureIsToldAndThenTriedAgain(Type failure)
    {
        _game.refusal = () => (Exception)Activator.CreateInstance(failure)!;
        _game.Start();
        _game.RunUntil(() => _game.message is not null);
        // Goes on after the message, so that a login repeated without the player's consent would
        // show in the count.
        _game.Run(ms: 1000);
        Assert.That(_game.logins, Is.EqualTo(1), "it waits for the player");

        _game.refusal = null;
        _game.Press(_game.message!.okButton);
        _game.RunUntil(() => isOnline);
    }

    [Test]
    public void BannedPlayerReadsSoAlsoAfterAnotherMessage()
    {
        _game.refusal = () => new BannedException();
        _game.Start();
        // Another message is open when the ban arrives, so the ban text has to wait for its turn
        // and must not get lost.
        _game.flow.popupFactory.ShowMessage("News", "It rains").Forget();
        _game.RunUntil(() => _game.logins > 0);
        _game.Run(ms: 1000);
        _game.Press(_game.message!.okButton);
        _game.RunUntil(() => _game.message?.msg == Lang.Tr(Terms.ServerBanText));

        Assert.That(Loop.isEnding, Is.False);
    }

    [TestCase(typeof(IOException), Terms.ServerErrorText, Description = "the line broke while the two got acquainted")]
    [TestCase(typeof(AuthenticationException), Terms.ServerUntrusted)]
    [TestCase(typeof(EarlyClockException), Terms.ServerWrongClock)]
    public void WhoLacksTheHostsCertificateHearsOfIt(Type cause, string text)
    {
        // The outer exception is the same in the three cases, so only the inner one can decide
        // which text is shown.
        _game.refusal = () => new HttpRequestException(HttpRequestError.SecureConnectionError, inner: (Exception)Activator.CreateInstance(cause)!);
        _game.Start();
        _game.RunUntil(() => _game.message is not null);

        Assert.That(_game.message!.msg, Is.EqualTo(Lang.Tr(text)));
    }

    [Test]
    public void ReplyThatSomebodyChangedLeavesNoAccount([Values(1, 20, 30, 40)] int position)
    {
        _game.spoil = reply =>
        {
            // Flips the lowest bit of a single byte. The length stays right, so only a check of
            // the content can notice.
            reply[position] ^= 1;
            return reply;
        };
        _game.Start();
        _game.RunUntil(() => _game.message is not null);

        Assert.That(_game.runner.creds.isCurrentRegionSet, Is.False);
    }

    [Test]
    public async Task CutReplyIsNotBelieved([Values(1, 3, 20, 36)] int length)
    {
        _game.spoil = reply => reply[..length];

        await Assert.ThatAsync(() => _game.runner.authApi.Auth(Regions.Europe, needReload: false), Throws.TypeOf<ChecksumException>());
        Assert.That(_game.runner.creds.isCurrentRegionSet, Is.False);
    }

    [Test]
    public void RestartDuringAnAttemptTakesItsPlace()
    {
        _game.Start();
        // Gives the first attempt 20 ms to get under way. Of the two restarts the later one
        // counts, and the 1000 ms after coming online give the abandoned attempts time to change
        // the region or open a message, if they still could.
        _game.Run(ms: 20);
        _game.runner.SetRegionAndRestart(Regions.Asia);
        _game.runner.SetRegionAndRestart(Regions.USA);
        _game.RunUntil(() => isOnline);
        _game.Run(ms: 1000);

        Assert.That((_game.runner.region, isOnline, _game.message), Is.EqualTo((Regions.USA, true, default(MessagePopupPresenter))));
    }

    [Test]
    public async Task RegionThatHasAnAccountKeepsIt()
    {
        var (auth, creds) = (_game.runner.authApi, _game.runner.creds);
        var first = await auth.Auth(Regions.Asia, needReload: false);
        // Takes away the current region but not the account, so the second Auth has to find the
        // stored one by its region and make Asia current again.
        creds.SetCurrentRegion("");

        var second = await auth.Auth(Regions.Asia, needReload: false);

        Assert.That((second.guid, creds.region), Is.EqualTo((first.guid, Regions.Asia)));
    }

    [Test]
    public async Task RegionThatIsChosenDuringALoginStays()
    {
        var creds = _game.runner.creds;
        _game.spoil = reply =>
        {
            // Here spoil only serves as a moment in the middle of the login; the reply passes
            // unchanged. The Asian account is still stored, but Auth must not put Asia back over
            // the later choice.
            creds.SetCurrentRegion(Regions.USA);
            return reply;
        };
        await _game.runner.authApi.Auth(Regions.Asia, needReload: false);

        Assert.That((creds.region, creds.IsSetFor(Regions.Asia)), Is.EqualTo((Regions.USA, true)));
    }

    [Test]
    public void SessionThatNeverComesOnlineIsTold()
    {
        // Loses every packet of the session, so the login is made once and the player still does
        // not come online.
        _game.server.net.lossChance = 1;
        _game.Start();
        _game.RunUntil(() => _game.message is not null);
        Assert.That(_game.logins, Is.EqualTo(1));

        _game.server.net.lossChance = 0;
        _game.Press(_game.message!.okButton);
        _game.RunUntil(() => isOnline);
    }

    [Test]
    public void RefusedLoginWaitsAlsoWhileAnotherMessageIsOpen()
    {
        _game.flow.StartFrames();
        // Opened before the runner starts, so the refusal meets a popup that nobody closes. At
        // most 20 logins in 10 s means half a second or more for each on average, not one per
        // frame.
        _game.flow.popupFactory.ShowSecondStart().Forget();
        _game.refusal = () => new MaintenanceException();
        _game.runner.Start();
        _game.Run(ms: 10_000);

        Assert.That(_game.logins, Is.InRange(1, 20));
    }

    [Test]
    public void AccountThatTheServerHasLostStaysBesideTheNewOne([Values] bool asksAgainFirst)
    {
        var lost = Guid.NewGuid();
        // The server has no account under this random id, which leads to a question: Ok gets a new
        // account, Cancel tries the old one again.
        _game.runner.creds.Set(Regions.Europe, lost, new byte[16]);
        _game.Start();
        _game.RunUntil(() => question is not null);
        if (asksAgainFirst)
        {
            _game.Press(question!.cancelButton);
            _game.RunUntil(() => _game.logins == 2 && question is not null);
        }

        _game.Press(question!.okButton);
        _game.RunUntil(() => isOnline);

        Assert.That(_game.runner.userId, Is.Not.EqualTo(lost.ToZBase32()).And.Not.EqualTo("-"));
        var aside = File.ReadAllBytes(Path.Combine(Deployment.current.dataFolder, "creds.aside.bin"));
        // A missing id would give -1, and the file does not begin with an entry, so a real find
        // lies above 0.
        Assert.That(aside.AsSpan().IndexOf(lost.ToByteArray()), Is.GreaterThan(0));
    }

    /// <summary>A message tells the player which file to free.</summary>
    [TestCase("creds.bin")]
    [TestCase("creds.copy.bin")]
    [TestCase("creds.aside.bin")]
    public void AccountThatAnotherProgramHoldsIsPlayedOnceItIsFree(string held)
    {
        var (account, creds) = (_game.server.accounts.Create(), _game.runner.creds);
        creds.Set(Regions.Asia, Guid.NewGuid(), new byte[16]);
        // Setting an account for Asia and giving it up creates creds.aside.bin, so that there is
        // such a file to hold.
        creds.DeleteCurrent();
        creds.Set(Regions.Europe, account.id, account.secret.ToArray());

        // The copy is only read when the file itself is damaged.
        if (held == "creds.copy.bin")
            File.WriteAllBytes(creds.path, []);
        var file = Path.Combine(Deployment.current.dataFolder, held);
        TarvexRunnerSystem runner;
        using (new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            var flow = _game.flow;
            // The game's own runner already has its store open, so a second one is made that meets
            // the lock from the start. The local RunUntil has to drive it by calling Execute
            // before each look at the condition.
            runner = new TarvexRunnerSystem(flow, _game.core, flow.popupFactory, flow.platform, _game, _game.log, flow.tracker, flow.delayer);
            flow.StartFrames();
            runner.Start();
            RunUntil(() => _game.message is not null);
            Assert.That((_game.message!.title, _game.message.msg, _game.logins),
                Is.EqualTo((Lang.Tr(Terms.UiAccountUnread), Lang.Tr(Terms.UiAccountUnreadText, file), 0)));
        }

        _game.Press(_game.message!.okButton);
        RunUntil(() => isOnline);
        Assert.That(runner.userId, Is.EqualTo(account.id.ToZBase32()));

        void RunUntil(Func<bool> condition) => _game.RunUntil(() =>
        {
            runner.Execute();
            return condition();
        });
    }

    [Test]
    public void OfTwoDevicesWithOneAccountOneIsAsked([Values(20, 1000)] int serverPassMs)
    {
        _game.Start();
        _game.RunUntil(() => isOnline);
        _game.server.serverPassMs = serverPassMs;
        _game.Run(ms: 20_000);
        var other = _game.server.AddClient(_game.server.accounts.Find(_game.core.world.me.auth!.id));
        _game.RunUntil(() => _game.message is not null);
        Assert.That(_game.message!.title, Is.EqualTo(Lang.Tr(Terms.ServerConflict)));

        _game.server.serverPassMs = 20;
        _game.Run(ms: 10_000);
        // An unchanged counter over the next 30 s shows that the two devices do not keep throwing
        // each other out.
        var sessions = other.core.connectCounter;
        _game.Run(ms: 30_000);
        Assert.That((other.core.sessionStatus, other.core.connectCounter), Is.EqualTo((SessionStatus.Online, sessions)), "the other one plays on");
    }

    [Test]
    public void BreaksOneAfterTheOtherAreNoOtherDevice([Values] bool isCrash)
    {
        _game.Start();
        _game.RunUntil(() => isOnline);
        // Four rounds, because breaks in a row could add up to look like a second device on the
        // account.
        for (var i = 0; i < 4; i++)
        {
            if (isCrash)
                _game.server.RestartServer(isKill: true);
            // In a crash the line stays good and the break comes from the killed server; otherwise
            // all packets are lost until the client goes offline.
            _game.server.net.lossChance = isCrash ? 0 : 1;
            _game.RunUntil(() => !isOnline);
            _game.server.net.lossChance = 0;
            _game.RunUntil(() => isOnline || _game.message is not null);
            Assert.That(_game.message, Is.Null);
        }
    }

    /// <summary>What arrived while the server hung is read late. It must not look as if the player had gone on playing until the new login.</summary>
    /// <param name="backMs">By how much the server's clock is set back.</param>
    [TestCase(5500, 0, 0)]
    [TestCase(10_000, 120, 0)]
    [TestCase(0, 0, 6000)]
    public void ServerThatHangsIsNoOtherDevice(int hangMs, int delayMs, int backMs)
    {
        _game.Start();
        _game.RunUntil(() => isOnline);
        _game.server.net.minDelayMs = _game.server.net.maxDelayMs = delayMs;
        for (var i = 0; i < 3; i++)
        {
            // In the case 0, 0, 6000 the server does not hang; its clock goes back 6 s per round,
            // 18 s in all.
            _game.server.timer.realtimeMs -= backMs;
            _game.server.serverPassMs = hangMs;
            _game.Run(hangMs);
            _game.server.serverPassMs = 20;
            _game.Run(ms: 2000);
            Assert.That(_game.message, Is.Null);
        }
    }

    [Test]
    public void PlayerWhomTheServerCannotLoadIsTold()
    {
        _game.Start();
        _game.RunUntil(() => isOnline);
        var id = _game.core.world.me.auth!.id;
        _game.server.server.Stop();
        // A single byte in place of the save makes the server fail at loading this player, whose
        // id was taken while he was online.
        _game.server.Replace(saves => saves.Write(SaveKind.User, id, new byte[] { 77 }));
        var startMs = _game.server.timer.realtimeMs;
        _game.RunUntil(() => _game.message is not null);
        Assert.That(_game.message!.title, Is.EqualTo(Lang.Tr(Terms.ServerError)));
        Assert.That(_game.server.timer.realtimeMs - startMs, Is.LessThan(60_000), "nobody waits for a connection to die of old age");
    }

    [Test]
    public void PlayerComesBackWhenTheServerDoes()
    {
        _game.Start();
        _game.RunUntil(() => isOnline);
        _game.server.RestartServer(isKill: true);
        // Waits for the break first; otherwise the next wait would end at once on the old session.
        _game.RunUntil(() => !isOnline);

        _game.RunUntil(() => isOnline);

        Assert.That(_game.message, Is.Null);
    }
}
