/*
 * Drives an AccountService with raw byte requests, as a device would send them, and reads the raw
 * replies. Write builds a request and ends it with a checksum keyed by the account's secret;
 * Login, Bind, Tear and Info pass it on with a sender address; Check and LogInAsNew verify a
 * reply's checksum for the test that reads it. Each test has its own folder, hand-driven clock,
 * database, store and service. Restart reopens the database on the same folder and clock, so what
 * is found afterwards was read from disk.
 */
using System.Net;

namespace Tarvex.Server.Tests;

public sealed class AccountServiceTests
{
    private const byte Android = 1;
    private const byte WithLogin = 0x10;
    private const HttpStatusCode Refused = HttpStatusCode.BadRequest;
    private static readonly uint Build = TarvexVersion.current.code;
    private static readonly byte[] Token = [1, 2, 3];

    private string _folder = null!;
    private ManualTimer _timer = null!;
    private Database _database = null!;
    private AccountStore _accounts = null!;
    private AccountService _service = null!;

    [SetUp]
    public void Open()
    {
        _folder = Directory.CreateTempSubdirectory("tarvex").FullName;
        _timer = new ManualTimer();
        Start();
    }

    [TearDown]
    public void Close()
    {
        _database.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Test]
    public void NewDeviceGetsAnAccountAndKeepsIt()
    {
        var (id, secret) = LogInAsNew();
        Restart();

        // With an id in the request the start is [1, 1]. Code 1 means the account was found; the
        // address and port given to the service follow. A device that had lost its account would
        // not get this code.
        var reply = Check(Login(Write(secret, [1, 1], id, false, Build, Android)), secret);
        Assert.That((reply.ReadU8(), reply.ReadString(), reply.ReadU16()), Is.EqualTo((1, "10.0.0.1", 777)));
        Assert.That((isBound: reply.ReadBool(), isTcpAllowed: reply.ReadBool()), Is.EqualTo((false, true)));
    }

    [Test]
    public void LoginLeadsToItsAccountFromAnyDevice()
    {
        var (id, secret) = LogInAsNew();
        var bound = Check(Bind(Write(secret, [1], id, Android, "flip", Token)), secret);
        Assert.That((bound.ReadU8(), bound.ReadBool()), Is.EqualTo((1, true)));
        Restart();

        // Name and token together match, so a device without a secret gets the bound account's id
        // and secret, still under code 2.
        Assert.That(LogInAsNew("flip", Token).id, Is.EqualTo(id));
        // An empty token, a foreign one and a mere prefix. A comparison that stopped at the
        // shorter length would accept the first and the last.
        foreach (var wrong in new byte[][] { [], [9], [1, 2] })
            Assert.That(Login(Write(default, [1, 0], Build, (byte)(Android | WithLogin), "flip", wrong)).status, Is.EqualTo(Refused));

        var torn = Check(Tear(Write(secret, [1], id, Android)), secret);
        Assert.That((torn.ReadU8(), torn.ReadBool()), Is.EqualTo((1, false)));
        Assert.That(LogInAsNew("flip", Token).id, Is.Not.EqualTo(id));
    }

    [Test]
    public void TwoAccountsOfOneLoginAreAConflict()
    {
        var (boundId, _) = LogInAsNew("flip", Token);
        _accounts.Save(_accounts.Find(boundId)! with { nick = "Flip", level = 7 });
        var (id, secret) = LogInAsNew();

        // Both requests run before either reply is read. The second still meets the conflict, so
        // the first has moved no binding.
        var requests = new[]
        {
            Login(Write(secret, [1, 1], id, false, Build, (byte)(Android | WithLogin), "flip", Token)),
            Bind(Write(secret, [1], id, Android, "flip", Token)),
        };
        foreach (var answer in requests)
        {
            var reply = Check(answer, secret);
            // Code 3 lists the asking account first, here at level 1 without a nick, then the one
            // that the login is bound to.
            Assert.That((reply.ReadU8(), reply.ReadGuid(), reply.ReadLEB(), reply.ReadString()), Is.EqualTo((3, id, 1u, "")));
            Assert.That((reply.ReadGuid(), reply.ReadLEB(), reply.ReadString()), Is.EqualTo((boundId, 7u, "Flip")));
        }
    }

    [Test]
    public void InfoTellsTheName()
    {
        var (id, secret) = LogInAsNew("flip", Token);
        // The reply is compared whole, so it must carry no checksum. It is a lone 0 while the nick
        // is unset, otherwise 1, the length and the text.
        Assert.That(Info(Write(secret, [1, 1], id)).content.ToArray(), Is.EqualTo(new byte[] { 0 }));

        _accounts.Save(_accounts.Find(id)! with { nick = "Flip" });
        Assert.That(Info(Write(secret, [1, 1], id)).content.ToArray(), Is.EqualTo("\u0001\u0004Flip"u8.ToArray()));
        // The start [1, 2] asks by login instead of by id, and needs no secret.
        Assert.That(Info(Write(default, [1, 2], "flip")).content.ToArray(), Is.EqualTo("\u0001\u0004Flip"u8.ToArray()));
    }

    [Test]
    public void WhoDoesNotKnowTheSecretIsRefused()
    {
        var (id, secret) = LogInAsNew();
        var login = Write(secret, [1, 1], id, false, Build, Android);

        // Tries each cut from nothing to one byte short. A field that ends early must lead to a
        // refusal, not to an exception.
        for (var length = 0; length < login.length; length++)
            Assert.That(Login(login.AsSpan()[..length].ToArray()).status, Is.EqualTo(Refused), $"cut to {length} bytes");
        Assert.That(Login(Write(new byte[16], [1, 1], id, false, Build, Android)).status, Is.EqualTo(Refused));
        // An unknown id is answered with Gone, so a device can tell a missing account from a wrong
        // secret.
        Assert.That(Login(Write(secret, [1, 1], Guid.NewGuid(), false, Build, Android)).status, Is.EqualTo(HttpStatusCode.Gone));
        Assert.That(Bind(Write(new byte[16], [1], id, Android, "flip", Token)).status, Is.EqualTo(Refused));
        Assert.That(Tear(Write(new byte[16], [1], id, Android)).status, Is.EqualTo(Refused));
    }

    /// <summary>In production, nobody can prove whose login it is: the account would go to whoever names it first.</summary>
    [Test]
    public void NoLoginLeadsToAnAccountWherePeoplePlay()
    {
        var (id, secret) = LogInAsNew("flip", Token);
        var (other, otherSecret) = LogInAsNew();
        Restart(TarvexEnviroment.Production);

        Assert.That(Bind(Write(otherSecret, [1], other, Android, "flop", Token)).status, Is.EqualTo(Refused));
        Assert.That(LogInAsNew("flip", Token).id, Is.Not.EqualTo(id));
        // An account with its own login, one naming a login bound to another, and one naming a
        // free login. The second is a conflict under Local, but here each gets a plain code 1 and
        // the stored bindings stay as they were.
        foreach (var (account, key, login) in new[] { (id, secret, "flip"), (other, otherSecret, "flip"), (other, otherSecret, "flop") })
        {
            var reply = Check(Login(Write(key, [1, 1], account, false, Build, (byte)(Android | WithLogin), login, Token)), key);
            Assert.That(reply.ReadU8(), Is.EqualTo(1));
            Assert.That(_accounts.Find(account)!.login?.name, Is.EqualTo(account == id ? "flip" : null));
        }
    }

    /// <summary>The checksum is short enough to be found by trying all.</summary>
    [TestCase("10.0.0.2", "::ffff:10.0.0.2", "10.0.0.3")]
    [TestCase("fd00::1:0:0:1", "fd00::1:0:0:2", "fd00:0:0:1::1")]
    public void WhoGuessesIsNotReadForAMinute(string address, string neighbour, string other)
    {
        var ((id, secret), (friend, friendSecret)) = (LogInAsNew(), LogInAsNew());
        // 99 wrong tries leave the right secret working. The 100th closes the account to both
        // neighbours, so the good read in between has not cleared the count.
        for (var i = 0; i < 99; i++)
            Info(Write(new byte[16], [1, 1], id), address);
        Assert.That(Read(id, secret, neighbour), Is.EqualTo(HttpStatusCode.OK));

        Assert.That(Read(id, new byte[16], address), Is.EqualTo(Refused));
        Assert.That(Read(id, secret, neighbour), Is.EqualTo(Refused));
        // The count belongs to account and network together: another network still reaches this
        // account, and the same network still reaches the friend's. An IPv4-mapped address counts
        // as its IPv4 form. The IPv6 neighbours share their first 64 bits, in which the other
        // address differs.
        Assert.That((Read(id, secret, other), Read(friend, friendSecret, address)), Is.EqualTo((HttpStatusCode.OK, HttpStatusCode.OK)));

        _timer.realtimeMs += 61_000;
        Assert.That(Read(id, secret, address), Is.EqualTo(HttpStatusCode.OK));

        HttpStatusCode Read(Guid account, VeskSpan key, string from) => Info(Write(key, [1, 1], account), from).status;
    }

    [Test]
    public void ClientOfAnotherBuildIsToldSo()
    {
        var (id, secret) = LogInAsNew();
        Assert.That(Login(Write(secret, [1, 1], id, false, Build + 1, Android)).status, Is.EqualTo(HttpStatusCode.UpgradeRequired));
        Assert.That(Login(Write(default, [1, 0], Build - 1, Android)).status, Is.EqualTo(HttpStatusCode.UpgradeRequired));
    }

    [Test]
    public void WhoPlaysBesideTheServerFindsItThere()
    {
        var reply = new VeskReadStream(Login(Write(default, [1, 0], Build, Android), from: "127.0.0.1").content);
        reply.ReadBytes(1 + 16 + 16);
        Assert.That(reply.ReadString(), Is.EqualTo("127.0.0.1"));
    }

    [TestCase("10.0.0.2", "10.0.0.2", "10.0.0.3")]
    [TestCase("::ffff:10.0.0.2", "10.0.0.2", "::ffff:10.0.0.3")]
    [TestCase("fd00::1:0:0:1", "fd00::1:0:0:2", "fd00:0:0:1::1")]
    public void AddressGetsOnlySoManyAccountsInAnHour(string address, string neighbour, string other)
    {
        var request = Write(default, [1, 0], Build, Android);
        // ToList sends the hundred logins here and once; a bare query would send them again
        // whenever it is enumerated.
        var answers = Enumerable.Range(0, 100).Select(_ => Login(request, address).status).ToList();
        Assert.That(answers.Count(status => status == HttpStatusCode.OK), Is.InRange(5, 50));
        Assert.That(Login(request, neighbour).status, Is.EqualTo(HttpStatusCode.TooManyRequests));
        Assert.That((Login(request, other).status, Login(request, "127.0.0.1").status), Is.EqualTo((HttpStatusCode.OK, HttpStatusCode.OK)));

        _timer.realtimeMs += 3_601_000;
        Assert.That(Login(request, address).status, Is.EqualTo(HttpStatusCode.OK));
    }

    [Test]
    public void AccountsThatNobodyUsesAreForgottenAfterAMonth()
    {
        var (unused, _) = LogInAsNew();
        var (played, _) = LogInAsNew();
        var (bound, _) = LogInAsNew("flip", Token);
        _accounts.Save(_accounts.Find(played)! with { hasPlayed = true });

        // A long, since 29 * 86,400,000 is 2,505,600,000, more than an int holds.
        const long dayMs = 24 * 3600 * 1000;
        _timer.realtimeMs += 29 * dayMs;
        _accounts.RemoveUnused();
        Assert.That(_accounts.Find(unused), Is.Not.Null);

        // 31 days in all. Having played or being bound to a login keeps an account past the month,
        // and the restart shows that the removal has reached the disk too.
        _timer.realtimeMs += 2 * dayMs;
        _accounts.RemoveUnused();
        Restart();
        Assert.That(_accounts.Find(unused), Is.Null);
        Assert.That((_accounts.Find(played)?.id, _accounts.Find(bound)?.id), Is.EqualTo((played, bound)));
    }

    private Reply Login(VeskSpan request, string from = "10.0.0.2") => _service.Login(request, IPAddress.Parse(from));
    private Reply Bind(VeskSpan request) => _service.Bind(request, IPAddress.Parse("10.0.0.2"));
    private Reply Tear(VeskSpan request) => _service.Tear(request, IPAddress.Parse("10.0.0.2"));
    private Reply Info(VeskSpan request, string from = "10.0.0.2") => _service.Info(request, IPAddress.Parse(from));

    /// <summary>
    /// Reuses the test's clock, so that time does not jump back for what is already stored.
    /// </summary>
    private void Start(TarvexEnviroment enviroment = TarvexEnviroment.Local)
    {
        _database = new Database(_folder, new TestLogger());
        _accounts = new AccountStore(_database, _timer);
        _service = new AccountService(_accounts, enviroment, "10.0.0.1", 777, _timer);
    }

    private void Restart(TarvexEnviroment enviroment = TarvexEnviroment.Local)
    {
        _database.Dispose();
        Start(enviroment);
    }

    private (Guid id, VeskSpan secret) LogInAsNew(string? login = null, byte[]? token = null)
    {
        var request = login is null
            ? Write(default, [1, 0], Build, Android)
            : Write(default, [1, 0], Build, (byte)(Android | WithLogin), login, token!);
        var reply = new VeskReadStream(Login(request).content);

        // The checksum is keyed with the secret that the reply itself carries, so it can be
        // verified only after id and secret are read.
        Assert.That(reply.ReadU8(), Is.EqualTo(2));
        var (id, secret) = (reply.ReadGuid(), reply.ReadBytes(16));
        Assert.That(reply.VerifyChecksum(secret), Is.True);
        return (id, secret);
    }

    private static VeskReadStream Check(Reply answer, VeskSpan secret)
    {
        var reply = new VeskReadStream(answer.content);
        Assert.That(reply.VerifyChecksum(secret), Is.True);
        return reply;
    }

    /// <summary>
    /// Writes each field by its runtime type. An int matches no case and is silently left out;
    /// Android | WithLogin is an int in C#, which is why callers cast it back to byte. The start
    /// bytes are written bare, unlike a byte[] field, which goes through WriteVarBytes.
    /// </summary>
    private static VeskSpan Write(VeskSpan secret, byte[] start, params object[] fields)
    {
        var stream = new VeskWriteStream(64);
        stream.WriteBytes(start);
        foreach (var field in fields)
        {
            switch (field)
            {
                case Guid id: stream.WriteGuid(id); break;
                case bool flag: stream.WriteBool(flag); break;
                case byte number: stream.WriteU8(number); break;
                case uint number: stream.WriteU32(number); break;
                case string text: stream.WriteString(text); break;
                case byte[] bytes: stream.WriteVarBytes(bytes); break;
            }
        }

        // A default span has null bytes and means that the sender has no secret yet.
        stream.WriteChecksum(secret.bytes is null ? VeskSpan.empty : secret);
        return stream.span;
    }
}
