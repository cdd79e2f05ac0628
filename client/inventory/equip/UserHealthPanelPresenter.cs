/*
 * Turns the user's health into a bar value and a text, and shows the buff tip while the panel is
 * held. The observer marks it dirty when the user changes, and Validate recalculates.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>How the player is, also outside locations. Held, it tells what helps them.</summary>
public sealed class UserHealthPanelPresenter(ITarvexUserEntity user, TarvexAppFlow flow) : TarvexSingleReactivePresenter(flow.rps)
{
    /// <summary>From 0 to 1.</summary>
    public float barValue { get; private set; }
    public string hpLabel { get; private set; } = "";
    /// <summary>
    /// The scene is looked at once, on creation; outside an arena the cast gives null and no world
    /// is passed.
    /// </summary>
    public ArenaBuffPanelPresenter arenaBuffPanel { get; } =
        new(user, flow.clientObserver, flow.rareTick, flow.rps, (flow.sceneManager.currentScene as ArenaScenePresenter)?.arenaWorld);

    public void OnPointerDown(Vector3 position) => flow.tip.ShowForBuff(user, agent: null, position);

    public void OnPointerUp() => flow.tip.Hide();

    protected override void OnAttached()
    {
        base.OnAttached();
        With(flow.clientObserver).Bind(user, SetDirty);
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        // A panel closed under the finger may get no release, and the tip would stay.
        flow.tip.Hide();
    }

    protected override void Validate()
    {
        base.Validate();
        // Without health, the last bar and text stay.
        if (user.health is not { } health)
            return;

        // The cast comes before the division, so 75 of 100 gives 0.75 and not 0.
        barValue = health.max == 0 ? 0 : (float)health.val / health.max;
        hpLabel = $"{health.val.ToPooledString()} / {health.max.ToPooledString()}";
    }
}
