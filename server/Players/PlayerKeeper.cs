namespace Tarvex.Server;

/// <summary>Loads players when they come, saves them while they are here, and lets go of them when they have been away.</summary>
public sealed class PlayerKeeper(
    ServerRealm realm, Market market, ClanKeeper clans, Leaderboards leaderboards, AccountStore accounts, LocationKeeper locations, MatchKeeper matches,
    Saves saves)
{
    private const byte FirstVersion = 1;
    private const byte Version = 2;

    /// <summary>Null when the player's save cannot be read. It stays as it is, for a version that can.</summary>
    public ServerUser? GetOrLoad(Guid id)
    {
        if (realm.FindUser(id) is { } present)
        {
            // The client gets the whole inbox anew, so entries may be merged now.
            present.TidyInbox();
            return present;
        }

        var user = new ServerUser(realm, id);
        user.systems = new ServerUserSystem(user, accounts, locations, market, clans, leaderboards, matches);
        var late = new CompoundSystem();
        late.Add(new LostAgentSystem(user));
        late.Add(new MatchLeaveSystem(user));
        late.Add(new HealSystem(user));
        late.Add(new TaskSystem(user, locations));
        late.Add(new TruceSystem(user));
        late.Add(new SpecialOfferSystem(user));
        user.lateSystems = late;
        try
        {
            if (accounts.Find(id) is { hasPlayed: false } account)
                accounts.Change(account with { hasPlayed = true });
            if (saves.Read(SaveKind.User, id) is { } saved)
                Read(user, saved);
            else
                Begin(user);
        }
        catch (Exception e)
        {
            realm.logger.LogException(e, $"The save of {accounts.Find(id)?.nick} ({id}) cannot be read, and stays as it is");
            locations.Leave(user);
            realm.Remove(user);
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
                Save(user);

            accounts.SaveChanges();
            locations.SaveHomes();
            market.Save();
            clans.Save();
            leaderboards.Save();
        });

        // Not before all is written: it may have failed.
        foreach (var user in realm.users)
            user.saved = (realm.ticker.currentTick, Spot.Of(user));
        accounts.ForgetChanges();
        locations.ForgetChanges();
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

    /// <summary>Only what has changed since the last save.</summary>
    private void Save(ServerUser user)
    {
        if (user.kept.IsChangedSince(user.saved.tick))
        {
            var level = user.entity.growthComp?.level ?? 1;
            if (accounts.Find(user.id) is { } account && account.level != level)
                accounts.Change(account with { level = level });

            var stream = new VeskWriteStream(8192);
            stream.WriteU8(Version);
            user.kept.WriteTo(stream);
            saves.Write(SaveKind.User, user.id, stream.span);
        }

        // Saved apart from the rest, since most players have only walked.
        var spot = Spot.Of(user);
        if (user.saved.tick == Tick.Zero || spot != user.saved.spot)
        {
            var stream = new VeskWriteStream(32);
            spot.WriteTo(stream);
            saves.Write(SaveKind.Spot, user.id, stream.span);
        }
    }

    private void Read(ServerUser user, VeskSpan saved)
    {
        var stream = new VeskReadStream(saved);
        Spot spot = default;
        switch (stream.ReadU8())
        {
            case FirstVersion:
                if (stream.ReadBool())
                    spot = Spot.ReadFrom(stream, hasRoom: false);
                user.kept.ReadFrom(new VeskReadStream(FirstForm.ConvertSpaces(stream)));
                break;
            case Version:
                user.kept.ReadFrom(stream);
                if (saves.Read(SaveKind.Spot, user.id) is { } place)
                    spot = Spot.ReadFrom(new VeskReadStream(place));
                break;
            case var version:
                throw new InvalidDataException($"Its form {version} is unknown");
        }

        user.ShowPlaces();
        user.KeepLevel();
        user.SeedRandom();
        user.BringBackTimers();
        user.TidyInbox();
        if (user.entity.lookComp is { } look && !PlayerLooks.Exists(look.gender, look.face, look.skinColor, look.woolColor, look.hairColor))
            look.Set(Gender.Male, 0, 0, 0, 0);
        user.FillPerkLevels();

        // If an earlier build was killed, the save may hold an earlier name, which is somebody else's by now.
        if (accounts.Find(user.id) is { nick: not "" } account)
            user.entity.EnsureNameComp().Set(account.nick);
        user.entity.RemoveLocationComp();
        realm.Add(user);

        // Dead players are not put back into a place, and nobody alive may be without health.
        if (user.entity.deadComp is not null)
            return;

        if (user.entity.healthComp?.val <= 0)
            user.Refresh();
        locations.Return(user, spot);
    }
}
