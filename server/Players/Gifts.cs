namespace Tarvex.Server;

/// <summary>Things that players get without having picked them up.</summary>
public static class Gifts
{
    private const int LongInbox = 1000;

    public static readonly uint RibbonTicks = TimeExtensions.InTicks(days: 7);

    /// <summary>Puts things into the bag, and what finds no place there into the inbox.</summary>
    public static void Give(this ServerUser user, uint itemId, uint count)
    {
        if (!user.TryUse(itemId, count))
            user.Hand(itemId, count);
    }

    /// <summary>
    /// Gives as many as fit into the bag, and returns their number. A bag that finds no room is put on: then it has some for the one worn before.
    /// </summary>
    /// <param name="itemId">Something that <see cref="UserExtensions.CanAcceptStack"/> accepts.</param>
    public static uint GiveWhatFits(this ServerUser user, uint itemId, uint count)
    {
        var (inventory, bagSlot) = (user.entity.inventoryComp!, user.entity.equipmentComp!.slots[EquipmentSlot.Bag]);
        if (inventory.AddStack(itemId, count) is var taken and > 0)
            return taken;

        var worn = bagSlot.stack;
        bagSlot.Set(new InventoryStack(itemId, 1).WithDefaults(user.realm.refs));
        inventory.container.SetSize(user.entity.GetActiveInventorySlotsCount());
        inventory.slots.AddStack(user.realm.refs, worn);
        return 1;
    }

    /// <summary>Money in rewards goes straight to the account, and ribbons decorate the messages of the player. False for everything else.</summary>
    public static bool TryUse(this ServerUser user, uint itemId, uint count)
    {
        if (user.TryDecorateChat(itemId))
            return true;
        if (user.realm.refs.itemInfo[itemId]?.IsMoney() != true)
            return false;

        var isChaching = itemId == InventoryExtensions.ChachingItemId;
        user.entity.AddMoney(isChaching ? 0 : count, isChaching ? count : 0);
        return true;
    }

    /// <summary>A ribbon lasts for a week. It does not replace a better one.</summary>
    public static bool TryDecorateChat(this ServerUser user, uint itemId)
    {
        if (GetRibbon(itemId) is not { } ribbon)
            return false;

        var (now, worn) = (user.entity.currentTick, user.entity.chatDecorationComp);
        if (worn is null || worn.expireTick <= now || GetRibbon(worn.itemId) <= ribbon)
            user.entity.SetChatDecoration(now + RibbonTicks, itemId);
        return true;

        FakeItemType? GetRibbon(uint id) =>
            user.realm.refs.itemInfo[id]?.fake?.type is >= FakeItemType.Chat2 and <= FakeItemType.Chat5 and var type ? type : null;
    }

    /// <summary>Returns what is in a parcel, and anything else as it is.</summary>
    public static IReadOnlyList<InventoryStack> Open(this ServerUser user, ITarvexInventoryStack parcel)
    {
        if (user.realm.refs.itemInfoSpace.GetEntity(parcel.itemId)?.gachaScriptComp is not { } script)
            return [new InventoryStack(parcel.itemId, parcel.count)];

        var things = new StackPool(isStackable: true);
        for (var i = 0; i < parcel.count; i++)
            user.realm.script.Invoke(script.name, things);
        return things.items;
    }

    /// <summary>
    /// Equal things that the player has seen share an entry. In a very long inbox, unseen ones do so too, or it would run out of ids.
    /// </summary>
    public static void TidyInbox(this ServerUser user)
    {
        var isLong = user.inboxSpace.count > LongInbox;
        var shared = new Dictionary<uint, InboxItemComponent>();
        foreach (var entry in user.inboxSpace.entities.ToList())
        {
            if (entry is not { itemComp: { } item, orderComp: null, disposableComp: null } || !isLong && entry.unackedComp is not null
                || shared.TryAdd(item.id, item))
                continue;

            var kept = shared[item.id];
            if (kept.count > uint.MaxValue - item.count)
                continue;

            kept.Set(item.id, kept.count + item.count);
            entry.Destroy();
        }
    }

    public static void Reward(this ServerUser user, TaskInfoEntity task)
    {
        user.entity.AddMoney(user.entity.GetBollars(task), 0);
        foreach (var stack in task.recipeComp?.stacks ?? [])
            user.Give(stack.itemId, stack.count);

        if (user.entity.GetExperience(task) is var experience and > 0)
        {
            user.entity.AddXp(experience);
            user.eventSpace.CreateEntity().SetExpEarned(experience);
        }

        if (task.diaryExperienceComp is { } diary && user.entity.IsDiaryActive())
            user.entity.AddDiaryExp(diary.val, user.eventSpace);
    }
}

public sealed class TakeInboxSystem(ServerUser user) : UserTaskSystem<InputTakeInboxComponent>(user)
{
    protected override bool Execute(InputTakeInboxComponent command)
    {
        if (_user.inboxSpace[command.inboxId] is not { itemComp: { } item } entry || !_user.entity.CanAcceptStack(item.id, 1))
            return false;

        var left = item.count - _user.GiveWhatFits(item.id, item.count);
        if (left == 0)
            entry.Destroy();
        else
            entry.SetItem(item.id, left);
        return true;
    }
}

public sealed class InboxAckSystem(ServerUser user) : ServerCommandSystem<InputInboxAckComponent>(user)
{
    protected override void Execute(InputInboxAckComponent command)
    {
        foreach (var entry in _user.inboxSpace)
            entry.RemoveUnackedComp();
        _user.TidyInbox();
    }
}
