/*
 * Keeps a tag above one fighter, with a bar for the health left, and shrinks it to nothing when
 * the fighter falls or leaves the view.
 */
using System.Numerics;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Art.Places;

/// <summary>Follows a fighter across the screen. Those who lie flat have none.</summary>
internal sealed class NameTag(Fighter fighter, Camera camera, Image health) : Component
{
    private readonly Vector3 _aboveHead = new(0, 2.25f * fighter.transform.localScale.Y, 0);
    /// <summary>
    /// Whatever health the fighter has now counts as a full bar.
    /// </summary>
    private readonly float _fullHealth = fighter.health;

    protected override void OnLateUpdate()
    {
        health.fillAmount = fighter.health / _fullHealth;
        var isSeen = camera.TryWorldToScreen(fighter.transform.position + _aboveHead, out var pixel) && fighter.health > 0;
        transform.position = Screen.ToUi(pixel);
        transform.localScale = isSeen ? Vector3.One : Vector3.Zero;
    }
}
