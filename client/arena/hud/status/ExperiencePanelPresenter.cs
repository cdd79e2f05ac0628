/*
 * Turns the player's experience into a level and the share of the way to the next one. It
 * recomputes when the growth component changes, and needs the table entries of both the current
 * level and the one after it.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The player's level, and how near the next one is.</summary>
public sealed class ExperiencePanelPresenter(ArenaWorld world, ITarvexUserEntity user, ITickChangingObserver observer) : TarvexSinglePresenter
{
    private readonly int _levelsCount = world.refs.levelInfo.Count();
    private uint _level;

    /// <summary>From 0 to 1.</summary>
    public float normalizedValue { get; private set; }
    public string lvlValueLabel => _level.ToPooledString();

    protected override void OnAttached()
    {
        base.OnAttached();
        With(observer).Bind(user.growth, OnChanged);
    }

    private void OnChanged()
    {
        if (user.growth is not { } growth)
            return;

        (_level, normalizedValue) = (growth.level, 0);
        // The last level has no next one, so its bar stays at 0: with 50 levels, that is level 50.
        if (_level < _levelsCount)
        {
            if (world.refs.levelInfo[_level]?.level is not { } start || world.refs.levelInfo[_level + 1]?.level is not { } end)
            {
                _logger.Log($"{_level} or {_level + 1} level is null");
                return;
            }

            // Counts from the start of the level: if it begins at 100 and the next at 300, then
            // 150 gives 0.25. Two equal thresholds give 0 instead of a division by zero.
            normalizedValue = end.xp == start.xp ? 0 : (float)(growth.xp - start.xp) / (end.xp - start.xp);
        }

        EmitChanged();
    }
}
