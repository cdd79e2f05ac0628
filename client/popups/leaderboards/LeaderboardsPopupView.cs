/*
 * Builds the large leaderboards window and mirrors the presenter's state in it. Build places tabs
 * and week buttons on the left, the list with its pinned rows in the middle and the points track
 * on the right. OnAttached sets the fixed texts and binds the child views, OnChanged copies what
 * depends on the chosen board, and OnTimer updates the countdown by itself. On each update the
 * view also asks the presenter to check where the player's row has scrolled.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class LeaderboardsPopupView : TarvexPopupView<LeaderboardsPopupPresenter>, ILeaderboardsPopupView
{
    /// <summary>
    /// Width of the left column; AddStep also derives the width of its labels from it.
    /// </summary>
    private const float TabsWidth = 300;
    private const float TrackWidth = 320;
    private const float ScaleWidth = 20;

    private static readonly Vector2 Size = new(1728, 968);

    public required TextLabel titleLabel { get; init; }
    public required UserHealthPanelView hpPanel { get; init; }
    public required SceneObject timerRoot { get; init; }
    public required TextLabel timerLabel { get; init; }
    public required TextLabel timerValueLabel { get; init; }
    public required ListViewPool<BaseIconTabButtonView> tabViews { get; init; }
    public required TarvexButton prevButton { get; init; }
    public required TextLabel prevButtonLabel { get; init; }
    public required TarvexButton nextButton { get; init; }
    public required TextLabel nextButtonLabel { get; init; }
    /// <summary>
    /// Parent of tabs, week buttons, list and track, so that all of them vanish together while
    /// loading or after a failure.
    /// </summary>
    public required SceneObject showedRoot { get; init; }
    public required SceneObject loadingRoot { get; init; }
    public required TextLabel internalLabel { get; init; }
    public required TextLabel arenaTitleLabel { get; init; }
    public required TextLabel weekLabel { get; init; }
    public required SkrolMvpWrapperView<LeaderboardsCardPresenter> cards { get; init; }
    /// <summary>
    /// Lies over the first row of the list, as bottomCard does over the last; the presenter decides
    /// which is seen.
    /// </summary>
    public required LeaderboardsCardView topCard { get; init; }
    public required LeaderboardsCardView bottomCard { get; init; }
    public required TextLabel allPointsLabel { get; init; }
    public required TextLabel allPointsValueLabel { get; init; }

    /// <summary>From the first step to the last.</summary>
    public required IReadOnlyList<LeaderboardSlotView> rewardSlots { get; init; }

    /// <summary>
    /// Its fill is the way the player has come, from 0 to 1.
    /// </summary>
    public required Image pointsScale { get; init; }

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Trophy);
        var tabs = new SceneObject("Tabs") { parts = { new StackLayout { stretches = true, spacing = Spacing.S } } };
        var (clock, timer, timerValue) = (PanelParts.Sign(Sign.Clock, KitColors.Black), OnBadge(), OnBadge());
        // Keeps the clock small, next to the two texts in the badge.
        clock.rect.sizeDelta = new Vector2(24);
        var list = new SkrolMvpListView<LeaderboardsCardPresenter, LeaderboardsCardView>
        {
            itemTemplate = LeaderboardsCardView.template.sample, spacing = Spacing.S,
            // The last row can be lifted above the one that is pinned there.
            padding = new Margins(0, LeaderboardsCardView.Height + Spacing.S, 0, 0),
        };
        var scale = PanelParts.Fill(ColorProvider.Get(Colors.Default.Orange), Round.Small);
        // Fills from below, to match the reward steps, which are stacked from the bottom up.
        scale.fill = ImageFill.Up;
        var view = new LeaderboardsPopupView
        {
            closeButton = window.closeButton, titleLabel = window.title, hpPanel = UserHealthPanelView.Build(),
            timerRoot = PanelParts.Badge(ColorProvider.Get(Colors.Default.GreyLight), clock, timer, timerValue),
            timerLabel = timer, timerValueLabel = timerValue,
            tabViews = new ListViewPool<BaseIconTabButtonView> { template = BaseIconTabButtonView.template, parent = tabs.transform },
            prevButton = ButtonParts.IconButton(Sign.Back), prevButtonLabel = PanelParts.Text(Ink.Body),
            nextButton = ButtonParts.IconButton(Sign.Next), nextButtonLabel = PanelParts.Text(Ink.Body),
            showedRoot = new SceneObject("Boards").Everywhere(), loadingRoot = new SceneObject("Loading").Everywhere(),
            internalLabel = PanelParts.Text(Ink.Body, TextAlign.Center, fit: TextFit.Wrap),
            arenaTitleLabel = PanelParts.Text(Ink.Heading), weekLabel = PanelParts.Text(Ink.Body, TextAlign.Right),
            cards = new SkrolMvpWrapperView<LeaderboardsCardPresenter> { skrolMvpView = list },
            topCard = LeaderboardsCardView.Build(), bottomCard = LeaderboardsCardView.Build(),
            allPointsLabel = PanelParts.Text(Ink.Body), allPointsValueLabel = PanelParts.Text(Ink.Title),
            rewardSlots = [.. Enumerable.Range(0, LeaderboardsPopupPresenter.LeaderboardRewardSlotsCount).Select(_ => LeaderboardSlotView.Build())],
            pointsScale = scale,
        };

        // The cuts below shrink area step by step, so their order is the layout: the left column,
        // then the track on the right, then the head line. The list gets what remains.
        var area = window.content;
        var left = area.CutLeft(TabsWidth, Spacing.L);
        window.AddHealth(view.hpPanel, x: 560);
        window.root.children.Add(view.showedRoot);
        window.root.children.Add(view.loadingRoot);
        // Centred in the whole content of the window rather than in the list's share, because
        // nothing else is shown along with it.
        window.root.children.Add(view.internalLabel.sceneObject.At(window.content.Inset(Spacing.Xxl, Spacing.Xxl)));
        // Hangs from the top right corner, moved left by a touch target and two gaps. It belongs
        // to the window and not to showedRoot, so its visibility depends on isTimerVisible alone.
        view.timerRoot.Hanging(Vector2.One, new Vector2(0, 36), new Vector2(-Spacing.Xl - Spacing.Touch - Spacing.L, -26));
        window.root.children.Add(view.timerRoot);
        var parts = view.showedRoot.children;
        // Cut from the bottom up, so the next week's button ends up below the previous week's. The
        // tabs get the rest of the column and must therefore come after both.
        AddStep(left.CutBottom(Spacing.Touch, Spacing.S), view.nextButton, view.nextButtonLabel);
        AddStep(left.CutBottom(Spacing.Touch, Spacing.S), view.prevButton, view.prevButtonLabel);
        parts.Add(tabs.At(left));
        // Needs the view's reward slots, so it can only run once the view has been created.
        BuildTrack(parts, view, area.CutRight(TrackWidth, Spacing.L));

        var head = area.CutTop(48, Spacing.S);
        parts.Add(view.weekLabel.sceneObject.At(head.CutRight(320, Spacing.M)));
        parts.Add(view.arenaTitleLabel.sceneObject.At(head));
        // The rows' container is tied to the top edge and as wide as the list; with its pivot at
        // the top, added height extends downwards.
        var content = new SceneObject("Rows") { parts = { list } };
        (content.rect.anchorMin, content.rect.anchorMax, content.rect.pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
        content.rect.sizeDelta = Vector2.Zero;
        parts.Add(new SceneObject("List")
        {
            parts = { new ClipMask(), new Image { color = default }, new ScrollView { content = content.rect }, view.cards }, children = { content },
        }.At(area));
        // The list was placed before this cut, so it keeps its full height and the pinned rows
        // overlap it instead of making it shorter. The top card takes its place from area before
        // the bottom one is cut off.
        foreach (var (card, place) in (ReadOnlySpan<(LeaderboardsCardView, Rect)>)
            [(view.topCard, area with { height = LeaderboardsCardView.Height }), (view.bottomCard, area.CutBottom(LeaderboardsCardView.Height, Spacing.S))])
        {
            // Rows that pass below it are not seen, not even at its round corners.
            (card.back.sprite, card.back.color) = (null, ColorProvider.Get(Colors.Default.GreyDark) with { a = 255 });
            card.back.sceneObject.Everywhere(-Spacing.Xs);
            parts.Add(card.sceneObject.At(place));
        }

        // Empty places, as long as nobody knows who stands there.
        for (var i = 0; i < 8; i++)
            view.loadingRoot.children.Add(PanelParts.Fill(KitColors.Black.Fade(0.25f), Round.Slot).sceneObject
                .At(new Rect(area.x, area.y + i * (LeaderboardsCardView.Height + Spacing.S), area.width, LeaderboardsCardView.Height)));
        // Added last, when its widgets have been created and placed.
        window.root.Add(view);
        return window.root;

        // Puts a button at the left of the row and its label beside it. The label is a child of
        // the button, so hiding the button for a missing week hides the text too.
        void AddStep(Rect row, TarvexButton button, TextLabel label)
        {
            button.sceneObject.children.Add(label);
            parts.Add(button.sceneObject.At(row.CutLeft(Spacing.Touch)));
            // Button, gap and label together fill the column: Touch + M + (300 - Touch - M) = 300.
            label.sceneObject.Hanging(new Vector2(1, 0.5f), new Vector2(TabsWidth - Spacing.Touch - Spacing.M, Spacing.Touch));
            label.rect.pivot = new Vector2(0, 0.5f);
            label.rect.anchoredPosition = new Vector2(Spacing.M, 0);
        }

        static TextLabel OnBadge() => PanelParts.Text(Ink.SmallStrong with { color = KitColors.Black }, fit: TextFit.Free);
    }

    /// <summary>
    /// Reached from OnChanged and straight from the presenter's timer tick, so a tick touches the
    /// badge only and leaves the board alone.
    /// </summary>
    public void OnTimer()
    {
        timerRoot.SetActive(_presenter.isTimerVisible);
        timerValueLabel.text = _presenter.timerValueLabel;
    }

    /// <summary>
    /// Showed, loading and internal roots all follow the presenter's one status, so exactly one of
    /// the three is active.
    /// </summary>
    public override void OnChanged()
    {
        showedRoot.SetActive(_presenter.isShowedRootVisible);
        loadingRoot.SetActive(_presenter.isLoadingRootVisible);
        internalLabel.SetSafeActive(_presenter.isInternalRootVisible);
        prevButton.sceneObject.SetActive(_presenter.isPrevWeekVisible);
        nextButton.sceneObject.SetActive(_presenter.isNextWeekVisible);
        (arenaTitleLabel.text, weekLabel.text) = (_presenter.arenaTitleLabel, _presenter.weekLabel);
        allPointsValueLabel.text = _presenter.allPointsValueLabel;
        // Expects 0 to 1, which GetProgress ensures by clamping.
        pointsScale.SetFillAmount(_presenter.pointsScaleNormalized);
        OnTimer();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        titleLabel.text = _presenter.titleLabel;
        timerLabel.text = Lang.Tr(Terms.UiLeaderboardsTimer);
        prevButtonLabel.text = Lang.Tr(Terms.UiLeaderboardsPrevWeek);
        nextButtonLabel.text = Lang.Tr(Terms.UiLeaderboardsNextWeek);
        internalLabel.text = Lang.Tr(Terms.ServerErrorText);
        allPointsLabel.text = Lang.Tr(Terms.UiLeaderboardsAllPoints);
        Bind(hpPanel, _presenter.hpPanel);
        Bind(cards, _presenter.cards);
        Bind(topCard, _presenter.topCard);
        Bind(bottomCard, _presenter.bottomCard);
        BindList(tabViews, _presenter.tabs, needDetach: false);
        // Paired by index. Both sides are built from LeaderboardRewardSlotsCount, so no step is
        // left without a slot.
        foreach (var (slot, step) in rewardSlots.Zip(_presenter.rewardSlots))
            Bind(slot, step);
        Bind(prevButton.onClick, _presenter.OnPrevWeekClicked);
        Bind(nextButton.onClick, _presenter.OnNextWeekClicked);
    }

    /// <summary>
    /// Scrolling is polled here instead of being reported by the list. The null check covers
    /// updates that come while no presenter is set.
    /// </summary>
    protected override void OnUpdate() => _presenter?.UpdateMyCardPos();

    /// <summary>
    /// Draws the points track: the total on top, below it the scale on the left and the reward
    /// steps beside it.
    /// </summary>
    private static void BuildTrack(ChildList parts, LeaderboardsPopupView view, Rect area)
    {
        parts.Add(PanelParts.Fill(KitColors.Black.Fade(0.5f), Round.Card).sceneObject.At(area));
        // Only the contents move inwards; the backdrop has already taken the full area.
        area = area.Inset(Spacing.L, Spacing.M);
        parts.Add(view.allPointsLabel.sceneObject.At(area.CutTop(36)));
        parts.Add(view.allPointsValueLabel.sceneObject.At(area.CutTop(52, Spacing.M)));
        // Cut before the steps, so scale and steps span the same height. With five steps, each is
        // worth a fifth of the fill, which therefore rises about one slot per step reached.
        var scale = area.CutLeft(ScaleWidth, Spacing.M);
        parts.Add(PanelParts.Fill(KitColors.Black, Round.Small).sceneObject.At(scale));
        // The inset leaves a black rim of 3 around the fill.
        parts.Add(view.pointsScale.sceneObject.At(scale.Inset(3, 3)));

        // The first step lies at the bottom, where the scale begins.
        var height = (area.height - (view.rewardSlots.Count - 1) * Spacing.S) / view.rewardSlots.Count;
        // The height leaves room for the gaps between the steps: with 540 to share, five steps and
        // a gap of 10, each gets (540 - 40) / 5 = 100.
        foreach (var step in view.rewardSlots)
            parts.Add(step.sceneObject.At(area.CutBottom(height, Spacing.S)));
    }
}
