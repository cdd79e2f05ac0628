/*
 * Turns the weapon in hand into what the attack button shows: an icon, a charge text and a
 * durability fraction. A change of inventory, equipment or game mode marks the presenter dirty,
 * and Validate then works everything out again, with ValidateSlot doing the weapon part. A press
 * adds only a vibration here.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Shows the weapon in hand. One that is worn out fights no better than bare fists, so it looks like them.</summary>
public sealed class AttackButtonPresenter(
    ITarvexWorld world, ArenaWorld arenaWorld, ITickChangingObserver observer, IReactiveNodeSystem queue, IMultitouch mt, IVibrator vibrator)
    : HudButtonPresenter(queue, mt)
{
    public string chargeCurrentText { get; private set; } = "";
    public string chargeMaxText { get; private set; } = "";
    public string stackIconName { get; private set; } = "";

    /// <summary>From 0 to 1.</summary>
    public float durabilityValue { get; private set; }
    public bool isChargeVisible { get; private set; }
    public bool isDurabilityVisible { get; private set; }
    public bool isStackVisible { get; private set; }

    protected override void OnAttached()
    {
        base.OnAttached();
        With(observer).Bind(world.me.inventory, SetDirty);
        With(observer).Bind(world.me.equipment, SetDirty);
        Bind(arenaWorld.gameModeChangedSignal, SetDirty);
    }

    protected override void OnPointerDownPressed()
    {
        // isEnabled holds what the last Validate found, so the device vibrates only if the game
        // mode was Battle then.
        if (isEnabled)
            vibrator.TryVibrate(Vibrator.Type.PlayerAttack);
    }

    protected override void Validate()
    {
        base.Validate();
        ValidateSlot();
        isScaled.Set(_isPressed);
        isEnabled.Set(arenaWorld.arenaGameMode == ArenaGameMode.Battle);
    }

    private void ValidateSlot()
    {
        // Cleared first, so that each early return below leaves the look of bare hands. Texts and
        // durabilityValue keep their old values then; the flags tell whether they count.
        isStackVisible = isChargeVisible = isDurabilityVisible = false;
        var weapon = world.me.GetWeapon(WeaponExtensions.WeaponGetContext.UI);
        // Both the item's full durability and what is left of the stack must be above zero, which
        // also keeps the division below from dividing by zero. With 30 left of 120,
        // durabilityValue becomes 0.25.
        if (weapon is not { info: { durable.durability: > 0 and var durability } info, slot: { isEmpty: false, stack.durability: > 0 } slot }
            || info.id == TarvexRefsWorld.FistsItemId)
            return;

        (isStackVisible, stackIconName) = (true, info.GetIconName());
        (isDurabilityVisible, durabilityValue) = (true, (float)slot.stack.durability / durability);
        // A weapon without charge keeps its icon and durability bar and merely goes without the
        // charge text.
        if (info.charge is not { } charge)
            return;

        isChargeVisible = true;
        (chargeCurrentText, chargeMaxText) = (slot.stack.charge.ToPooledString(), charge.capacity.ToPooledString());
    }
}
