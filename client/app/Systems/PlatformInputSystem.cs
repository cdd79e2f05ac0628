using Ostrel;
using TarvexLib;
using Vessel.Input;

namespace Game;

public sealed class PlatformInputSystem(TarvexAppFlow flow) : IExecuteSystem
{
    public void Execute()
    {
        // False while the player types: then escape only ends that.
        if (Controls.IsPressed(Key.Escape))
            flow.OnBackPressed().Forget();
    }
}
