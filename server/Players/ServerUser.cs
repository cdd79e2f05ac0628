namespace Tarvex.Server;

/// <summary>
/// A player on the server: the account's state in spaces of its own, the commands of this tick, and what happened in it. Everything that
/// the player's client mirrors, but the location, is written from here.
/// </summary>
public sealed class ServerUser : IServerUser
{
    private static readonly uint AnswerMemory = TimeExtensions.InTicks(minutes: 1);

    private readonly ServerRealm _realm;

    // Short answers of the last minute, with their ticks: the connection may have been lost before they arrived.
    private readonly OperationResultSpace _answers;
    private readonly Queue<(uint id, Tick tick)> _answerTicks = [];

    /// <summary>What happened in this tick, by wire id. The client empties its copies itself.</summary>
    private readonly (int id, ITickingSpace space)[] _tickSpaces;

    public ServerUser(ServerRealm realm, Guid id)
    {
        (_realm, this.id) = (realm, id);
        input = new InputSpace(realm.ticker).CreateEntity();
        userSpace = new UserSpace(realm.ticker, realm);
        randomSpace = new RandomSpace(realm.ticker, realm);
        random = new TarvexRandomProvider(randomSpace);
        buildingSpace = new BuildingSpace(realm.ticker, realm);
        perkSpace = new PerkSpace(realm.ticker, realm);
        inboxSpace = new InboxSpace(realm.ticker, realm);
        shopSpace = new ShopSpace(realm.ticker, realm);
        taskSpace = new TaskSpace(realm.ticker, realm);
        bankSpace = new BankSpace(realm.ticker, realm);
        pinSpace = new PinSpace(realm.ticker, realm);
        diaryRewardSpace = new DiaryRewardSpace(realm.ticker, realm);
        operationResultSpace = new OperationResultSpace(realm.ticker, realm);
        _answers = new OperationResultSpace(realm.ticker, realm);
        trackSpace = new TrackSpace(realm.ticker, realm);
        eventSpace = new UserEventSpace(realm.ticker, realm);
        signalSpace = new SignalSpace(realm.ticker);
        entity = userSpace.EnsureEntity(ServerWorld.MyUserId);

        kept = new KeptSpaces(
            (StateSpaceId.User, userSpace), (StateSpaceId.Pin, pinSpace), (StateSpaceId.Building, buildingSpace), (StateSpaceId.Perk, perkSpace),
            (StateSpaceId.Inbox, inboxSpace), (StateSpaceId.Random, randomSpace), (StateSpaceId.Shop, shopSpace), (StateSpaceId.Task, taskSpace),
            (StateSpaceId.Bank, bankSpace), (StateSpaceId.DiaryReward, diaryRewardSpace));
        _tickSpaces = [(StateSpaceId.OperationResult, operationResultSpace), (StateSpaceId.Track, trackSpace), (StateSpaceId.Event, eventSpace)];
    }

    public Guid id { get; }

    /// <summary>The tick since which the player has no session; null while there is one.</summary>
    public Tick? lastSeenTick { get; set; }

    /// <summary>When the present session began. Its first packet holds no events.</summary>
    public Tick joinedTick { get; set; }

    /// <summary>When something last came from the player's client, or a little earlier: at that time it was surely there.</summary>
    public long lastHeardMs { get; set; }

    /// <summary>Whether an event of this tick reaches the player.</summary>
    public bool isListening => lastSeenTick is null && _realm.ticker.currentTick > joinedTick;

    /// <summary>The start of the match that the player knows to be at risk.</summary>
    public Tick warnedMatchTick { get; set; }

    /// <summary>When the player was last saved, and where they were then.</summary>
    public (Tick tick, Spot spot) saved { get; set; }

    /// <summary>What happens to the player in each tick before the fields run, and after them.</summary>
    public IExecuteSystem systems { get; set; } = new CompoundSystem();
    public IExecuteSystem lateSystems { get; set; } = new CompoundSystem();

    /// <summary>What stays from tick to tick and from session to session.</summary>
    public KeptSpaces kept { get; }

    public InputEntity input { get; }
    public UserEntity entity { get; }
    public IQzRandomProvider random { get; }
    public UserSpace userSpace { get; }
    public RandomSpace randomSpace { get; }
    public BuildingSpace buildingSpace { get; }
    public PerkSpace perkSpace { get; }
    public InboxSpace inboxSpace { get; }
    public ShopSpace shopSpace { get; }
    public TaskSpace taskSpace { get; }
    public BankSpace bankSpace { get; }
    public PinSpace pinSpace { get; }
    public DiaryRewardSpace diaryRewardSpace { get; }
    public OperationResultSpace operationResultSpace { get; }
    public TrackSpace trackSpace { get; }
    public UserEventSpace eventSpace { get; }
    public SignalSpace signalSpace { get; }
    public BoolRingBuffer moveValidationSerie { get; } = new(10);
    public int walkedTicks { get; set; } = 1;

    public ServerRealm realm => _realm;
    public ServerClan? clan => entity.clanComp is { } membership ? _realm.FindClan(membership.clanId) : null;
    public LocationSpace locationSpace => _realm.locationSpace;
    public IQzLogger logger => _realm.logger;

    IRealm IUser.realm => _realm;
    IClan? IUser.clan => clan;
    IServerRealm IServerUser.realm => _realm;

    /// <summary>Events, records and answers live for one tick.</summary>
    public void BeginTick()
    {
        foreach (var (_, space) in _tickSpaces)
            space.Clear();
        signalSpace.Clear();
    }

    /// <summary>Call it when all requests of the tick are answered.</summary>
    public void KeepAnswers()
    {
        foreach (var answer in operationResultSpace)
        {
            // These are lists: a client that still wants one asks again.
            if (answer is { boolResultComp: null, uIntResultComp: null, uIntsResultComp: null })
                continue;

            var copy = _answers.CreateEntity();
            copy.CopyFrom(answer);
            _answerTicks.Enqueue((copy.id, _answers.currentTick));
        }

        while (_answerTicks.TryPeek(out var oldest) && oldest.tick + AnswerMemory < _answers.currentTick)
            _answers.RemoveEntity(_answerTicks.Dequeue().id);
    }

    /// <summary>For a client that has come back: it may still wait for them, and ignores them otherwise.</summary>
    public void RepeatAnswers()
    {
        foreach (var answer in _answers)
            operationResultSpace.CreateEntity().CopyFrom(answer);
        _answers.Clear();
        _answerTicks.Clear();
    }

    /// <summary>Everything, for a client that knows nothing yet.</summary>
    public void WriteState(VeskWriteStream stream)
    {
        foreach (var (spaceId, space) in kept.all)
        {
            if (spaceId == StateSpaceId.Inbox)
                continue;

            stream.WriteILEB(spaceId);
            stream.WriteSpace(space);
        }
    }

    public void WriteChanges(VeskWriteStream stream)
    {
        foreach (var (spaceId, space) in kept.all)
        {
            if (spaceId == StateSpaceId.Inbox || !space.IsChanged())
                continue;

            stream.WriteILEB(spaceId);
            stream.WriteDelta(space);
        }

        foreach (var (spaceId, space) in _tickSpaces)
        {
            if (space.count == 0)
                continue;

            stream.WriteILEB(spaceId);
            stream.WriteSpace(space);
        }
    }
}
