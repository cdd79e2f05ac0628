/*
 * Prepares the player's health, name and look for the panel, and shows a tooltip about their
 * effects while it is pressed. A change of the user only marks the presenter dirty; Validate then
 * works out the values anew. The signs for effects have a presenter of their own, made here from
 * the same services.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>How the player is. Held, it tells what helps them.</summary>
public sealed class ArenaMeHealthPanelPresenter(
    ITarvexUserEntity user, TooltipPresenter tip, ITickChangingObserver observer, IRareTick rareTick, IReactiveNodeSystem queue,
    ArenaWorld world) : TarvexSingleReactivePresenter(queue)
{
    /// <summary>From 0 to 1.</summary>
    public float barValue { get; private set; }
    public string hpLabel { get; private set; } = "";
    public string nickLabel { get; private set; } = "";
    public MeshInfo look { get; private set; }
    public ArenaBuffPanelPresenter arenaBuffPanel { get; } = new(user, observer, rareTick, queue, world);

    public void OnPointerDown(Vector3 position) => tip.ShowForBuff(user, world.myAgent, position);

    public void OnPointerUp() => tip.Hide();

    protected override void OnAttached()
    {
        base.OnAttached();
        With(observer).Bind(user, SetDirty);
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        // If the panel goes away while it is pressed, the release may never arrive here, and the
        // tooltip would stay open.
        tip.Hide();
    }

    protected override void Validate()
    {
        base.Validate();
        (nickLabel, look) = (user.name?.nick ?? "", user.FromUser());
        // Without health, the bar and its label keep their last values, while name and look are
        // already up to date.
        if (user.health is not { } health)
            return;

        // Divided as float, so 45 of 60 gives 0.75; a max of 0 gives an empty bar.
        barValue = health.max == 0 ? 0 : (float)health.val / health.max;
        hpLabel = $"{health.val.ToPooledString()} / {health.max.ToPooledString()}";
    }
}
