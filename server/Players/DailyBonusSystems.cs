/*
 * Lays out a row of presents and pays them out one at a time. The two systems meet in
 * dailyBonusUpdateComp: taking a present raises nextIndex and moves nextTick to the next roll.
 */
namespace Tarvex.Server;

/// <summary>Lays out the week's presents, and begins anew when all are taken.</summary>
public sealed class DailyBonusSystem(ServerUser user) : IExecuteSystem
{
    private static readonly uint[] Presents = [5, 5, 10, 10, 15, 15, 30];

    public void Execute()
    {
        var update = user.entity.dailyBonusUpdateComp;
        // Both conditions must be over: with seven presents, a nextIndex of 7 means all are taken,
        // but the old row stays until nextTick has come.
        if (update is not null && (update.nextIndex < Presents.Length || update.nextTick > user.entity.currentTick))
            return;

        var slots = user.entity.EnsureDailyBonusComp().container;
        slots.SetSize((uint)Presents.Length);
        for (var i = 0; i < Presents.Length; i++)
            slots.slots[i].Set(new InventoryStack(InventoryExtensions.ChachingItemId, Presents[i]));
        user.entity.SetDailyBonusUpdate(user.entity.currentTick, 0);
    }
}

public sealed class TakeDailyBonusSystem(ServerUser user) : UserTaskSystem<InputTakeDailyBonusComponent>(user)
{
    protected override bool Execute(InputTakeDailyBonusComponent command)
    {
        var entity = _user.entity;
        if (entity.CanTakeDailyBonus(_user.taskSpace) != UserExtensions.CanTakeDailyBonusResult.Ok)
            return false;

        var update = entity.dailyBonusUpdateComp!;
        // The amount is read before Set raises nextIndex. The other way round, the first present
        // would be skipped and the last would reach past the row.
        entity.AddMoney(0, entity.dailyBonusComp!.slots[(int)update.nextIndex].count);
        update.Set(entity.currentTick.GetNextRollTick(_realm.refs.globalEntity.dailyBonusComp!.rollPeriodMs), update.nextIndex + 1);
        return true;
    }
}
