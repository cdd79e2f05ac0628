/*
 * Keeps what agents hold, carry and wear in line with their field entities. Each of the three
 * systems is handed a field entity with its arena entity and view, reads the state anew and pushes
 * it to the view. The weapon system sets its values on every run, while the bag and dress systems
 * compare with what was applied last and do the costly work only on a difference.
 */
using Tarvex.Core;
using TarvexLib;
using static Tarvex.Core.WeaponExtensions;

namespace Game;

/// <summary>Puts weapon and grenade into the hand, and away when the hand is needed.</summary>
public sealed class ArenaWeaponSystem(ArenaWorld world, FieldUniversalSystem.ExecutionMode mode) : OwnAgentSystem(world, mode), Ostrel.IStartupSystem
{
    public void Startup() => Execute();

    protected override void Execute(ITarvexFieldEntity entity, ArenaEntity arenaEntity, ArenaAgentView view)
    {
        // The activity decides who has the hand: the grenade while aiming or throwing, nothing
        // during the activities of IsHandNeeded, and otherwise the weapon.
        var type = entity.GetActivity();
        // What is being thrown is not exchanged for the next one.
        if (type != ActivityType.ThrowGrenade)
            view.SetGrenade(entity.GetGrenadeInfo());
        var isGrenadeVisible = type is ActivityType.Aim or ActivityType.ThrowGrenade;
        view.SetGrenadeVisibility(isGrenadeVisible);

        if (entity.GetWeapon(WeaponGetContext.Battle) is { info: { } info, weaponComp: not null })
            view.SetWeapon(info);
        // Stealth hides the weapon too, except during an attack. The setter runs even if no battle
        // weapon was found above, in which case the view keeps the weapon it was last given.
        view.SetWeaponVisibility(!isGrenadeVisible && !IsHandNeeded(type) && (!entity.IsInStealth() || type == ActivityType.Attack));
    }

    private static bool IsHandNeeded(ActivityType type) =>
        type is ActivityType.Poo or ActivityType.TradePromote or ActivityType.ConsumeConfetti or ActivityType.AdWatch
        || type.IsEmote() || type.IsUnlock();
}

/// <summary>Straps the bag onto the back. It does not fit into a hiding place.</summary>
public sealed class ArenaBagSystem(ArenaWorld world, FieldUniversalSystem.ExecutionMode mode) : OwnAgentSystem(world, mode)
{
    protected override void Execute(ITarvexFieldEntity entity, ArenaEntity arenaEntity, ArenaAgentView view)
    {
        // The count must exceed the bag's index, or reading that slot below would be out of range.
        // Without such a slot the bag stays as it is.
        if (entity.equipment is not { slots.Count: > EquipmentSlot.Bag } equipment)
            return;

        var info = entity.IsInStealth() ? null : equipment.slots[EquipmentSlot.Bag].GetItemInfo();
        // The comparison keeps a new BagView from being taken on each run. In stealth the info is
        // null, so the view is given no bag at all until the agent comes out again.
        if (info != view.util.currentBagInfo)
            view.util.SetBag(info is null ? null : _world.TakeItem<BagView>(info), info);
    }
}

/// <summary>Builds the bodies of players anew when they have changed their clothes.</summary>
public sealed class ArenaDressSystem(ArenaWorld world, FieldUniversalSystem.ExecutionMode mode) : FieldUniversalAgentSystem(world, mode)
{
    /// <summary>
    /// Both lists are reused from one player to the next, so their content counts only until the
    /// next Fill.
    /// </summary>
    private readonly List<string> _partNames = [];
    private readonly List<string> _colorNames = [];
    private Ostrel.QzInject.Lazy<TarvexAppView> _lazyView;

    protected override bool NeedClientExecute(ITarvexFieldEntity entity) => false;

    protected override void Execute(ITarvexFieldEntity entity, ArenaEntity arenaEntity, ArenaAgentView view)
    {
        if (!entity.IsKindOfPlayer() || entity.equipment is null)
            return;

        var look = entity.FromAgent();
        // Without a dress component the left side is null, so a player seen for the first time
        // gets a body as well.
        if (arenaEntity.dressComp?.meshInfo == look)
            return;

        // Remembers the look, so that the next run finds it equal and does not build the same mesh
        // again.
        arenaEntity.SetDress(look);
        look.Fill(_partNames, _colorNames);
        MeshExtensions.BuildAndSetMeshWithOutline(
            view.meshRenderer, view.outlineMeshRenderer, _lazyView.instance!.meshProvider, _partNames, _colorNames);
    }
}
