using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

namespace Tarvex.Server;

/// <summary>
/// All accounts, in memory: every datagram asks for them. One that was given to a client must never be lost, for the client has no way to
/// get another.
/// </summary>
public sealed class AccountStore
{
    private const string Columns = "id, secret, createdMs, login, tokenHash, nick, level, hasPlayed";
    private static readonly TimeSpan UnusedLifetime = TimeSpan.FromDays(30);

    private readonly Database _database;
    private readonly ITimer _timer;
    private readonly Dictionary<Guid, Account> _accounts = [];
    private readonly Dictionary<string, Guid> _logins = [];
    private readonly Dictionary<string, Guid> _nicks = new(StringComparer.OrdinalIgnoreCase);
    private readonly HashSet<Guid> _unsaved = [];

    public AccountStore(Database database, ITimer timer)
    {
        (_database, _timer) = (database, timer);
        foreach (var account in database.Query($"SELECT {Columns} FROM accounts", Read))
            Remember(account);
    }

    public Account? Find(Guid id) => _accounts.GetValueOrDefault(id);
    public Account? FindByLogin(string login) => _logins.TryGetValue(login, out var id) ? Find(id) : null;
    public Account? FindByNick(string nick) => _nicks.TryGetValue(nick, out var id) ? Find(id) : null;

    public IEnumerable<Account> FindByPartOfNick(string text) => _accounts.Values
        .Where(account => account.nick != "" && account.nick.Contains(text, StringComparison.OrdinalIgnoreCase));

    public Account Create()
    {
        var account = new Account(Guid.NewGuid(), RandomNumberGenerator.GetBytes(NewAccount.SecretSize), _timer.realtimeMs);

        // Even a power cut must not take the new account back.
        _database.Execute("PRAGMA synchronous = FULL");
        try
        {
            Save(account);
        }
        finally
        {
            _database.Execute("PRAGMA synchronous = NORMAL");
        }

        return account;
    }

    /// <summary>Replaces the account of the same id.</summary>
    public void Save(Account account)
    {
        // Changes that belong to the player's save wait for it.
        if (!_unsaved.Contains(account.id))
            Write(account);
        Replace(account);
    }

    /// <summary>Like <see cref="Save"/>, but written together with the player: nobody may get a new name and keep what it has cost.</summary>
    public void Change(Account account)
    {
        _unsaved.Add(account.id);
        Replace(account);
    }

    /// <summary>Called together with the saving of players.</summary>
    public void SaveChanges()
    {
        foreach (var id in _unsaved)
            Write(_accounts[id]);
    }

    public void ForgetChanges() => _unsaved.Clear();

    /// <summary>Anyone can have accounts made. Those that nobody uses go again.</summary>
    public void RemoveUnused()
    {
        var limitMs = _timer.realtimeMs - (long)UnusedLifetime.TotalMilliseconds;
        foreach (var account in _accounts.Values.Where(it => it is { hasPlayed: false, login: null } && it.createdMs < limitMs).ToList())
        {
            try
            {
                _database.Execute("DELETE FROM accounts WHERE id = $1", account.id.ToByteArray());
                Forget(account);
            }
            catch (SqliteException)
            {
                // A full disk keeps no server from starting. The next start tries again.
                return;
            }
        }
    }

    private void Write(Account account) => _database.Execute(
        $"REPLACE INTO accounts ({Columns}) VALUES ($1, $2, $3, $4, $5, $6, $7, $8)",
        account.id.ToByteArray(), account.secret.ToArray(), account.createdMs, account.login?.name, account.login?.tokenHash,
        account.nick, account.level, account.hasPlayed);

    private void Replace(Account account)
    {
        if (Find(account.id) is { } earlier)
            Forget(earlier);
        Remember(account);
    }

    private void Remember(Account account)
    {
        _accounts[account.id] = account;
        if (account.login is { } login)
            _logins[login.name] = account.id;
        if (account.nick != "")
            _nicks[account.nick] = account.id;
    }

    private void Forget(Account account)
    {
        _accounts.Remove(account.id);
        _nicks.Remove(account.nick);
        if (account.login is { } login)
            _logins.Remove(login.name);
    }

    private static Account Read(SqliteDataReader row) => new(
        id: new Guid(row.GetFieldValue<byte[]>(0)), secret: row.GetFieldValue<byte[]>(1), createdMs: row.GetInt64(2))
    {
        login = row.IsDBNull(3) ? null : (row.GetString(3), row.GetFieldValue<byte[]>(4)),
        nick = row.GetString(5),
        level = (uint)row.GetInt64(6),
        hasPlayed = row.GetBoolean(7),
    };
}
