using Vessel.Input;
using Vessel.Scene;

namespace TarvexLib;

/// <summary>Takes what the pointer does on an object as touches. A drag ends without a click.</summary>
public abstract class TouchReceiver : Component, IPointerDown, IPointerClick, IDrag
{
    public void OnPointerDown(Pointer pointer) => Report(TouchType.PointerDown, pointer);
    public void OnPointerClick(Pointer pointer) => Report(TouchType.Click, pointer);
    public void OnBeginDrag(Pointer pointer) => Report(TouchType.BeginDrag, pointer);
    public void OnDrag(Pointer pointer) => Report(TouchType.Drag, pointer);
    public void OnEndDrag(Pointer pointer) => Report(TouchType.EndDrag, pointer);

    protected abstract void Report(TouchType type, Pointer pointer);
}
