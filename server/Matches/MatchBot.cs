namespace Tarvex.Server;

/// <summary>Somebody whom the game plays itself. The rules of mobs let it fight; here it looks for a fight, and for spots that bring points.</summary>
public sealed class MatchBot
{
    private const double BoredomChance = 0.02;

    private static readonly Fixed Near = 1;

    // Short enough for the badge above a head.
    private static readonly string[] Names =
    [
        "Bobbin", "Button", "Pompom", "Flannel", "Corduroy", "Tweedy", "Moth", "Lint", "Selvedge", "Thimble", "Velcro", "Crochet",
        "Bodkin", "Purl", "Gusset", "Tassel", "Mitten", "Muffler", "Zipper", "Hem", "Darn", "Felty", "Fringe", "Doily",
    ];

    private readonly List<FixedPoint> _places;
    private FixedPoint _goal;

    private MatchBot(FieldEntity agent)
    {
        this.agent = agent;
        _places = [.. agent.space.namedAreas.Values.Select(spot => spot.area.plc.pos)];
        _goal = QzRandom.global.ElementOrDefault(_places);
    }

    public FieldEntity agent { get; }

    public static IReadOnlyList<string> PickNames(int count, IEnumerable<string> taken)
    {
        var names = Names.Except(taken, StringComparer.OrdinalIgnoreCase).ToArray();
        Random.Shared.Shuffle(names);
        return names[..Math.Max(0, count)];
    }

    /// <param name="script">Chooses the row that says what it is like.</param>
    public static MatchBot? Create(FieldSpace field, ServerRealm realm, string script, string nick)
    {
        using var pool = ChunkPool.Instantiate();
        realm.script.Invoke(script, pool);
        if (realm.refs.mobInfoSpace.GetEntity(pool.mobs.FirstOrDefault()) is not { } info
            || field.CreateEnemy(info, FixedPlacement.zero, Team.Player) is not { } agent)
            return null;

        agent.Disguise(info, realm).SetName(nick);
        if (field.FindArrival(agent) is { } entrance)
            agent.SetPlacement(entrance);
        return new MatchBot(agent);
    }

    public void Execute()
    {
        if (agent.agroComp is not null || agent.GetActivity() != ActivityType.Move)
            return;

        if (agent.GetPosition().DistanceTo(_goal) > Near)
            agent.TryNavigateTo(_goal, NavGridLayer.Walk);
        else if (QzRandom.global.Chance(BoredomChance))
            _goal = QzRandom.global.ElementOrDefault(_places);
    }
}
