namespace Tarvex.Core;

public static partial class UserExtensions
{
    /// <summary>Puts items into the bag, also money. What finds no room there waits in the inbox.</summary>
    public static void Hand(this IServerUser user, uint itemId, uint count)
    {
        var left = count - (user.entity.inventoryComp?.AddStack(itemId, count) ?? 0);
        if (left > 0)
            user.AddToInbox(itemId, left);
    }

    public static InboxEntity AddToInbox(this IServerUser user, uint itemId, uint count) =>
        user.inboxSpace.CreateEntity().SetItem(itemId, count).SetCreated(user.entity.currentTick).SetUnacked();
}
