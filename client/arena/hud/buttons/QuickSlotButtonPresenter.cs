using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Draws the weapon that is kept there, or eats or lays what lies there.</summary>
public sealed class QuickSlotButtonPresenter(
    INotificationOwner owner, ArenaWorld arenaWorld, ITarvexCore core, ITarvexInventorySlot slot, ITarvexInventorySlot weaponSlot,
    ITickChangingObserver observer, INotificationManager notify, ISoundManager sound, IVibrator vibrator, IntentEntity intent, ArenaHands hands,
    IReactiveNodeSystem queue, IMultitouch mt) : HudButtonPresenter(queue, mt)
{
    public ITarvexItemInfoEntity? item => slot.GetItemInfo();
    public string countLabel { get; private set; } = "";
    public string stackIconName { get; private set; } = "";
    public bool isCountVisible { get; private set; }
    public bool isStackIconVisible { get; private set; }

    public void OnPointerClick()
    {
        if (slot.GetItemInfo() is not { } info)
            return;

        if (info.weapon is { } weapon)
        {
            hands.Ask(weaponSlot, () => Draw(info.id, weapon.style));
            return;
        }

        // During a blow the request waits for its end, since the moment between two blows is hard to hit. While something is being used it is refused: a second
        // click is not meant to use up two.
        var result = core.world.me.CanConsume(slot, arenaWorld.myAgent);
        var isBusy = result == UserExtensions.CanConsumeResult.NotOk && core.world.me.consumeBlock is null
            && !arenaWorld.myAgent.GetActivity().IsConsume();
        if ((isBusy || result == UserExtensions.CanConsumeResult.Ok) && info.consumable is not null)
            hands.Ask(slot, () => intent.SetConsume(slot, info.id), ActivityType.Consume);
        else if (result.GetTerm() is { } term)
            notify.Show(owner, NotificationType.NotifyError, new NotifyInfo(Lang.Tr(term), this.GetNotifyPos(NotificationType.NotifyError)));
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        With(observer).Bind(slot, SetDirty).Bind(core.world.me, SetDirty);
        Bind(arenaWorld.gameModeChangedSignal, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        var info = slot.GetItemInfo();
        isStackIconVisible = info is not null;
        isCountVisible = info is { weapon: null } && slot.stack.count > 0;
        countLabel = slot.stack.count.ToPooledString();
        stackIconName = info?.GetIconName() ?? "";
        isEnabled.Set(info is not null && arenaWorld.arenaGameMode == ArenaGameMode.Battle && core.world.me.consumeBlock is null);
        isScaled.Set(info is not null && _isPressed);
    }

    private void Draw(uint weapon, WeaponStyle style)
    {
        if (slot.stack.itemId != weapon)
            return;

        sound.Play(style.IsMeleeOrFist() ? SoundName.EquipArmor : SoundName.EquipWeapon);
        vibrator.TryVibrate(Vibrator.Type.PlayerUseQuickSlot);
        core.ops.DragItem(slot, weaponSlot);

        // The reload was meant for the weapon that has just been put away.
        if (intent.actionComp is { type: ActionIntentType.Reload })
            intent.RemoveActionComp();
    }
}
