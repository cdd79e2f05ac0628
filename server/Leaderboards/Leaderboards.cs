using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tarvex.Server;

/// <summary>Who has how many points on which board, in this week and in earlier ones.</summary>
public sealed class Leaderboards
{
    private const uint WeeksShown = 10;
    private static readonly JsonSerializerOptions Json = new() { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    private readonly AccountStore _accounts;
    private readonly Saves _saves;
    private readonly SortedDictionary<(uint group, uint board), Dictionary<Guid, uint>> _boards = [];
    private readonly HashSet<Guid> _unsaved = [];

    public Leaderboards(AccountStore accounts, Saves saves)
    {
        (_accounts, _saves) = (accounts, saves);
        saves.ReadEach(SaveKind.Scores, state =>
        {
            var stream = new VeskReadStream(state);
            var user = stream.ReadGuid();
            while (stream.bytesLeft > 0)
                Get(group: stream.ReadLEB(), board: stream.ReadLEB())[user] = stream.ReadLEB();
        });
    }

    /// <summary>0 until somebody plays.</summary>
    public uint runningWeek { get; set; }

    /// <summary>Adds to a board of this week, if there is one.</summary>
    public void AddPoints(ServerUser user, uint board, uint points)
    {
        if (user.entity.leaderboardComp is not { } standing || board == 0 || board > standing.points.Count)
            return;

        standing.points[(int)board - 1] = UserExtensions.AddUpTo(standing.points[(int)board - 1], points);
        standing.MarkChanged();
        Get(standing.groupId, board)[user.id] = standing.points[(int)board - 1];
        _unsaved.Add(user.id);
    }

    /// <summary>Removes the player's points in a week that begins. There can only be some if the machine's clock was wrong before.</summary>
    public void Clear(Guid user, uint group)
    {
        foreach (var ((week, _), scores) in _boards)
        {
            if (week == group && scores.Remove(user))
                _unsaved.Add(user);
        }
    }

    /// <summary>From 1; 0 without any points, or where hardly anybody has played.</summary>
    public uint GetPrizePlace(Guid user, uint group, uint board) =>
        Rank(group, board) is { Count: >= UserExtensions.FewestForPrizes } scores ? (uint)scores.FindIndex(score => score.Key == user) + 1 : 0;

    public void Save()
    {
        foreach (var user in _unsaved)
        {
            var stream = new VeskWriteStream(64);
            stream.WriteGuid(user);
            foreach (var ((group, board), scores) in _boards)
            {
                if (!scores.TryGetValue(user, out var score))
                    continue;

                stream.WriteLEB(group);
                stream.WriteLEB(board);
                stream.WriteLEB(score);
            }

            _saves.Write(SaveKind.Scores, user, stream.span);
        }
    }

    public void ForgetChanges() => _unsaved.Clear();

    /// <summary>
    /// As clients read it: each board's best, and where the user stands, up to the running week. No week and no board is left out in between.
    /// </summary>
    public VeskSpan? GetHistory(Guid user)
    {
        // There can be later ones if the machine's clock was wrong before.
        var last = runningWeek > 0 ? runningWeek : _boards.Keys.LastOrDefault().group;
        var first = _boards.Count == 0 ? last : Math.Min(_boards.First().Key.group, last);
        var boards = new List<object>();
        for (var group = Math.Max(first, last > WeeksShown ? last - WeeksShown + 1 : 1); group <= last; group++)
        {
            for (var board = 1u; board <= UserExtensions.LeaderboardCount; board++)
                boards.Add(Describe(group, board, user));
        }

        return JsonSerializer.SerializeToUtf8Bytes(new { leaderboards = boards }, Json);
    }

    private object Describe(uint group, uint board, Guid user)
    {
        var places = Rank(group, board).Select((score, index) => (
            user: score.Key, entry: new { nick = _accounts.Find(score.Key)?.nick ?? "", rank = index + 1, score = score.Value })).ToList();
        return new
        {
            groupId = group, leaderboardId = board, top = places.Take(UserExtensions.LeaderboardTopCount).Select(place => place.entry),
            me = places.Find(place => place.user == user).entry,
        };
    }

    /// <summary>The best first. Equals keep their order, also after a restart.</summary>
    private List<KeyValuePair<Guid, uint>> Rank(uint group, uint board) =>
        [.. (_boards.GetValueOrDefault((group, board)) ?? []).OrderByDescending(score => score.Value).ThenBy(score => score.Key)];

    private Dictionary<Guid, uint> Get(uint group, uint board)
    {
        if (!_boards.TryGetValue((group, board), out var scores))
            _boards.Add((group, board), scores = []);
        return scores;
    }
}
