/*
 * Execute asks the arena world whether there is a target in a battle and keeps the answer in an
 * input, from which Validate fills the two outputs that the view draws.
 */
using Ostrel;
using TarvexLib;

namespace Game;

/// <summary>Can be used while something is within reach of a hand.</summary>
public sealed class InteractButtonPresenter : HudButtonPresenter, IExecuteSystem
{
    private readonly ArenaWorld _arenaWorld;
    private readonly Input<bool> _isEnabled;

    public InteractButtonPresenter(ArenaWorld arenaWorld, IReactiveNodeSystem queue, IMultitouch mt) : base(queue, mt)
    {
        _arenaWorld = arenaWorld;
        _isEnabled = new Input<bool>(this, false);
    }

    public void Execute()
    {
        var canInteract = _arenaWorld is { currentInteractionTarget: not 0, arenaGameMode: ArenaGameMode.Battle };
        // Only a change is written, so runs with the same answer leave the input alone.
        if (canInteract != _isEnabled)
            _isEnabled.Set(canInteract);
    }

    protected override void Validate()
    {
        base.Validate();
        isEnabled.Set(_isEnabled);
        isScaled.Set(_isPressed && _isEnabled);
    }
}

public sealed class InteractButtonView : HudButtonView<InteractButtonPresenter>;
