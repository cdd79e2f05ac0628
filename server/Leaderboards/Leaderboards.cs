using System.Text.Json;
using System.Text.Json.Serialization;

namespace Tarvex.Server;

/// <summary>Who has how many points on which board, in this week and in earlier ones.</summary>
public sealed class Leaderboards
{
    private const int TopCount = 50;
    private static readonly JsonSerializerOptions Json = new() { DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull };

    private readonly AccountStore _accounts;
    private readonly Saves _saves;
    private readonly SortedDictionary<(uint group, uint board), Dictionary<Guid, uint>> _boards = [];
    private readonly HashSet<Guid> _unsaved = [];

    public Leaderboards(AccountStore accounts, Saves saves)
    {
        (_accounts, _saves) = (accounts, saves);
        foreach (var state in saves.ReadAll(SaveKind.Scores))
        {
            var stream = new VeskReadStream(state);
            var user = stream.ReadGuid();
            while (stream.bytesLeft > 0)
                Get(group: stream.ReadLEB(), board: stream.ReadLEB())[user] = stream.ReadLEB();
        }
    }

    public void AddPoints(Guid user, uint group, uint board, uint points)
    {
        var scores = Get(group, board);
        scores[user] = UserExtensions.AddUpTo(scores.GetValueOrDefault(user), points);
        _unsaved.Add(user);
    }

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

    /// <summary>As clients read it: each board's best, and where the user stands.</summary>
    public VeskSpan? GetHistory(Guid user) => JsonSerializer.SerializeToUtf8Bytes(new
    {
        leaderboards = _boards.Select(board =>
        {
            var places = board.Value.OrderByDescending(score => score.Value)
                .Select((score, index) => (
                    user: score.Key,
                    entry: new { nick = _accounts.Find(score.Key)?.nick ?? "", rank = index + 1, score = score.Value }))
                .ToList();
            return new
            {
                groupId = board.Key.group,
                leaderboardId = board.Key.board,
                top = places.Take(TopCount).Select(place => place.entry),
                me = places.Find(place => place.user == user).entry,
            };
        }),
    }, Json);

    private Dictionary<Guid, uint> Get(uint group, uint board)
    {
        if (!_boards.TryGetValue((group, board), out var scores))
            _boards.Add((group, board), scores = []);
        return scores;
    }
}
