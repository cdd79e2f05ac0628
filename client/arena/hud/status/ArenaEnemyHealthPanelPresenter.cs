/*
 * Holds what the panel about the player's target shows, and is filled from outside through its
 * setters. Each setter compares the new values with the stored ones and calls SetDirty only on a
 * difference, so it may be called on every tick without redrawing the panel. The values are ready
 * once a setter returns; there is no Validate step here.
 */
using Ostrel;
using TarvexLib;
using Vessel.Maths;

namespace Game;

/// <summary>How the one whom the player attacks is.</summary>
public sealed class ArenaEnemyHealthPanelPresenter(IReactiveNodeSystem queue) : TarvexSingleReactivePresenter(queue)
{
    /// <summary>
    /// The raw numbers behind barValue and hpLabel, kept so that SetHp can tell a change without
    /// building the text first.
    /// </summary>
    private int _hpValue;
    private uint _hpMax;

    public bool isVisible { get; private set; }

    /// <summary>From 0 to 1.</summary>
    public float barValue { get; private set; }
    public string hpLabel { get; private set; } = "";
    public string nameLabel { get; private set; } = "";
    public Rgba nameColor { get; private set; }
    public bool isSlowDownBonusVisible { get; private set; }
    public bool isStunBonusVisible { get; private set; }
    public string sharmEffectSpriteId { get; private set; } = "";

    public void SetVisible(bool newVisible)
    {
        if (newVisible == isVisible)
            return;

        isVisible = newVisible;
        SetDirty();
    }

    public void SetHp(int value, uint max)
    {
        if ((value, max) == (_hpValue, _hpMax))
            return;

        (_hpValue, _hpMax) = (value, max);
        // The cast comes before the division, or whole numbers would be divided: 30 of 120 gives
        // 0.25, not 0. A max of 0 gives an empty bar.
        barValue = max == 0 ? 0 : (float)value / max;
        hpLabel = $"{value.ToPooledString()} / {max.ToPooledString()}";
        SetDirty();
    }

    public void SetName(string name)
    {
        if (name == nameLabel)
            return;

        nameLabel = name;
        SetDirty();
    }

    /// <param name="colorIdx">One of <see cref="Colors"/>.</param>
    public void SetColor(string colorIdx)
    {
        var color = ColorProvider.Get(colorIdx);
        // Compares the colours themselves, so two indices that stand for the same colour count as
        // no change.
        if (color == nameColor)
            return;

        nameColor = color;
        SetDirty();
    }

    public void SetBuffs(string effectSpriteId, bool hasStun, bool hasSlowDown)
    {
        if ((effectSpriteId, hasStun, hasSlowDown) == (sharmEffectSpriteId, isStunBonusVisible, isSlowDownBonusVisible))
            return;

        (sharmEffectSpriteId, isStunBonusVisible, isSlowDownBonusVisible) = (effectSpriteId, hasStun, hasSlowDown);
        SetDirty();
    }
}
