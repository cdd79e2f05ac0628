namespace Tarvex.Server;

/// <summary>All clans, and who belongs to which. Players may come and go while they are away, so this counts and not what they hold.</summary>
public sealed class ClanKeeper
{
    /// <summary>How many players can be asked, and can ask, at a time.</summary>
    public const int MaxWaiting = 50;

    /// <summary>How many players or clans an answer names.</summary>
    public const int MaxFound = 50;

    private readonly ServerRealm _realm;
    private readonly AccountStore _accounts;
    private readonly Saves _saves;
    private readonly Dictionary<Guid, ServerClan> _clansByMember = [];
    private readonly HashSet<Guid> _unsaved = [];
    private Tick _savedTick;

    public ClanKeeper(ServerRealm realm, AccountStore accounts, Saves saves)
    {
        (_realm, _accounts, _saves) = (realm, accounts, saves);
        saves.ReadEach(SaveKind.Clan, state =>
        {
            var clan = ServerClan.Load(realm, state);
            ClanHouse.Furnish(clan.buildingSpace);
            List<Guid> members = [.. clan.memberSpace.entities.Select(member => member.userComp!.id)];
            realm.Add(clan);
            foreach (var member in members)
                _clansByMember[member] = clan;
        });
    }

    public ServerClan? FindOf(Guid user) => _clansByMember.GetValueOrDefault(user);

    /// <summary>The clans whose name has the text in it, first those that have room.</summary>
    public IEnumerable<ServerClan> Find(string text) => _realm.clans
        .Where(clan => clan.name.Contains(text, StringComparison.OrdinalIgnoreCase))
        .OrderBy(clan => clan.isFull)
        .ThenByDescending(clan => clan.memberSpace.count);

    public ServerClan Create(ServerUser founder, string name, string description, ClanImage image, ClanAccess access)
    {
        var clan = new ServerClan(_realm, Guid.NewGuid());
        clan.entity.SetName(name).SetInfo(description, image, access, capacity: 0);
        ClanHouse.Furnish(clan.buildingSpace);
        clan.FitCapacity();
        _realm.Add(clan);
        Add(clan, founder.id, ClanMemberRole.Admin);
        return clan;
    }

    /// <summary>The player must not have a clan yet.</summary>
    public void Add(ServerClan clan, Guid user, ClanMemberRole role = ClanMemberRole.User)
    {
        foreach (var other in _realm.clans)
        {
            if (other.invites.Remove(user) | other.requests.Remove(user))
                NoteChange(other);
        }

        var account = _accounts.Find(user);
        clan.memberSpace.CreateEntity().SetUser(user, role, account?.nick ?? "", account?.level ?? 1);
        clan.chat.Next().SetJoinedClanMessage(account?.nick ?? "");
        _clansByMember.Add(user, clan);
    }

    /// <summary>With the last member goes the clan.</summary>
    public void Remove(ServerClan clan, Guid user)
    {
        if (clan.FindMember(user) is not { } member)
            return;

        clan.chat.Next().SetLeftClanMessage(member.userComp!.name);
        member.Destroy();
        _clansByMember.Remove(user);
        if (clan.memberSpace.count > 0)
            return;

        _realm.Remove(clan);
        NoteChange(clan);
    }

    /// <summary>Only for what is not in the clan's spaces: changes there are found by themselves.</summary>
    public void NoteChange(ServerClan clan) => _unsaved.Add(clan.id);

    /// <summary>Called together with the saving of players: whoever founds a clan pays for it.</summary>
    public void Save()
    {
        foreach (var clan in _realm.clans)
        {
            if (clan.changedTick >= _savedTick)
                NoteChange(clan);
        }

        foreach (var id in _unsaved)
        {
            if (_realm.FindClan(id) is { } clan)
                _saves.Write(SaveKind.Clan, id, clan.Save());
            else
            {
                _saves.Remove(SaveKind.Clan, id);
                _saves.Remove(SaveKind.Home, id);
            }
        }
    }

    public void ForgetChanges()
    {
        // Saving comes before the rules of a tick.
        _savedTick = _realm.ticker.currentTick;
        _unsaved.Clear();
    }
}
