/*
 * Turns one kind of activity of the player's agent into a countdown for a view. Execute compares
 * the activity with the awaited type, reports a change of visibility, calls OnEnded when the
 * activity is over, and passes the ticks to Count while it lasts. The derived presenters choose
 * the type and the text, and the one for the match start also adds a signal and a sound. Execute
 * must be called regularly, as MatchInfoPresenter does.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>
/// The bar may change with every call, the texts only with a new number, hence the separate calls.
/// </summary>
public interface IArenaActivityTimerView : ITarvexView
{
    void OnTextsChanged();
    void OnBarChanged();
    void StartTimerAnimation();
}

/// <summary>Counts down while the player's agent can do nothing but wait.</summary>
public class ArenaActivityTimerPresenter(ArenaWorld world, ITarvexTime time, ActivityType type, string term)
    : TarvexSinglePresenter<IArenaActivityTimerView>, IExecuteSystem
{
    /// <summary>
    /// No countdown gives -1, so the first count always writes the label.
    /// </summary>
    private int _timerValue = -1;

    public bool isVisible { get; private set; }
    public string descLabel => Lang.Tr(term);
    public string timerLabel { get; private set; } = "";

    /// <summary>From 0 to 1.</summary>
    public float barNormalizedAmount { get; private set; }

    public void Execute()
    {
        var activity = world.myAgent.activity;
        var (wasVisible, isNowVisible) = (isVisible, activity?.type == type);
        if (wasVisible != isNowVisible)
        {
            // Set before EmitChanged, since the view reads isVisible when it is told of the
            // change.
            isVisible = isNowVisible;
            EmitChanged();
            if (wasVisible)
                OnEnded();
        }

        // A visible timer implies an activity of the right type, so activity can't be null here.
        if (isVisible)
            Count((int)(time.serverTick - activity!.startedTick), (int)world.myAgent.GetActivityDuration());
    }

    protected virtual void OnEnded()
    {
    }

    /// <summary>
    /// Takes ticks. With T ticks in a second and a duration of 3T, elapsed 0 and 1 both give 3,
    /// elapsed 2 gives 2, and from 2T + 2 on it shows 0. The bar runs the other way, from 0 up to
    /// 1, and both are clamped if the server tick runs past the end.
    /// </summary>
    private void Count(int elapsed, int duration)
    {
        barNormalizedAmount = Math.Clamp((float)elapsed / duration, 0, 1);
        _view?.OnBarChanged();

        // The first and the last moment would otherwise show a number too many.
        var value = Math.Clamp((duration + 1 - elapsed) / TimeExtensions.TicksPerSecond, 0, duration / TimeExtensions.TicksPerSecond);
        if (value == _timerValue)
            return;

        _timerValue = value;
        timerLabel = value.ToPooledString();
        _view?.OnTextsChanged();
        _view?.StartTimerAnimation();
    }
}

/// <summary>In a match one lies flat for a while only.</summary>
public sealed class ArenaFakeDeathTimerPresenter(ArenaWorld world, ITarvexTime time)
    : ArenaActivityTimerPresenter(world, time, ActivityType.FakeDeath, Terms.UiArenaMatchDeathTimer);

/// <summary>Until the match begins. Then a banner says so.</summary>
public sealed class ArenaMatchStartTimerPresenter(ArenaWorld world, ITarvexTime time, ISoundManager sound)
    : ArenaActivityTimerPresenter(world, time, ActivityType.Wait, Terms.UiArenaMatchStartTimer)
{
    private readonly QzSignalEmitter _startedSignal = new(emitOnBind: false);

    public IQzSignal startedSignal => _startedSignal;

    /// <summary>
    /// Runs once whenever the agent leaves the Wait activity, after the timer has been reported as
    /// hidden.
    /// </summary>
    protected override void OnEnded()
    {
        _startedSignal.Emit();
        sound.Play(SoundName.ArenaStart);
    }
}
