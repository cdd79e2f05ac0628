using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Input;

namespace Game;

/// <summary>What developers need all the time, on keys. Those for the player work as long as they are held.</summary>
public sealed class EditorKeysSystem(ITarvexCore core, TarvexAppFlow flow) : IExecuteSystem
{
    /// <summary>Shows the names of all texts.</summary>
    private const string DebugLang = "debug";

    private readonly (Key key, Action action)[] _held =
    [
        (Key.Equal, core.ops.admin.RestoreHealth), (Key.KeypadPlus, core.ops.admin.RestoreHealth), (Key.KeypadMinus, core.ops.admin.DecreaseHealth),
        (Key.Q, core.ops.admin.KillAround), (Key.C, core.ops.admin.ClearInventory), (Key.K, core.ops.Stealth),
    ];

    public void Execute()
    {
        if (Controls.IsPressed(Key.F5))
            flow.lang.SwitchLang(DebugLang).Forget();
        foreach (var (key, action) in _held)
        {
            if (Controls.IsHeld(key))
                action();
        }
    }
}
