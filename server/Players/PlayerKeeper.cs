namespace Tarvex.Server;

/// <summary>Loads players when they come, saves them while they are here, and lets go of them when they have been away.</summary>
public sealed class PlayerKeeper(
    ServerRealm realm, Market market, ClanKeeper clans, Leaderboards leaderboards, AccountStore accounts, LocationKeeper locations, MatchKeeper matches,
    Saves saves)
{
    private const byte Version = 1;

    /// <summary>Null when the player's save cannot be read. It stays as it is, for a version that can.</summary>
    public ServerUser? GetOrLoad(Guid id)
    {
        if (realm.FindUser(id) is { } present)
            return present;

        var user = new ServerUser(realm, id);
        user.systems = new ServerUserSystem(user, accounts, locations, market, clans, leaderboards, matches);
        var late = new CompoundSystem();
        late.Add(new LostAgentSystem(user));
        late.Add(new TaskSystem(user, locations));
        late.Add(new SpecialOfferSystem(user));
        user.lateSystems = late;
        try
        {
            if (accounts.Find(id) is { hasPlayed: false } account)
                accounts.Save(account with { hasPlayed = true });
            if (saves.Read(SaveKind.User, id) is { } saved)
                Read(user, saved);
            else
                Begin(user);
        }
        catch (Exception e)
        {
            realm.logger.LogException(e, $"User {id} cannot be loaded");
            return null;
        }

        return user;
    }

    /// <summary>All players and homes as of one moment.</summary>
    public void SaveAll()
    {
        saves.WriteTogether(() =>
        {
            foreach (var user in realm.users)
            {
                saves.Write(SaveKind.User, user.id, Write(user));
                SaveAccount(user);
            }

            locations.SaveHomes();
            market.Save();
            clans.Save();
            leaderboards.Save();
        });

        // Not before all is written: it may have failed.
        market.ForgetChanges();
        clans.ForgetChanges();
        leaderboards.ForgetChanges();
    }

    /// <summary>Only after <see cref="SaveAll"/>.</summary>
    public void Unload(ServerUser user)
    {
        locations.Leave(user);
        realm.Remove(user);
    }

    private void Begin(ServerUser user)
    {
        user.SetUpNew();
        realm.Add(user);
    }

    private void SaveAccount(ServerUser user)
    {
        var level = user.entity.growthComp?.level ?? 1;
        if (accounts.Find(user.id) is { } account && account.level != level)
            accounts.Save(account with { level = level });
    }

    private VeskSpan Write(ServerUser user)
    {
        var stream = new VeskWriteStream(8192);
        stream.WriteU8(Version);

        // Locations don't outlive the server, but the player comes back to the same spot.
        var (space, agent) = realm.GetCurrentFieldSpace(user.entity);
        stream.WriteBool(agent?.placementComp is not null);
        if (agent?.placementComp is { } placement)
        {
            stream.WriteLEB(space!.location.pinComp!.id);
            stream.WriteU8(space.location.pinComp.stage);
            stream.WriteFixed(placement.x);
            stream.WriteFixed(placement.y);
        }

        user.WriteState(stream);
        stream.WriteLEB(0);
        return stream.span;
    }

    private void Read(ServerUser user, VeskSpan saved)
    {
        var stream = new VeskReadStream(saved);
        if (stream.ReadU8() != Version)
            throw new InvalidDataException($"The save of user {user.id} has an unknown form");

        var place = stream.ReadBool()
            ? (pin: stream.ReadLEB(), stage: stream.ReadU8(), at: new FixedPoint(stream.ReadFixed(), stream.ReadFixed()))
            : default;
        user.ReadFrom(stream);
        user.ShowPlaces();
        user.KeepLevel();

        // Names are taken at once. After a kill the save may hold an earlier one, which is somebody else's by now.
        if (accounts.Find(user.id) is { nick: not "" } account)
            user.entity.EnsureNameComp().Set(account.nick);
        user.entity.RemoveLocationComp();
        realm.Add(user);

        // A match does not wait, and nobody goes flat twice.
        if (user.entity.deadComp is null && realm.refs.pinInfoSpace.GetEntity(place.pin) is { } pin && pin.kindComp?.val.IsMatch() != true)
            locations.Enter(user, pin, place.stage, at: place.at);
    }
}
