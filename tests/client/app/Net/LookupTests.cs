/*
 * Checks what the trades and leaderboards clients send and what they make of a reply. The class is
 * itself the network handed to them: Answer stores the question in _asked and returns _reply at
 * once, so a test sets _reply, calls a client and looks at the result or at _asked. A fresh
 * instance per test keeps these fields, the log and the credentials folder apart.
 */
using System.Text;
using Ostrel;
using Ostrel.Net;
using Ostrel.Testing;
using Tarvex.Core;
using TarvexLib;

namespace Game.Tests.app.Net;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class LookupTests : ITarvexNetwork, IDisposable
{
    private static readonly Guid Me = new("00000000-0000-0000-0000-000000000001");
    private static readonly byte[] Secret = new byte[16];

    private readonly TestLogger _log = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("tarvex").FullName;
    private readonly LocalCredentialsStorage _creds;
    private readonly TarvexCore _core;
    private string _reply = "[]";
    private string _asked = "";

    public LookupTests()
    {
        _creds = new LocalCredentialsStorage(_folder, _log);
        _creds.Set(Regions.Europe, Me, Secret);
        var (refs, timer) = (new TarvexRefsWorld(), new ManualTimer());
        // Item 1 is the only one created here, which makes item 99 in a reply an unknown one.
        refs.itemInfoSpace.EnsureEntity(1);
        _core = new TarvexCore(
            refs, timer, _log, new VeskNetClient(timer, _log, new VeskNetSocketFactory(), isBlocking: true), TarvexEnviroment.Production);
        ((UserEntity)_core.world.me).SetAuth(Me, default).EnsureLeaderboardComp().groupId = 2;
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Test]
    public async Task EachLookupAsksForWhatItNeeds()
    {
        var api = new TradesApi(_core, this, _creds, _log);
        var player = $"\"user\":\"{Me.ToZBase32()}\",\"auth\":\"{new VeskSpan(Secret).ToZBase32()}\"";

        await api.LoadSelfTrades();
        // With two dollar signs, two braces open a value, so the third on each side is a literal
        // brace of the JSON.
        Assert.That(_asked, Is.EqualTo($$"""{{{player}}}"""));
        await api.LoadSpecialTrades();
        Assert.That(_asked, Is.EqualTo($$"""{{{player}},"special":true}"""));
        // Zero and, below, an empty list have to be written out; left out, the request would equal
        // the one for the player's own trades.
        await api.LoadLimitTrades(0);
        Assert.That(_asked, Is.EqualTo($$"""{{{player}},"limit":0}"""));
        await api.LoadLocationTrades([]);
        Assert.That(_asked, Is.EqualTo($$"""{{{player}},"include":[]}"""));
    }

    /// <summary>
    /// Entries of no use drop out in silence, here item 99 and the bare 7, so one of three is left.
    /// Text that is no JSON gives null and an error in the log.
    /// </summary>
    [TestCase("""[{"item":{"id":1}},{"item":{"id":99}},7]""", 1, false, Description = "an item that this game does not know")]
    [TestCase("{}", 0, false)]
    [TestCase("[{", null, true)]
    public async Task TradesThatCannotBeReadAreMissing(string reply, int? count, bool isLogged)
    {
        _reply = reply;
        var trades = await new TradesApi(_core, this, _creds, _log).LoadSelfTrades();

        Assert.That((trades?.Count, _log.errors.Count > 0), Is.EqualTo((count, isLogged)));
        Assert.That(string.Concat(_log.errors), Does.Not.Contain(new VeskSpan(Secret).ToZBase32()));
    }

    [Test]
    public async Task LeaderboardsOfLaterGroupsAreLeftOut()
    {
        // The constructor put the player into group 2, so group 3 is dropped. The second board has
        // neither top nor me and must come out with an empty list and null.
        _reply = """
            {"leaderboards": [
                {"groupId": 2, "leaderboardId": 1, "top": [{"nick": "Wool", "rank": 1, "score": 70}], "me": {"rank": 9}},
                {"groupId": 2, "leaderboardId": 2},
                {"groupId": 3, "leaderboardId": 1}
            ]}
            """;
        var boards = await new LeaderboardsApi(_core, this, _creds, _log).LoadLeaderboards();

        Assert.That(boards.Keys, Is.EqualTo(new[] { 2u }));
        Assert.That(boards[2][1].top, Is.EqualTo(new[] { new LeaderboardParticipant("Wool", 1, 70) }));
        Assert.That((boards[2][1].me?.rank, boards[2][2].me, boards[2][2].top.Count),
            Is.EqualTo((9u, default(LeaderboardParticipant?), 0)));
    }

    public Task<byte[]> Get(string uri) => Answer(uri);
    public Task<byte[]> Post(string uri, byte[] body) => throw new NotSupportedException();
    public Task<byte[]> Post(string uri, string json) => Answer(json);

    private Task<byte[]> Answer(string asked)
    {
        _asked = asked;
        return Task.FromResult(Encoding.UTF8.GetBytes(_reply));
    }
}
