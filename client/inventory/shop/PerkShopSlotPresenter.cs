/*
 * Works out what one cell of the perk shop shows. Attaching binds the player's perks to SetDirty,
 * and Validate compares the cell's index with the number of perk slots to choose its state.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

public enum PerkShopSlotState
{
    Blocked = 0,
    Empty = 1,

    /// <summary>The next one to buy.</summary>
    Upgradable = 2,
    Active = 3,
}

public sealed class PerkShopSlotPresenter(uint index, ITarvexCore core, TarvexAppFlow flow) : TarvexSingleReactivePresenter(flow.rps)
{
    public PerkShopSlotState state { get; private set; }

    /// <summary>Of the perk in use.</summary>
    public string iconName { get; private set; } = "";

    protected override void OnAttached()
    {
        base.OnAttached();
        With(flow.clientObserver).Bind(core.world.me.perks, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        // Until the perks exist, icon and state keep their previous values.
        if (core.world.me.perks is not { } perks)
            return;

        var perk = core.refs.perkInfo[perks.GetSlotOrDefault(index)?.id ?? 0];
        iconName = perk?.icon?.name ?? "";
        // With 3 slots, cells 0 to 2 are Empty or Active, 3 is Upgradable and 4 is Blocked.
        state = index > perks.slots.Count ? PerkShopSlotState.Blocked
            : index == perks.slots.Count ? PerkShopSlotState.Upgradable
            : perk is null ? PerkShopSlotState.Empty : PerkShopSlotState.Active;
    }
}
