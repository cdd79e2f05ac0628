using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public interface IMatchInfoView : ITarvexView
{
    void UpdateTimer();
    Vector3 GetNotifyPos();
}

public readonly record struct ParticipantData(string place, string nick, string points, bool isMe)
{
    public static readonly ParticipantData empty = new("", "", "", isMe: false);
}

/// <summary>How the match stands: who leads, who is just before the player, and how much time is left.</summary>
public sealed class MatchInfoPresenter(
    ITarvexCore core, ArenaWorld world, ITarvexLocationMatch match, ITarvexLocationMatchPoints matchPoints, ISoundManager sound, IRareTick rareTick,
    IReactiveNodeSystem queue) : TarvexSingleReactivePresenter<IMatchInfoView>(queue), IExecuteSystem
{
    public const int Rows = 3;

    public IReadOnlyList<ParticipantData> participantDatas { get; private set; } = [.. Enumerable.Repeat(ParticipantData.empty, Rows)];
    public ArenaMatchStartTimerPresenter startTimerPresenter { get; } = new(world, core.time, sound);
    public ArenaFakeDeathTimerPresenter fakeDeathTimerPresenter { get; } = new(world, core.time);
    public string timerLabel { get; private set; } = "";
    public bool isTimerVisible => !startTimerPresenter.isVisible;

    /// <summary>Three rows: the first three, or the leader, whoever is just before the player, and the player.</summary>
    /// <param name="me">The player's nick. If it is not among them, the result is null.</param>
    public static IReadOnlyList<ParticipantData>? Rank(IEnumerable<string> nicks, IReadOnlyList<uint> points, string me)
    {
        var ranking = nicks.Select((nick, index) => (nick, points: points.ElementAtOrDefault(index))).OrderByDescending(it => it.points).ToList();
        var mine = ranking.FindIndex(it => it.nick == me);
        return mine < 0 ? null : [Describe(0), Describe(Math.Max(1, mine - 1)), Describe(Math.Max(2, mine))];

        ParticipantData Describe(int index) => index < ranking.Count
            ? new((index + 1).ToPooledString(), ranking[index].nick, ranking[index].points.ToPooledString(), index == mine)
            : ParticipantData.empty;
    }

    public void Execute()
    {
        var wasTimerVisible = isTimerVisible;
        startTimerPresenter.Execute();
        fakeDeathTimerPresenter.Execute();

        // At once, and not with the next second: two clocks must never be seen together.
        if (isTimerVisible != wasTimerVisible)
            _view?.UpdateTimer();
    }

    public Vector3 GetNotifyPos() => _view?.GetNotifyPos() ?? Vector3.Zero;

    protected override void OnAttached()
    {
        base.OnAttached();
        With(world.observer).Bind(match, SetDirty).Bind(matchPoints, SetDirty);
        Bind(rareTick.tickSignal, OnTick);
        OnTick();
    }

    protected override void Validate()
    {
        base.Validate();
        participantDatas = Rank(match.nicks, matchPoints.val, core.world.me.name?.nick ?? "") ?? participantDatas;
    }

    private void OnTick()
    {
        timerLabel = TimeHelper.ToTimeSpan(Math.Max(0, match.expireTick - core.time.serverTick));
        _view?.UpdateTimer();
    }
}
