using Ostrel;
using TarvexLib;

namespace Game;

/// <summary>Nobody sees the arena behind a popup that fills the screen.</summary>
public sealed class ArenaView_CameraSwitchSystem(TarvexPopupManager popups, ArenaView_CameraSystem.Config config) : IExecuteSystem
{
    public void Execute() => config.camera.isEnabled = !popups.AnyFullScreen();
}
