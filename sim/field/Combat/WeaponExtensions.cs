/*
 * Finds the weapon in the first equipment slot, for users and for field agents, as full or
 * read-only values. The public GetWeapon methods all end in the private one, which chooses between
 * the item, bare hands and nothing. The context decides: UI shows what lies in the slot even when
 * broken, while other contexts give bare hands for an empty slot, a broken weapon or an item that
 * is no weapon. GetWeaponInfo makes a similar choice from read-only data, and ExchangeBrokenWeapon
 * swaps in a backup.
 */
namespace Tarvex.Core;

/// <summary>What an agent fights with: the first slot of its equipment decides, and bare hands where that is no use.</summary>
public static partial class WeaponExtensions
{
    /// <summary>
    /// The order is the order of preference: Quick is tried before Quick2.
    /// </summary>
    private static readonly uint[] BackupSlots = [EquipmentSlot.Quick, EquipmentSlot.Quick2];

    /// <summary>A weapon with the slot that it lies in. Bare hands keep the slot.</summary>
    public readonly struct Weapon(InventorySlot? slot, ItemInfoEntity? info, InventoryStack stack)
    {
        public static readonly Weapon empty = default;

        public readonly InventorySlot? slot = slot;
        public readonly ItemInfoEntity? info = info;
        public readonly ItemInfoWeaponComponent? weaponComp = info?.weaponComp;
        /// <summary>
        /// For bare hands this is the stack of the fists, while slot.stack is still what lies in
        /// the slot. Read this one to learn about the weapon in use.
        /// </summary>
        public readonly InventoryStack stack = stack;

        public bool isEmpty => slot is null || stack.isEmpty;
        /// <summary>
        /// Items without a charge component are never discharged.
        /// </summary>
        public bool isDischarged => info?.chargeComp is not null && stack.charge == 0;

        public TarvexWeapon ToReadonlyWeapon() => new(slot, info, weaponComp);
    }

    /// <summary>The same for those who only look.</summary>
    public readonly struct TarvexWeapon(ITarvexInventorySlot? slot, ITarvexItemInfoEntity? info, ITarvexItemInfoWeapon? weaponComp)
    {
        public readonly ITarvexInventorySlot? slot = slot;
        public readonly ITarvexItemInfoEntity? info = info;
        public readonly ITarvexItemInfoWeapon? weaponComp = weaponComp;
    }

    public static Weapon GetWeapon(this UserEntity user, WeaponGetContext context) =>
        GetWeapon(user.equipmentComp?.GetSlot(EquipmentSlot.Weapon), user.space.refs, context);

    public static Weapon GetWeapon(this FieldEntity agent, WeaponGetContext context) =>
        GetWeapon(agent.equipmentComp?.GetSlot(EquipmentSlot.Weapon), agent.space.refs, context);

    /// <summary>
    /// The cast means that only a UserEntity will do; another implementation of the interface would
    /// throw.
    /// </summary>
    public static TarvexWeapon GetWeapon(this ITarvexUserEntity user, WeaponGetContext context) =>
        ((UserEntity)user).GetWeapon(context).ToReadonlyWeapon();

    public static TarvexWeapon GetWeapon(this ITarvexFieldEntity agent, WeaponGetContext context) =>
        ((FieldEntity)agent).GetWeapon(context).ToReadonlyWeapon();

    /// <summary>
    /// Unlike GetWeapon, this returns fists for an empty slot even for UI, and for UI it also
    /// returns an item that is no weapon. Null comes back when the equipment is missing or has too
    /// few slots.
    /// </summary>
    public static ITarvexItemInfoEntity? GetWeaponInfo(this ITarvexFieldEntity agent, WeaponGetContext context)
    {
        if (agent.equipment is not { slots.Count: > EquipmentSlot.Weapon } equipment)
            return null;

        var refs = ((FieldEntity)agent).space.refs;
        var fists = refs.itemInfo[refs.fistsStack.itemId];
        var stack = equipment.slots[EquipmentSlot.Weapon].stack;
        var info = stack.itemId == 0 ? fists : refs.itemInfo[stack.itemId];
        if (context == WeaponGetContext.UI)
            return info;

        var isBroken = info?.durable is not null && stack.durability == 0;
        return isBroken || info?.weapon is null ? fists : info;
    }

    /// <summary>
    /// Without an info or a slot the answer is yes. Otherwise durability and charge each count only
    /// if the item has them, and both must be above 0. They are read from the slot, since the
    /// read-only weapon has no stack of its own.
    /// </summary>
    public static bool IsUseable(this TarvexWeapon weapon) =>
        weapon is not { info: { } info, slot.stack: { } stack }
        || (info.durable is null || stack.durability > 0) && (info.charge is null || stack.charge > 0);

    /// <summary>
    /// Relies on the order of WeaponStyle: melee styles and fists must come no later than
    /// LastMelee.
    /// </summary>
    public static bool IsMeleeOrFist(this WeaponStyle style) => style <= WeaponStyle.LastMelee;

    /// <summary>Draws the weapon that was kept for when the main one breaks.</summary>
    public static void ExchangeBrokenWeapon(this FieldEquipmentComponent equipment, ITarvexRefsWorld refs)
    {
        // Whether the main weapon is really broken is not checked here, so the caller has to know.
        if (equipment.GetSlot(EquipmentSlot.Weapon) is not { } main)
            return;

        foreach (var index in BackupSlots)
        {
            // Passes over empty slots, items that are no weapons, and backups that are broken
            // themselves.
            if (equipment.GetSlot(index) is not { isEmpty: false } backup || refs.itemInfo[backup.itemId] is not { weapon: not null } info
                || info.durable is not null && backup.durability == 0)
                continue;

            // Kept aside first, as the next line overwrites it. The broken weapon ends up in the
            // backup's slot, so nothing is lost.
            var broken = main.stack;
            main.Set(backup.stack);
            backup.Set(broken);
            return;
        }
    }

    private static Weapon GetWeapon(InventorySlot? slot, TarvexRefsWorld refs, WeaponGetContext context)
    {
        if (slot is null)
            return Weapon.empty;

        var info = slot.isEmpty ? null : refs.itemInfoSpace.GetEntity(slot.itemId);
        if (context == WeaponGetContext.UI)
            return info?.weaponComp is null ? Weapon.empty : new Weapon(slot, info, slot.stack);

        // Charge plays no part: a weapon with durability but no charge is still returned, and
        // isDischarged tells. At durability 0 a durable weapon gives way to fists, with the slot
        // kept.
        return info?.weaponComp is null || info.durableComp is not null && slot.durability == 0
            ? new Weapon(slot, refs.itemInfoSpace.GetEntity(refs.fistsStack.itemId), refs.fistsStack)
            : new Weapon(slot, info, slot.stack);
    }
}
