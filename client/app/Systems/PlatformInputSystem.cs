using Ostrel;
using TarvexLib;
using Vessel.Input;

namespace Game;

public sealed class PlatformInputSystem(TarvexAppFlow flow) : IExecuteSystem
{
    public void Execute()
    {
        // False when escape only ends the typing.
        if (Controls.IsPressed(Key.Escape))
            flow.OnBackPressed().Forget();
    }
}
