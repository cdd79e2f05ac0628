/*
 * Turns the player's diary into the texts and the bar value that DiaryLevelView draws. Changes of
 * the diary and the slow tick only mark the presenter dirty; Validate then works everything out
 * anew from the world. SeasonExtensions supplies the time left.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>How far the player is, and how long the season lasts.</summary>
public sealed class DiaryLevelPresenter(ITarvexCore core, TarvexAppFlow flow) : TarvexSingleReactivePresenter(flow.rps)
{
    /// <summary>
    /// At or below this much time left, the timer turns red.
    /// </summary>
    private static readonly uint LastTicks = TimeExtensions.InTicks(hours: 5);

    public string levelLabel { get; private set; } = "";

    /// <summary>Since the level began, and what the next one takes.</summary>
    public string pointsText { get; private set; } = "";

    /// <summary>The same from 0 to 1.</summary>
    public float pointsValue { get; private set; }

    public string timerText { get; private set; } = "";

    protected override void OnAttached()
    {
        base.OnAttached();
        if (!core.world.me.IsDiaryActive())
            return;

        With(flow.clientObserver).Bind(core.world.me.diary!, SetDirty);
        // Time passes without any change of the diary, so the timer needs a tick of its own to
        // move.
        Bind(flow.rareTick.tickSignal, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        var me = core.world.me;
        if (!me.IsDiaryActive())
            return;

        levelLabel = me.GetCurrentDiaryLevel().ToString("00");
        // With a level that runs from 100 to 250 and 130 points in all, the text is "30/150" and
        // the value 0.2. The cast to float comes before the division, which would otherwise drop
        // the fraction.
        var ((from, to), exp) = (me.GetDiaryCurrentLevelExpRange(), me.diary!.exp);
        (pointsText, pointsValue) = ($"{exp - from}/{to - from}", (float)(exp - from) / (to - from));

        var left = core.GetSeasonTicksLeft();
        var time = TimeHelper.FormatTimeSpan(left).Paint(left > LastTicks ? Colors.Default.White : Colors.Text.Red);
        timerText = Lang.Tr(Terms.UiPopupDiaryTimer, time);
    }
}

internal static class SeasonExtensions
{
    public static long GetSeasonTicksLeft(this ITarvexCore core)
    {
        // A tick is 100 ms, so a duration of 60,000 ms makes 600 ticks. Started at tick 1,000 and
        // now at 1,200, the season has 400 left. A missing duration counts as 0, and without a
        // diary the answer is 0.
        var duration = (core.refs.global.diaryDuration?.durationMs ?? 0) / 100;
        return core.world.me.diary is { } diary ? diary.startTick + duration - core.world.me.currentTick : 0;
    }
}
