using Ostrel;
using TarvexLib;
using Vessel.Render;

namespace Game;

/// <summary>Switches the arena's cameras off behind a popup that fills the screen.</summary>
public sealed class ArenaView_CameraSwitchSystem(TarvexPopupManager popups, params Camera[] cameras) : IExecuteSystem
{
    public void Execute()
    {
        foreach (var camera in cameras)
            camera.isEnabled = !popups.AnyFullScreen();
    }
}
