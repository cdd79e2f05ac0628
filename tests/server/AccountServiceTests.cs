namespace Tarvex.Server.Tests;

public sealed class AccountServiceTests
{
    private const byte Android = 1;
    private const byte WithLogin = 0x10;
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

        var reply = Check(_service.Login(Write(secret, [1, 1], id, false, 0u, Android)), secret);
        Assert.That((reply.ReadU8(), reply.ReadString(), reply.ReadU16()), Is.EqualTo((1, "10.0.0.1", 777)));
        Assert.That((isBound: reply.ReadBool(), isTcpAllowed: reply.ReadBool()), Is.EqualTo((false, true)));
    }

    [Test]
    public void LoginLeadsToItsAccountFromAnyDevice()
    {
        var (id, secret) = LogInAsNew();
        var bound = Check(_service.Bind(Write(secret, [1], id, Android, "flip", Token)), secret);
        Assert.That((bound.ReadU8(), bound.ReadBool()), Is.EqualTo((1, true)));
        Restart();

        Assert.That(LogInAsNew("flip", Token).id, Is.EqualTo(id));
        foreach (var wrong in new byte[][] { [], [9], [1, 2] })
            Assert.That(_service.Login(Write(default, [1, 0], 0u, (byte)(Android | WithLogin), "flip", wrong)), Is.Null);

        var torn = Check(_service.Tear(Write(secret, [1], id, Android)), secret);
        Assert.That((torn.ReadU8(), torn.ReadBool()), Is.EqualTo((1, false)));
        Assert.That(LogInAsNew("flip", Token).id, Is.Not.EqualTo(id));
    }

    [Test]
    public void TwoAccountsOfOneLoginAreAConflict()
    {
        var (boundId, _) = LogInAsNew("flip", Token);
        _accounts.Save(_accounts.Find(boundId)! with { nick = "Flip", level = 7 });
        var (id, secret) = LogInAsNew();

        var requests = new[]
        {
            _service.Login(Write(secret, [1, 1], id, false, 0u, (byte)(Android | WithLogin), "flip", Token)),
            _service.Bind(Write(secret, [1], id, Android, "flip", Token)),
        };
        foreach (var answer in requests)
        {
            var reply = Check(answer, secret);
            Assert.That((reply.ReadU8(), reply.ReadGuid(), reply.ReadLEB(), reply.ReadString()), Is.EqualTo((3, id, 1u, "")));
            Assert.That((reply.ReadGuid(), reply.ReadLEB(), reply.ReadString()), Is.EqualTo((boundId, 7u, "Flip")));
        }
    }

    [Test]
    public void InfoTellsTheName()
    {
        var (id, secret) = LogInAsNew("flip", Token);
        Assert.That(_service.Info(Write(secret, [1, 1], id))!.Value.ToArray(), Is.EqualTo(new byte[] { 0 }));

        _accounts.Save(_accounts.Find(id)! with { nick = "Flip" });
        Assert.That(_service.Info(Write(secret, [1, 1], id))!.Value.ToArray(), Is.EqualTo("\u0001\u0004Flip"u8.ToArray()));
        Assert.That(_service.Info(Write(default, [1, 2], "flip"))!.Value.ToArray(), Is.EqualTo("\u0001\u0004Flip"u8.ToArray()));
    }

    [Test]
    public void WhoDoesNotKnowTheSecretIsRefused()
    {
        var (id, secret) = LogInAsNew();
        var login = Write(secret, [1, 1], id, false, 0u, Android);

        for (var length = 0; length < login.length; length++)
            Assert.That(_service.Login(login.AsSpan()[..length].ToArray()), Is.Null, $"cut to {length} bytes");
        Assert.That(_service.Login(Write(new byte[16], [1, 1], id, false, 0u, Android)), Is.Null);
        Assert.That(_service.Login(Write(secret, [1, 1], Guid.NewGuid(), false, 0u, Android)), Is.Null);
        Assert.That(_service.Bind(Write(new byte[16], [1], id, Android, "flip", Token)), Is.Null);
        Assert.That(_service.Tear(Write(new byte[16], [1], id, Android)), Is.Null);
    }

    [Test]
    public void AccountsThatNobodyUsesAreForgottenAfterADay()
    {
        var (unused, _) = LogInAsNew();
        var (played, _) = LogInAsNew();
        var (bound, _) = LogInAsNew("flip", Token);
        _accounts.Save(_accounts.Find(played)! with { hasPlayed = true });

        _timer.realtimeMs += 25 * 3600 * 1000;
        _accounts.RemoveUnused();
        Restart();

        Assert.That(_accounts.Find(unused), Is.Null);
        Assert.That((_accounts.Find(played)?.id, _accounts.Find(bound)?.id), Is.EqualTo((played, bound)));
    }

    private void Start()
    {
        _database = new Database(_folder, new TestLogger());
        _accounts = new AccountStore(_database, _timer);
        _service = new AccountService(_accounts, "10.0.0.1", 777);
    }

    private void Restart()
    {
        _database.Dispose();
        Start();
    }

    private (Guid id, VeskSpan secret) LogInAsNew(string? login = null, byte[]? token = null)
    {
        var request = login is null
            ? Write(default, [1, 0], 0u, Android)
            : Write(default, [1, 0], 0u, (byte)(Android | WithLogin), login, token!);
        var reply = new VeskReadStream(_service.Login(request)!.Value);

        Assert.That(reply.ReadU8(), Is.EqualTo(2));
        var (id, secret) = (reply.ReadGuid(), reply.ReadBytes(16));
        Assert.That(reply.VerifyChecksum(secret), Is.True);
        return (id, secret);
    }

    private static VeskReadStream Check(VeskSpan? answer, VeskSpan secret)
    {
        var reply = new VeskReadStream(answer!.Value);
        Assert.That(reply.VerifyChecksum(secret), Is.True);
        return reply;
    }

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

        stream.WriteChecksum(secret.bytes is null ? VeskSpan.empty : secret);
        return stream.span;
    }
}
