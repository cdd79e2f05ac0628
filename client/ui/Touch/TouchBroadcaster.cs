using Ostrel;
using Vessel.Input;

namespace TarvexLib;

/// <summary>Passes touches on to the surface that it lies above, so that a drag which begins on a pin still moves the map.</summary>
public sealed class TouchBroadcaster : TouchReceiver
{
    private readonly QzSignalEmitter<Touch> _onBroadcastedSignal = new();

    public TouchController? touchController { get; set; }

    public IQzSignal<Touch> onBroadcastedSignal => _onBroadcastedSignal;

    public void Set(TouchController controller) => touchController = controller;

    protected override void Report(TouchType type, Pointer pointer)
    {
        if (touchController is null)
            return;

        var touch = touchController.Read(type, pointer);
        _onBroadcastedSignal.Emit(touch);
        touchController.OnInputBroadcasted(touch);
    }
}
