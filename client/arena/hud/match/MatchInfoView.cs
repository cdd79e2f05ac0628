/*
 * Builds and fills the match display: a board with three participants, a clock below it, two
 * countdowns and the start banner. The presenter decides all content; OnChanged copies the rows,
 * and UpdateTimer the clock. On attaching, the view binds the two countdown views to presenters
 * that MatchInfoPresenter owns and runs, and connects the start signal to the banner.
 * MatchParticipantView draws a single row and knows nothing of the ranking.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class MatchInfoView : TarvexView<MatchInfoPresenter>, IMatchInfoView
{
    /// <summary>
    /// The columns in MatchParticipantView.Build are 56 high as well, so both have to change
    /// together.
    /// </summary>
    private const float RowHeight = 56;

    public required IReadOnlyList<MatchParticipantView> participantViews { get; init; }
    public required ArenaActivityTimerView startTimerView { get; init; }
    public required ArenaActivityTimerView fakeDeathTimerView { get; init; }
    public required FightBanner fightBanner { get; init; }
    public required SceneObject timerRoot { get; init; }
    public required TextLabel timerLabel { get; init; }

    /// <summary>Where earned points appear: beside the clock, since they come all the time while the player stands in the ring.</summary>
    public required SceneObject pointsRoot { get; init; }

    public static MatchInfoView Build()
    {
        // The badge gets these two as its content, but the timer label is also kept in the view,
        // where UpdateTimer writes to it.
        var (clock, timer) = (PanelParts.Sign(Sign.Clock, KitColors.Black), PanelParts.Text(Ink.Strong with { color = KitColors.Black }, fit: TextFit.Free));
        clock.rect.sizeDelta = new Vector2(24);
        var view = new MatchInfoView
        {
            participantViews = [.. Enumerable.Range(0, MatchInfoPresenter.Rows).Select(_ => MatchParticipantView.Build())],
            startTimerView = ArenaActivityTimerView.Build(), fakeDeathTimerView = ArenaActivityTimerView.Build(), fightBanner = FightBanner.Build(),
            timerRoot = PanelParts.Badge(ColorProvider.Get(Colors.Default.GreyLight), clock, timer), timerLabel = timer, pointsRoot = new SceneObject("Points"),
        };
        // The glass is added first and the rows after it, so that they are drawn over it.
        var board = new SceneObject("Board") { children = { HudParts.GlassPanel().Everywhere() } };
        foreach (var (i, row) in view.participantViews.Index())
            board.children.Add(row.sceneObject.At(new Rect(Spacing.S, Spacing.S + i * (RowHeight + Spacing.Xs), Minimap.Size - 2 * Spacing.S, RowHeight)));
        // Three rows have only two gaps between them, so the gap counted after the last row is
        // taken off again. The rest is a margin above and below.
        var height = 2 * Spacing.S + MatchInfoPresenter.Rows * (RowHeight + Spacing.Xs) - Spacing.Xs;
        board.Hanging(Vector2.One, new Vector2(Minimap.Size, height), new Vector2(-Spacing.Screen));
        // Anchored to the lower left corner of the board with a negative Y, so the clock hangs
        // below the board and moves along if its height changes.
        view.timerRoot.rect.anchor = Vector2.Zero;
        view.timerRoot.rect.anchoredPosition = new Vector2(0, -Spacing.S - 36);
        board.children.Add(view.timerRoot);
        // Has no size and draws nothing; only its position matters, which GetNotifyPos gives out.
        board.children.Add(view.pointsRoot.Hanging(new Vector2(1, 0), Vector2.Zero, new Vector2(-58, -66)));
        // The banner is a sibling of the countdowns and not a child, so it can play when the start
        // timer goes dark.
        _ = new SceneObject("Match")
        {
            parts = { view }, children = { board, view.startTimerView, view.fakeDeathTimerView, view.fightBanner },
        }.Everywhere();
        return view;
    }

    /// <summary>
    /// Called with the rare tick, and also at once when the start timer comes or goes, so that the
    /// clock never shows beside it.
    /// </summary>
    public void UpdateTimer()
    {
        timerRoot.SetActive(_presenter.isTimerVisible);
        timerLabel.text = _presenter.timerLabel;
    }

    public Vector3 GetNotifyPos() => pointsRoot.transform.position;

    public override void OnChanged()
    {
        // Pairs rows and data by position. Both have MatchInfoPresenter.Rows entries; with fewer
        // data the last rows would keep their old text.
        foreach (var (row, data) in participantViews.Zip(_presenter.participantDatas))
            row.SetData(data);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(startTimerView, _presenter.startTimerPresenter);
        Bind(fakeDeathTimerView, _presenter.fakeDeathTimerPresenter);
        // The signal comes when the waiting ends, so the banner follows the countdown directly.
        Bind(_presenter.startTimerPresenter.startedSignal, fightBanner.Play);
    }
}

/// <summary>Somebody who takes part, with place and points.</summary>
public sealed class MatchParticipantView : Component
{
    public required Image back { get; init; }
    public required TextLabel place { get; init; }
    public required TextLabel nick { get; init; }
    public required TextLabel points { get; init; }

    public bool isMe { get; private set; }

    public static MatchParticipantView Build()
    {
        var view = new MatchParticipantView
        {
            back = PanelParts.Fill(KitColors.White, Round.Slot), place = PanelParts.Text(Ink.SmallStrong, TextAlign.Center),
            nick = PanelParts.Text(Ink.Small), points = PanelParts.Text(Ink.SmallStrong, TextAlign.Right),
        };
        // The back stretches with the row, but the columns are fixed: place from 4 to 36, nick
        // from 40 to 174, points from 174 to 244. A narrower board would need new numbers here.
        var row = new SceneObject("Participant") { parts = { view }, children = { view.back.sceneObject.Everywhere() } };
        row.children.Add(view.place.sceneObject.At(new Rect(4, 0, 32, 56)));
        row.children.Add(view.nick.sceneObject.At(new Rect(40, 0, 134, 56)));
        row.children.Add(view.points.sceneObject.At(new Rect(174, 0, 70, 56)));
        return view;
    }

    public void SetData(ParticipantData data)
    {
        isMe = data.isMe;
        (place.text, nick.text, points.text) = (data.place, data.nick, data.points);
        // An empty place marks a row without a participant, and its back is fainter: 0.15 and not
        // 0.4. The player's own row is green.
        back.color = isMe ? ColorProvider.Get(Colors.Default.GreenLight) : KitColors.Black.Fade(data.place.Length > 0 ? 0.4f : 0.15f);
        // White would be hard to read on the green of the player's row, so its texts turn black.
        // They must be set both ways, since a row can change hands with each new ranking.
        place.color = points.color = isMe ? KitColors.Black : KitColors.White;
        nick.color = isMe ? KitColors.Black : ColorProvider.Get(Colors.Minimap.Friend);
    }
}
