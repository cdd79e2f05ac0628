/*
 * Keeps the multitouch switch opposite to the popup manager's open state, and signals listeners
 * when it flips.
 */
using Ostrel;
using TarvexLib;
using Vessel.Input;

namespace Game;

public interface IMultitouch
{
    IQzSignal changed { get; }
}

/// <summary>Several fingers count only while no popup is open.</summary>
public sealed class MultitouchSystem(TarvexPopupManager popupManager) : IExecuteSystem, IMultitouch
{
    private readonly QzSignalEmitter _changedSignal = new(emitOnBind: false);

    public IQzSignal changed => _changedSignal;

    public void Execute()
    {
        // Differing values are already right: on with no popup, or off with one. Equal values mean
        // the switch must flip.
        if (Controls.isMultitouch != popupManager.isAnyOpened)
            return;

        Controls.isMultitouch = !popupManager.isAnyOpened;
        _changedSignal.Emit();
    }
}
