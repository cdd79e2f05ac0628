using Ostrel;

namespace Game;

/// <summary>Ends the tick for the buttons, after everybody has looked at them.</summary>
public sealed class ArenaFlushHudStatusSystem(params IHudButton[] buttons) : IExecuteSystem
{
    public void Execute()
    {
        foreach (var button in buttons)
            button.FlushStatus();
    }
}
