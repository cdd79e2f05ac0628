/*
 * Holds the parts of a badge over an agent's head and offers the setters that fill them. The parts
 * are assigned from outside when the badge is built, and the setters count on them being there.
 * Texts and visibility are written on every call, while colours are looked up only when their key
 * changes. The view follows nobody by itself: SetPosition has to be called with a place that is
 * already worked out.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Name, clan, power and health over somebody's head.</summary>
public sealed class ArenaNickBadgeView : TarvexPoolable
{
    public Transform root = null!;
    public TextLabel nickLabel = null!;
    public TextLabel clanLabel = null!;
    public TextLabel powerLabel = null!;
    public SceneObject powerPanel = null!;
    public Image barImage = null!;

    /// <summary>Limits the bar to the share of health that is left.</summary>
    public Image barMask = null!;
    public SceneObject lbBadgeRoot = null!;
    public TextLabel lbBadgeLabel = null!;

    /// <summary>
    /// The colour keys applied last. They belong to these very labels, so whoever sets a label's
    /// colour directly would leave them out of step.
    /// </summary>
    private string _nameColorIdx = "";
    private string _barColorIdx = "";

    public void SetNickLabel(string nick, bool isVisible) => Show(nickLabel, nick, nickLabel.sceneObject, isVisible);

    public void SetClanLabel(string clan, bool isVisible) => Show(clanLabel, clan, clanLabel.sceneObject, isVisible);

    /// <summary>
    /// Switches the panel and not just the label, so that a frame around the number would go with
    /// it.
    /// </summary>
    public void SetPowerLabel(string power, bool isVisible) => Show(powerLabel, power, powerPanel, isVisible);

    public void SetLbBadge(bool isVisible, string winCount)
    {
        lbBadgeRoot.SetActive(isVisible);
        if (isVisible)
            lbBadgeLabel.text = winCount;
    }

    /// <summary>
    /// Expects a share and not points of health: 30 of 120 is passed as 0.25.
    /// </summary>
    public void SetValue(float val) => barMask.SetFillAmount(val);

    public void SetColors(bool isPlayer, bool isHostile, bool isSameClan)
    {
        // Hostility is tested first, so a hostile clan mate still gets the enemy colour. Clan
        // mates who are not hostile share the player's own colour.
        var nameColor = isHostile ? Colors.Minimap.Enemy : isPlayer || isSameClan ? Colors.Minimap.Me : Colors.Minimap.Friend;
        if (nameColor != _nameColorIdx)
        {
            _nameColorIdx = nameColor;
            nickLabel.color = clanLabel.color = ColorProvider.Get(nameColor);
        }

        var barColor = isHostile ? Colors.Default.Red : Colors.Default.GreenLight;
        if (barColor != _barColorIdx)
        {
            _barColorIdx = barColor;
            barImage.color = ColorProvider.Get(barColor);
        }
    }

    public void SetPosition(Vector3 position) => root.position = position;

    private static void Show(TextLabel label, string text, SceneObject shown, bool isVisible)
    {
        label.text = text;
        shown.SetActive(isVisible);
    }
}
