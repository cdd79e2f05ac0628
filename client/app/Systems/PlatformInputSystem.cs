using Ostrel;
using Vessel.Input;
using Vessel.Scene;

namespace Game;

public sealed class PlatformInputSystem(TarvexAppFlow flow) : IExecuteSystem
{
    public void Execute()
    {
        if (Controls.input.pressed.Contains(Key.Escape))
            flow.OnBackPressed().Forget();
    }
}
