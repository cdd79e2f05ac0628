/*
 * Works out whether the reload button is shown, whether it can be used and how long a reload
 * takes. Validate derives all this from the weapon, its charge and the agent's activity. The
 * weapon slot and the game mode ask for it through their bindings, while the activity is polled in
 * Execute.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Shown for weapons that need ammunition.</summary>
public sealed class ReloadButtonPresenter(
    ITarvexWorld world, ArenaWorld arenaWorld, ITickChangingObserver observer, IReactiveNodeSystem queue, IMultitouch mt)
    : HudButtonPresenter(queue, mt), IExecuteSystem
{
    private const float Near = 0.0001f;

    public bool isVisible { get; private set; }

    /// <summary>How long it takes, in ticks; 0 if nothing is missing.</summary>
    public uint duration { get; private set; }

    /// <summary>The agent is reloading.</summary>
    public bool isAnimated { get; private set; }

    public void Execute()
    {
        // Groups from the left, as (activity == Reload) == isAnimated: it leaves when the flag
        // already matches, so the flip below brings it in line.
        if (arenaWorld.myAgent.GetActivity() == ActivityType.Reload == isAnimated)
            return;

        isAnimated = !isAnimated;
        SetDirty();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        if (world.me.equipment is { slots: [var weapon, ..] })
            With(observer).Bind(weapon, SetDirty);
        Bind(arenaWorld.gameModeChangedSignal, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        var weapon = world.me.GetWeapon(WeaponExtensions.WeaponGetContext.Battle);
        isVisible = weapon is { info.charge: not null, weaponComp: { } kind } && !kind.style.IsMeleeOrFist();
        duration = 0;
        var canReload = false;
        if (isVisible && weapon is { info: { charge: { } charge } info, slot.stack: { } stack } && stack.charge < charge.capacity)
        {
            duration = (uint)QzMath.DecByPercent(charge.duration, world.me.GetPerkValue(PerkBonusKind.ReloadSpeed), Near);
            // A weapon that wears out cannot be reloaded at durability 0, though its duration is
            // still worked out. A full one, say 30 of 30, keeps duration 0.
            canReload = arenaWorld.myAgent.GetActivity() != ActivityType.Reload && arenaWorld.arenaGameMode == ArenaGameMode.Battle
                && (info.durable is null || stack.durability > 0);
        }

        isEnabled.Set(canReload);
        isScaled.Set(_isPressed && canReload);
    }
}
