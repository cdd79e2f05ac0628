using static Tarvex.Core.UserExtensions;

namespace Tarvex.Server;

/// <summary>What the story asks about a player, and what it does for them.</summary>
public sealed class StoryScene(ServerUser user, LocationKeeper locations)
{
    private const int SpareCells = 2;
    private const string WayOut = "way_out";
    private const string MatchDesk = "ticket_office";
    private const long NewTicks = 10;

    // Since the last mark: a player may be quicker than the marks.
    private readonly HashSet<uint> _usedThings = [];
    private readonly HashSet<Type> _doneRequests = [];

    private FixedPoint _position;

    public FieldSpace? place { get; private set; }
    public FieldEntity? agent { get; private set; }
    public uint goalPin { get; set; }

    /// <summary>The place has just begun.</summary>
    public bool isNew { get; private set; }

    public bool isActive => agent?.presenceComp?.status == PlayerStatus.Active;
    public bool isAway => place is null;
    public bool hasClan => user.clan is not null;
    public bool carriesNothing => user.entity.inventoryComp!.IsEmpty();
    public uint homeTier => user.entity.homeComp?.tier ?? 0;

    public void Update()
    {
        var before = place;
        (place, agent) = user.realm.GetCurrentFieldSpace(user.entity);
        isNew = place is not null && place != before && user.entity.currentTick - place.location.createdComp!.tick <= NewTicks;
        _position = agent?.GetPosition() ?? FixedPoint.zero;

        // Things of two places may have the same id.
        if (place != before)
            _usedThings.Clear();

        foreach (var happened in user.eventSpace)
        {
            if (happened.interactedComp is { } interacted)
                _usedThings.Add(interacted.targetId);
        }

        foreach (var answer in user.operationResultSpace)
        {
            if (answer.boolResultComp?.val == 1 && FindRequest(answer.metaComp!.guid) is { } request)
                _doneRequests.Add(request.GetType());
        }
    }

    /// <summary>What the player does from here on counts for the next mark.</summary>
    public void BeginMark()
    {
        _usedThings.Clear();
        _doneRequests.Clear();
    }

    public bool IsAt(string pin) => place?.location.GetPinInfo()?.identInfo?.name == pin;

    /// <summary>Whether the player is where the present goal leads.</summary>
    public bool IsAtGoal() => place?.location.pinComp?.id == goalPin;
    public FieldEntity? Find(string ident) => place?.FindByIdent(ident);

    /// <summary>Also true when they are no longer there, since bodies disappear after a while.</summary>
    public bool AreFlat(params ReadOnlySpan<string> idents)
    {
        foreach (var ident in idents)
        {
            if (Find(ident) is { deadComp: null })
                return false;
        }

        return place is not null;
    }

    public bool AreAllFlat() =>
        place is not null && place.entities.All(it => it.deadComp is not null || it.enemyComp is not { team: not Team.Player });

    /// <summary>Whether the player has taken everything, or as much as fits.</summary>
    public bool IsEmptied(string chest) =>
        Find(chest) is { lockedComp: null, inventoryComp: { } inventory } && (inventory.IsEmpty() || user.entity.inventoryComp?.IsFull() == true);

    public bool IsFilled(string building) => FindBuilding(building)?.inventoryComp is { } inventory && !inventory.IsEmpty();
    public bool IsInArea(string area) => agent is not null && place!.namedAreas.TryGetValue(area, out var aid) && aid.Contains(_position);
    public bool IsThrowing() => agent?.activityComp?.type == ActivityType.ThrowGrenade;

    public bool Wears(string item, params ReadOnlySpan<uint> slots)
    {
        foreach (var slot in slots)
        {
            if (GetIdent(user.entity.equipmentComp?.GetSlot(slot)) == item)
                return true;
        }

        return false;
    }

    /// <summary>Also true when the player has no such item to put on.</summary>
    public bool HasPutOn(string item, params ReadOnlySpan<uint> slots) =>
        Wears(item, slots) || user.entity.inventoryComp?.slots.Any(slot => GetIdent(slot) == item) != true;

    public bool WearsBag() => user.entity.equipmentComp?.GetSlot(EquipmentSlot.Bag) is { isEmpty: false };
    public bool Owns(string item) => CountItem(item) > 0;
    public bool HasBuilt(string building) => GetBuildingId(building) is var id && user.buildingSpace[id]?.builtCountComp?.val > 0;
    public bool IsMaking(string building) => FindBuilding(building)?.workbenchComp is not null;

    public bool HasUsed(string ident) => Find(ident) is { } thing && _usedThings.Contains(thing.id);

    /// <summary>Whether such a request was carried out.</summary>
    public bool HasDone<T>() where T : IOperationComponent => _doneRequests.Contains(typeof(T));

    /// <summary>Gives what is missing, so that the next step is possible.</summary>
    public void Provide(string item, uint count)
    {
        if (user.realm.refs.itemInfoSpace.FindByIdent(item) is { } info)
            Provide([(info.id, count)]);
    }

    /// <summary>Gives what it takes to make this, unless the player has one that only needs to be put up.</summary>
    public void ProvideFor(string recipe)
    {
        if (user.realm.refs.craftInfoSpace.FindByIdent(recipe) is not { } craft
            || user.buildingSpace[craft.resultBuildingComp?.id ?? 0]?.boughtCountComp?.val > 0)
            return;

        Provide(craft.recipeComp?.stacks.Select(stack => (stack.itemId, stack.count)) ?? []);
        if (craft.priceInfoComp is { } price && price.bollars > user.entity.GetMoney(MoneyKind.Bollars))
            user.entity.AddMoney(price.bollars - user.entity.GetMoney(MoneyKind.Bollars), 0);
    }

    /// <summary>Gives what the next tier of a building still wants.</summary>
    public void ProvideParts(string building)
    {
        if (Find(building) is { collectionComp: { } collection } wreck && wreck.GetCollectionRecipe() is { } recipe)
            Provide(recipe.stacks.Zip(collection.slots, (part, slot) => (part.itemId, part.count - Math.Min(part.count, slot.count))));
    }

    /// <summary>Lets somebody talk to the player. As long as that lasts, nobody attacks.</summary>
    public void Talk(string dialog)
    {
        if (user.realm.refs.dialogInfoSpace.FindByIdent(dialog) is { } info)
            user.entity.SetDialog(info.id);
    }

    /// <summary>Finds the thing, building or spot, if it is here.</summary>
    public (uint id, TaskTargetSource source)? Locate(string? name)
    {
        if (name is null)
            return null;
        if ((name == Story.Felted ? FindFelted() : Find(name) ?? FindBuilding(name)) is { } thing)
            return (thing.id, TaskTargetSource.FieldSpace);

        return LocateSpot(name);
    }

    /// <summary>Null unless the story leads a newcomer on to another place.</summary>
    public (uint id, TaskTargetSource source)? LocateWayOut(TaskEntity task) =>
        Story.guidedTasks.Contains(task.id) && user.GetGoalPin(task) != place?.location.pinComp?.id ? Locate(WayOut) : null;

    /// <summary>Players come to the lobby to sign up, and do not see the desk from the door. Spots are also marked on the small map.</summary>
    public (uint id, TaskTargetSource source)? LocateMatchDesk() =>
        place?.location.GetKind() == PinKind.MatchLobby && user.entity.matchComp is null ? LocateSpot(MatchDesk) : null;

    public void PointAt((uint id, TaskTargetSource source)? target)
    {
        if (target is not { } found)
            user.entity.RemoveTaskTargetComp();
        else if (user.entity.taskTargetComp is not { } shown || (shown.id, shown.source) != found)
            user.entity.SetTaskTarget(found.id, found.source);
    }

    public FieldEntity? FindBuilding(string building) =>
        GetBuildingId(building) is var id and not 0 ? place?.entities.FirstOrDefault(it => it.buildingComp?.infoId == id) : null;

    /// <summary>Takes the player there, with full health.</summary>
    public void LeadTo(string pin)
    {
        if (user.realm.refs.pinInfoSpace.FindByIdent(pin) is not { } info)
            return;

        user.entity.healthComp?.Set((int)user.entity.healthComp.max, user.entity.healthComp.max);
        locations.Enter(user, info);
    }

    /// <summary>Removes what the player is already done with from a place that has begun anew, for example with the server.</summary>
    public void Forget(IEnumerable<string> gone)
    {
        foreach (var name in gone)
        {
            if (Find(name) is not { } thing)
                continue;

            if (thing.chestComp is null)
            {
                thing.Destroy();
                continue;
            }

            foreach (var slot in thing.RemoveLockedComp().EnsureInventoryComp().slots)
                slot.Clear();
        }
    }

    private void Provide(IEnumerable<(uint itemId, uint count)> things)
    {
        var needed = things.ToDictionary(thing => thing.itemId, thing => thing.count);
        var missing = needed.Select(thing => (itemId: thing.Key, count: (int)thing.Value - (int)user.entity.GetItemTotalCount(place, thing.Key)))
            .Where(thing => thing.count > 0).ToList();
        if (missing.Count == 0)
            return;

        // Other materials can wait in the inbox, but nothing that one takes along to a farm.
        var (slots, waiting) = (user.entity.inventoryComp!.slots, user.inboxSpace.count);
        foreach (var slot in slots.Where(slot => slot.GetItemInfo()?.resource is not null && !needed.ContainsKey(slot.itemId)).Reverse())
        {
            if (slots.Count(other => other.isEmpty) >= missing.Sum(thing => CountCells(thing.itemId, thing.count)) + SpareCells)
                break;

            user.AddToInbox(slot.itemId, slot.count);
            slot.Clear();
        }

        foreach (var (itemId, count) in missing)
            user.Hand(itemId, (uint)count);
        if (user.inboxSpace.count > waiting)
            Talk("full_bag");
    }

    /// <summary>How many slots so many more items take. Those that fit onto stacks take none.</summary>
    private int CountCells(uint itemId, int count)
    {
        var limit = (int)(user.realm.refs.itemInfo[itemId]?.GetStackLimit() ?? 1);
        var room = user.entity.inventoryComp!.slots.Where(slot => !slot.isEmpty && slot.itemId == itemId).Sum(slot => limit - (int)slot.count);
        return (Math.Max(0, count - room) + limit - 1) / limit;
    }

    /// <summary>The nearest mob, but the one that was chosen before as long as it stands.</summary>
    private FieldEntity? FindFelted()
    {
        var felted = place?.enemies.Where(it => it is { deadComp: null, placementComp: not null, enemyComp.team: not Team.Player });
        return felted?.MinBy(it => it.id == user.entity.taskTargetComp?.id ? 0 : 1 + (double)it.GetPosition().DistanceTo(_position));
    }

    private (uint id, TaskTargetSource source)? LocateSpot(string name) =>
        place?.info.spawnInfoSubspaceComp?.space.FindByIdent(name) is { } spot ? (spot.id, TaskTargetSource.SpawnSpace) : null;

    private IOperationComponent? FindRequest(Guid guid)
    {
        for (uint compId = 1; compId <= user.input.space.maxComponentId; compId++)
        {
            if (user.input.GetComponent(compId) is IOperationComponent request && request.guid == guid)
                return request;
        }

        return null;
    }

    private uint GetBuildingId(string building) => user.realm.refs.buildingInfoSpace.FindByIdent(building)?.id ?? 0;

    private string? GetIdent(InventorySlot? slot) =>
        slot is { isEmpty: false } ? user.realm.refs.itemInfoSpace.GetEntity(slot.itemId)?.identComp?.name : null;

    private uint CountItem(string item) => user.realm.refs.itemInfoSpace.FindByIdent(item) is { } info
        ? (uint)user.entity.GetSlots().Where(slot => !slot.isEmpty && slot.itemId == info.id).Sum(slot => slot.count)
        : 0;
}
