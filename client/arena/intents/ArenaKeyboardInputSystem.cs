using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Input;
using Vessel.Scene;

namespace Game;

/// <summary>For players with a keyboard: W, A, S and D walk, space holds the attack button, R brings back the dead.</summary>
/// <param name="scene">Whatever covers it takes the keys.</param>
public sealed class ArenaKeyboardInputSystem(
    ArenaScenePresenter scene, IntentEntity intent, AttackButtonPresenter attackButton, ITarvexOps ops, LockManager locks) : IExecuteSystem
{
    // In seconds. Players who write when the death popup opens go on for a moment: an R in that word must not carry them home.
    private const double WritingTime = 1;

    private static readonly (Key key, Vector2 direction)[] Ways =
        [(Key.W, Vector2.UnitY), (Key.S, -Vector2.UnitY), (Key.A, -Vector2.UnitX), (Key.D, Vector2.UnitX)];

    private bool _isAttacking;
    private double _wroteAt = -WritingTime;

    public void Execute()
    {
        if (Controls.selected is not null && Controls.input.typed.Count > 0)
            _wroteAt = Time.time;
        if (!locks.hasLock && Time.time - _wroteAt >= WritingTime && IsDown(Key.R))
            ops.Reborn();

        // The player must not go on to fight behind an open window.
        if (scene.isCovered)
            intent.RemoveActionComp();

        var isFree = !locks.hasLock && !scene.isCovered;
        Attack(isFree && IsDown(Key.Space));
        if (!isFree)
            return;

        var direction = Vector2.Zero;
        foreach (var (key, way) in Ways)
            direction += Controls.IsHeld(key) ? way : Vector2.Zero;
        if (direction.IsMove())
            intent.SetScreenMove(Vector2.Normalize(direction));
    }

    /// <summary>Also if the key went up again before the frame was over.</summary>
    private static bool IsDown(Key key) => Controls.IsHeld(key) || Controls.IsPressed(key);

    private void Attack(bool isOn)
    {
        // The button also releases itself when the HUD comes back, as it does in a match each time the player gets up again.
        if (isOn && (!_isAttacking || attackButton.GetStatus() == ButtonStatus.None))
            attackButton.OnPointerDown();
        else if (!isOn && _isAttacking)
            attackButton.OnPointerUp();
        _isAttacking = isOn;
    }
}
