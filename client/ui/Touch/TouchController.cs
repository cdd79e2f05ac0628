using Ostrel;
using Vessel.Input;
using Vessel.Ui;

namespace TarvexLib;

/// <summary>A surface that steers a scene, such as the map. It tells of touches also while input is locked: its listeners decide.</summary>
public sealed class TouchController : TouchReceiver
{
    private readonly QzSignalEmitter<Touch> _onTouchSignal = new();

    public required RectTransform root { get; init; }

    public IQzSignal<Touch> onTouchSignal => _onTouchSignal;

    /// <summary>Takes a touch that something above the surface has caught.</summary>
    public void OnInputBroadcasted(Touch touch) => _onTouchSignal.Emit(touch);

    internal Touch Read(TouchType type, Pointer pointer) =>
        new(type, pointer.position, root.ToLocal(new(pointer.world.X, pointer.world.Y)));

    protected override void Report(TouchType type, Pointer pointer) => OnInputBroadcasted(Read(type, pointer));
}
