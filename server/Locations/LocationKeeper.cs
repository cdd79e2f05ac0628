using Tarvex.Core.Systems.Field;

namespace Tarvex.Server;

/// <summary>Starts a location when a player comes, runs it, and removes it when nobody needs it any more.</summary>
public sealed class LocationKeeper(ServerRealm realm, HomeStore homes)
{
    /// <summary>What runs for one location. A place of one player's own, or of one clan, has an owner.</summary>
    private sealed record Running(LocationEntity location, FieldSystem system, Guid owner)
    {
        /// <summary>When it was last saved, and with how many buildings.</summary>
        public (Tick tick, uint buildings) saved { get; set; }

        public bool isQuiet { get; set; }

        public (Tick tick, uint buildings) DescribeBuildings()
        {
            var (tick, count) = (Tick.Zero, 0u);
            foreach (var entity in system.fieldSpace)
            {
                if (entity.buildingComp is not null)
                    (tick, count) = (entity.changedTick > tick ? entity.changedTick : tick, count + 1);
            }

            return (tick, count);
        }
    }

    private const uint MaxPlayers = 20;

    private readonly List<Running> _running = [];

    public bool IsFull(LocationEntity location, ServerUser user) =>
        location.EnsureFieldComp().space.players.count >= MaxPlayers || location.GetKind().IsFarmCoop() && !location.HasPlaceFor(user);

    /// <summary>
    /// The running locations among which the player can choose. Of a farm for clans, those to which somebody of the clan belongs; of another farm, only
    /// the one that the player would come to, since the map counts down to its end.
    /// </summary>
    public IEnumerable<LocationEntity> Find(PinInfoEntity pin, byte stage, ServerUser user) => pin.kindComp?.val switch
    {
        PinKind.FarmPVESolo or PinKind.FarmPVPSolo => FindFor(user, pin, stage) is { } farm ? [farm] : [],
        PinKind.FarmPVECoop or PinKind.FarmPVPCoop => FindShared(pin, stage).Where(it => it.GetMates(user.clan).Count > 0),
        _ => FindShared(pin, stage),
    };

    /// <summary>Where the player belongs until it ends; only farms for clans hold their visitors.</summary>
    public LocationEntity? FindRoom(ServerUser user, PinInfoEntity pin, byte stage) =>
        FindShared(pin, stage).FirstOrDefault(it => it.GetKind().IsFarmCoop() && it.IsRoomOf(user) && it.IsRoomOf(user.clan));

    /// <summary>Takes the player to a place, out of the present one. False when the place has no location.</summary>
    public bool Enter(ServerUser user, PinInfoEntity pin, byte stage = 1, LocationEntity? chosen = null, FixedPoint? at = null)
    {
        var location = chosen ?? FindFor(user, pin, stage) ?? Start(pin, user, stage);
        if (location is null)
            return false;

        Leave(user);
        if (pin.kindComp?.val is PinKind.Home or PinKind.Downtown && user.entity.healthComp is { val: > 0 } health)
            health.Set((int)health.max, health.max);
        var agent = location.EnsureFieldComp().space.CreateAgent(user, at);
        user.entity.SetPin(pin.id, pin.DeduceOwner()).SetLocation(location.id, agent.id);
        user.eventSpace.CreateEntity().SetPinEntered(pin.id);
        location.EnsureChatComp().buffer.Next().SetEnteredLocationMessage(user.entity.nameComp?.nick ?? "");

        user.TrackEconomy(TrackAction.Enter);

        // At once: the next of the clan may come in the same tick.
        location.ActualizeTrace();
        location.EnsureLocationStatsComp().CountEntry(user.id, (int)((realm.ticker.currentTick - location.createdComp!.tick) / TimeExtensions.TicksPerSecond));
        return true;
    }

    /// <summary>Takes the player back to where they were, unless all is over there. Groups of a clan meet in one place again.</summary>
    public void Return(ServerUser user, Spot spot)
    {
        if (realm.refs.pinInfoSpace.GetEntity(spot.pin) is not { kindComp: { } kind } pin || kind.val.IsMatch()
            || kind.val == PinKind.SoloTask && !user.IsExpectedAt(pin))
            return;

        LocationEntity? place = null;
        if (kind.val.IsFarmCoop() && spot.room != Guid.Empty)
        {
            place = FindShared(pin, spot.stage).FirstOrDefault(it => it.guidComp?.val == spot.room) ?? Start(pin, user, spot.stage, spot.room);
            if (place is not null && IsFull(place, user))
                place = null;
        }

        place ??= FindFor(user, pin, spot.stage) ?? Start(pin, user, spot.stage);
        if (place is null)
            return;

        // A place that has begun anew has its guards again, also around the old spot: there, the player starts at the entrance. While leaving is
        // blocked, the player cannot die either, and the story goes on from the old spot.
        var isSafe = place.IsRoomOf(user) || user.entity.leaveBlockComp is not null
            || !place.EnsureFieldComp().space.enemies.Any(it => it.enemyComp!.team != Team.Player);
        Enter(user, pin, spot.stage, place, isSafe ? spot.at : null);
    }

    /// <summary>Null when the place has no location.</summary>
    /// <param name="user">Whose home it is, or whose clan's house.</param>
    /// <param name="guid">What to call the location; by itself it gets a new one.</param>
    public LocationEntity? Start(PinInfoEntity pin, ServerUser user, byte stage = 1, Guid? guid = null)
    {
        if (pin.StageInfoComp(stage) is not StageInfoComponent<PinInfoEntity> { fields.Count: > 0 } plan
            || pin.DeduceOwner() == PinOwner.Clan && user.clan is null)
            return null;

        var kind = pin.kindComp?.val ?? PinKind.Unknown;
        var location = realm.locationSpace.CreateEntity()
            .SetInfo(plan.fields[QzRandom.global.Range(0, plan.fields.Count - 1)])
            .SetPin(pin.id, stage)
            .SetGuid(guid ?? Guid.NewGuid())
            .SetCreated(realm.ticker.currentTick);
        location.EnsureChatComp();
        location.EnsureEventBusComp();
        if (pin.peaceComp is null)
            location.SetRebornMobs();
        if (kind.IsPVP())
            location.SetPvp();
        if (kind.IsMatch() || kind.IsFarmCoop() || kind.IsTask())
            location.EnsureBookSpawnComp();

        var space = location.EnsureFieldComp().space;
        space.Fill(plan, realm, location.IsHome() ? user.entity.homeComp?.tier ?? 1 : ClanHouse.RoomCount);
        if (IsKept(kind) && !TryLoadHome(GetOwner(user, pin), space, user))
        {
            location.Destroy();
            return null;
        }

        var system = new FieldSystem(space, realm, new ServerFieldContext());
        system.Startup();
        _running.Add(new Running(location, system, GetOwner(user, pin)));
        return location;
    }

    /// <summary>Takes the player out of the present location; the place on the map stays.</summary>
    public void Leave(ServerUser user)
    {
        user.TrackHome();
        realm.GetCurrentFieldSpace(user.entity).agent?.Destroy();
        user.entity.RemoveLocationComp();
    }

    /// <summary>Players who stay away come back on the map, but at home or in town just where they were.</summary>
    public void LeaveDanger(ServerUser user)
    {
        if (realm.GetCurrentFieldSpace(user.entity).space?.location.GetPinInfo() is { peace: null } pin
            && pin.DeduceOwner() != PinOwner.Local)
            Leave(user);
    }

    public void Execute()
    {
        // Where nobody is and nothing happens, once a second is enough.
        var isSecond = (uint)realm.ticker.currentTick % TimeExtensions.TicksPerSecond == 0;
        foreach (var running in _running)
        {
            var isEmpty = running.system.fieldSpace.players.count == 0;
            if (isEmpty && running.isQuiet && !isSecond)
                continue;

            running.system.Execute();
            if (isSecond)
                running.isQuiet = isEmpty && running.system.fieldSpace.IsQuiet();
        }
    }

    /// <summary>Before the server ends, and now and then: homes go on as they were left.</summary>
    public void SaveHomes()
    {
        foreach (var running in _running)
        {
            if (IsKept(running) && running.DescribeBuildings() is var (changed, count) && (changed >= running.saved.tick || count != running.saved.buildings))
                homes.Save(running.owner, running.system.fieldSpace);
        }
    }

    public void ForgetChanges()
    {
        foreach (var running in _running)
        {
            if (IsKept(running))
                running.saved = (realm.ticker.currentTick, running.DescribeBuildings().buildings);
        }
    }

    /// <summary>Only after <see cref="SaveHomes"/>.</summary>
    public void RemoveEmpty()
    {
        for (var i = _running.Count - 1; i >= 0; i--)
        {
            var running = _running[i];
            if (running.system.fieldSpace.players.count > 0 || running.location.holdComp?.tick > realm.ticker.currentTick)
                continue;

            running.system.Cleanup();
            running.location.Destroy();
            _running.RemoveAt(i);
        }
    }

    private bool IsKept(Running running) =>
        IsKept(running.location.GetKind()) && (running.location.IsHome() || realm.FindClan(running.owner) is not null);

    /// <summary>A home that cannot be read stays closed: an empty one would take its place in the next save.</summary>
    private bool TryLoadHome(Guid owner, FieldSpace space, ServerUser user)
    {
        try
        {
            homes.Load(owner, space, user);
            return true;
        }
        catch (Exception e)
        {
            realm.logger.LogException(e, $"The home of {user.entity.nameComp?.nick} ({owner}) cannot be read, and stays as it is");
            return false;
        }
    }

    private IEnumerable<LocationEntity> FindShared(PinInfoEntity pin, byte stage) => _running
        .Where(it => it.owner == Guid.Empty && it.location.pinComp is { } running && running.id == pin.id && running.stage == stage)
        .Select(it => it.location);

    private LocationEntity? FindFor(ServerUser user, PinInfoEntity pin, byte stage)
    {
        if (pin.DeduceOwner() != PinOwner.Shared)
            return _running.Find(it => it.owner == GetOwner(user, pin) && it.location.pinComp?.id == pin.id)?.location;

        var open = FindShared(pin, stage).Where(it => !IsFull(it, user)).ToList();
        return pin.kindComp?.val switch
        {
            PinKind.FarmPVECoop or PinKind.FarmPVPCoop =>
                FindRoom(user, pin, stage) ?? open.Find(it => it.IsBeingFoundedBy(user.clan))
                ?? open.Find(it => it.IsNewFor(user.clan) && IsWorthwhile(it, user)),
            PinKind.FarmPVESolo or PinKind.FarmPVPSolo => open.Find(it => it.HasLossesOf(user)) ?? open.Find(it => IsWorthwhile(it, user)),
            _ => open.FirstOrDefault(),
        };
    }

    private bool IsWorthwhile(LocationEntity farm, ServerUser user) =>
        !farm.IsEmptied() && !user.IsTooLateFor(farm) && (!farm.GetKind().IsPVP() || IsAmongEquals(farm, user));

    /// <summary>Where players fight each other, they only meet others of their tier: a beginner would not last three seconds.</summary>
    private bool IsAmongEquals(LocationEntity location, ServerUser user) => location.EnsureFieldComp().space.entities
        .Where(entity => entity.playerComp is not null)
        .All(entity => realm.FindUser(entity.playerComp!.user)?.entity.GetTier() is not { } tier || tier == user.entity.GetTier());

    private static Guid GetOwner(ServerUser user, PinInfoEntity pin) => pin.DeduceOwner() switch
    {
        PinOwner.Local => user.id,
        PinOwner.Clan => user.clan?.id ?? Guid.Empty,
        _ => Guid.Empty,
    };

    /// <summary>Whether what is built there is saved.</summary>
    private static bool IsKept(PinKind kind) => kind is PinKind.Home or PinKind.Clan;
}
