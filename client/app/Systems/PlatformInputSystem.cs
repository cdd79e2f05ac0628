using Ostrel;
using TarvexLib;
using Vessel.Input;

namespace Game;

public sealed class PlatformInputSystem(TarvexAppFlow flow) : IExecuteSystem
{
    public void Execute()
    {
        // Whoever types only ends that.
        if (Controls.IsPressed(Key.Escape))
            flow.OnBackPressed().Forget();
    }
}
