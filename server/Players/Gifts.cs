namespace Tarvex.Server;

/// <summary>Things that players get without having picked them up.</summary>
public static class Gifts
{
    /// <summary>Into the bag, and what finds no place there into the inbox.</summary>
    public static void Give(this ServerUser user, uint itemId, uint count)
    {
        var left = count - (user.entity.inventoryComp?.AddStack(itemId, count) ?? 0);
        if (left > 0)
            user.AddToInbox(itemId, left);
    }

    public static InboxEntity AddToInbox(this ServerUser user, uint itemId, uint count) =>
        user.inboxSpace.CreateEntity().SetItem(itemId, count).SetCreated(user.entity.currentTick).SetUnacked();

    public static void Reward(this ServerUser user, TaskInfoEntity task)
    {
        user.entity.AddMoney(task.bollarsComp?.val ?? 0, 0);
        foreach (var stack in task.recipeComp?.stacks ?? [])
            user.Give(stack.itemId, stack.count);

        if (task.experienceComp is { } experience)
        {
            user.entity.AddXp(experience.val);
            user.eventSpace.CreateEntity().SetExpEarned(experience.val);
        }

        if (task.diaryExperienceComp is { } diary && user.entity.IsDiaryActive())
            user.entity.AddDiaryExp(diary.val, user.eventSpace);
    }
}

public sealed class TakeInboxSystem(ServerUser user) : UserTaskSystem<InputTakeInboxComponent>(user)
{
    protected override bool Execute(InputTakeInboxComponent command)
    {
        if (_user.inboxSpace[command.inboxId] is not { itemComp: { } item } entry
            || _user.entity.inventoryComp?.CanAcceptStackCount(_realm.refs, item.id, item.count) != true)
            return false;

        _user.entity.inventoryComp.AddStack(item.id, item.count);
        entry.Destroy();
        return true;
    }
}

public sealed class InboxAckSystem(ServerUser user) : UserCommandSystem<InputInboxAckComponent>(user)
{
    protected override void Execute(InputInboxAckComponent command)
    {
        foreach (var entry in _user.inboxSpace)
            entry.RemoveUnackedComp();
    }
}
