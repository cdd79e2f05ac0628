namespace Tarvex.Server;

/// <summary>A clan with its chat, its members, and those who may become members. It is there whether they are or not.</summary>
public sealed class ServerClan : IServerClan
{
    private const byte FirstVersion = 1;
    private const byte Version = 2;
    private static readonly int[] WireIds = [StateSpaceId.ClanMember, StateSpaceId.Clan, StateSpaceId.ClanBuilding];

    /// <summary>All that members see, in the order of the wire ids.</summary>
    private readonly ITickingSpace[] _spaces;
    private readonly KeptSpaces _kept;

    public ServerClan(ServerRealm realm, Guid id)
    {
        this.id = id;
        var space = new ClanSpace(realm.ticker, realm);
        memberSpace = new ClanMemberSpace(realm.ticker, realm);
        buildingSpace = new BuildingSpace(realm.ticker, realm);
        entity = space.EnsureEntity(ServerWorld.MyClanId);
        _spaces = [memberSpace, space, buildingSpace];
        _kept = new KeptSpaces([.. WireIds.Zip(_spaces)]);
    }

    public Guid id { get; }
    public ClanEntity entity { get; }
    public ClanMemberSpace memberSpace { get; }
    public BuildingSpace buildingSpace { get; }

    /// <summary>Players whom the clan has asked.</summary>
    public List<Guid> invites { get; } = [];

    /// <summary>Players who have asked the clan.</summary>
    public List<Guid> requests { get; } = [];

    public string name => entity.nameComp?.nick ?? "";
    public ClanInfoComponent info => entity.EnsureInfoComp();
    public ChatBuffer chat => entity.EnsureChatComp().buffer;
    public bool isFull => memberSpace.count >= info.capacity;
    public Tick changedTick => _spaces.Max(space => space.changedTick);

    /// <summary>As many as the beds in its house hold.</summary>
    public void FitCapacity() => info.Set(info.description, info.image, info.access, ClanHouse.CountBeds(buildingSpace) * ClanHouse.MembersPerBed);

    public ClanMembershipStatus GetStatus(Guid user) =>
        invites.Contains(user) ? ClanMembershipStatus.Invited
        : requests.Contains(user) ? ClanMembershipStatus.Requested
        : ClanMembershipStatus.None;

    /// <summary>Writes into a state packet what leads a client from the clan it knows to its present one. Either can be none.</summary>
    public static void Write(VeskWriteStream stream, ServerClan? known, ServerClan? clan)
    {
        for (var i = 0; i < WireIds.Length; i++)
        {
            var (wireId, space) = (WireIds[i], clan?._spaces[i]);
            if (clan != known)
            {
                stream.WriteILEB(-wireId);
                if (space is null)
                    stream.WriteLEB(0);
                else
                    stream.WriteSpace(space);
            }
            else if (space?.IsChanged() == true)
            {
                stream.WriteILEB(wireId);
                stream.WriteDelta(space);
            }
        }
    }

    public static ServerClan Load(ServerRealm realm, VeskSpan saved)
    {
        var stream = new VeskReadStream(saved);
        var version = stream.ReadU8();
        if (version is not (FirstVersion or Version))
            throw new InvalidDataException("The save has an unknown form");

        var clan = new ServerClan(realm, stream.ReadGuid());
        clan._kept.ReadFrom(version == Version ? stream : new VeskReadStream(FirstForm.ConvertSpaces(stream, WireIds)));
        foreach (var users in new[] { clan.invites, clan.requests })
        {
            for (var left = stream.ReadLEB(); left > 0; left--)
                users.Add(stream.ReadGuid());
        }

        foreach (var member in clan.memberSpace)
            member.RemoveOnlineComp();
        clan.BringBackTimers();
        return clan;
    }

    public VeskSpan Save()
    {
        var stream = new VeskWriteStream(4096);
        stream.WriteU8(Version);
        stream.WriteGuid(id);
        _kept.WriteTo(stream);
        foreach (var users in new[] { invites, requests })
        {
            stream.WriteLEB((uint)users.Count);
            foreach (var user in users)
                stream.WriteGuid(user);
        }

        return stream.span;
    }
}
