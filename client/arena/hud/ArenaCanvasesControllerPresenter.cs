/*
 * Decides whether the HUD canvas and the match canvas are shown, and switches them. Changes of the
 * player, the agent or the game mode only mark the presenter dirty; Validate then works out both
 * flags anew and emits changedSignal if either differs, and the view copies the flags to its
 * canvases.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Ui;

namespace Game;

/// <summary>Takes the HUD away while the player cannot act: in dialogs, at home's drawing board, and lying flat.</summary>
public sealed class ArenaCanvasesControllerPresenter(ITarvexCore core, ArenaWorld world, IReactiveNodeSystem queue) : TarvexSingleReactivePresenter(queue)
{
    private readonly QzSignalEmitter _changedSignal = new(emitOnBind: true);

    /// <summary>Also calls back when bound.</summary>
    public IQzSignal changedSignal => _changedSignal;

    public bool isHudVisible { get; private set; }
    public bool isMatchVisible { get; private set; }

    protected override void OnAttached()
    {
        base.OnAttached();
        With(world.observer).Bind(core.world.me, SetDirty).Bind(world.myAgent, SetDirty);
        Bind(world.gameModeChangedSignal, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        var me = core.world.me;
        // Needs both a match and a pin of kind Match. Without a pin the lookup uses id 0, and a
        // missing entry or kind compares as false.
        var isMatch = me.match is not null && core.refs.pinInfo[me.pin?.id ?? 0]?.kind?.val == PinKind.Match;
        var isHud = world.arenaGameMode.IsBattle() && world.myAgent.GetActivity() is not (ActivityType.FakeDeath or ActivityType.Wait);
        if ((isHud, isMatch) == (isHudVisible, isMatchVisible))
            return;

        (isHudVisible, isMatchVisible) = (isHud, isMatch);
        _changedSignal.Emit();
    }
}

public sealed class ArenaCanvasesControllerView : TarvexView<ArenaCanvasesControllerPresenter>
{
    public required Canvas hudCanvas { get; init; }
    public required Canvas matchCanvas { get; init; }

    public override void OnChanged()
    {
        hudCanvas.sceneObject.SetActive(_presenter.isHudVisible);
        matchCanvas.sceneObject.SetActive(_presenter.isMatchVisible);
    }
}
