using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Lets the player sneak under a hamper, or come out again. A click sets the intent at once, without waiting for a tick.</summary>
public sealed class StealthButtonPresenter(
    ITarvexCore core, ITickChangingObserver observer, IReactiveNodeSystem queue, ISoundManager sound, IntentEntity intent, IMultitouch mt)
    : HudButtonPresenter(queue, mt)
{
    /// <summary>Matches have no place to hide.</summary>
    public bool isVisible { get; private set; }

    /// <summary>The player is hidden.</summary>
    public bool isActive { get; private set; }

    public void OnClicked()
    {
        sound.Play(SoundName.UiClick);
        intent.SetStealth();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        With(observer).Bind(core.world.me.stats, SetDirty);
        isVisible = core.refs.pinInfo[core.world.me.pin?.id ?? 0]?.kind?.val != PinKind.Match;
    }

    protected override void Validate()
    {
        base.Validate();
        isActive = core.world.me.IsInStealth();
        isScaled.Set(_isPressed);
        isEnabled.Set(true);
    }
}
