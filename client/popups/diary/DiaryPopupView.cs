/*
 * Builds the diary popup and ties its parts to the presenter. Build cuts the window into strips
 * for the level, column heads, reward pages, major reward, hint and buttons, and puts the finished
 * view on the window's root. OnAttached fills the fixed texts, binds the children and starts a
 * short countdown in _settleFrames. OnUpdate runs that countdown and then scrolls once to the
 * awarded level. From then on OnScrolled tells the presenter which page stands at the right edge;
 * before that, scroll events are dropped.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class DiaryPopupView : TarvexPopupView<DiaryPopupPresenter>, INotifyAreaView
{
    private const float HeadsWidth = 232;
    private const float MajorWidth = 240;
    private const int SettleFrames = 2;

    private static readonly Vector2 Size = new(1728, 968);

    /// <summary>
    /// Updates left before the first scroll. While it is above 0 OnScrolled stays silent, so the
    /// presenter hears no page number worked out from an unfinished layout.
    /// </summary>
    private int _settleFrames;

    public required TextLabel titleLabel { get; init; }
    public required TextLabel freeRewardsLabel { get; init; }
    public required TextLabel premiumRewardsLabel { get; init; }
    public required TextLabel hintLabel { get; init; }
    public required DiaryLevelView diaryLevel { get; init; }
    public required DiaryMajorRewardView majorReward { get; init; }
    public required ListViewPool<DiaryLevelRewardView> diaryLevelRewards { get; init; }
    public required ScrollView scroll { get; init; }
    public required TarvexTextButton buyExp { get; init; }
    public required TarvexTextButton buyPremium { get; init; }
    public required TarvexTextButton takeAll { get; init; }
    public required TarvexTextButton switchToTasks { get; init; }

    private RectTransform content => scroll.content;
    private float viewportWidth => scroll.sceneObject.rect.size.X;

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Book);
        var area = window.content;
        // Each cut shrinks area, so the order decides the layout: the level, buttons and hint get
        // the full width, the heads and the major reward share the height that is left, and the
        // list takes the remainder.
        var levelPlace = area.CutTop(108, Spacing.M);
        var buttons = area.CutBottom(84, Spacing.L).Columns(4, Spacing.M);
        var hintPlace = area.CutBottom(32, Spacing.S);
        var heads = area.CutLeft(HeadsWidth, Spacing.S);
        var majorPlace = area.CutRight(MajorWidth, Spacing.M);

        var pages = new SceneObject("Pages")
        {
            parts = { new StackLayout { isHorizontal = true, stretches = true }, new SizeFitter { fitsWidth = true, fitsHeight = false } },
        };
        (pages.rect.anchorMin, pages.rect.anchorMax, pages.rect.pivot) = (Vector2.Zero, new Vector2(0, 1), new Vector2(0, 0.5f));
        // With the anchors on the left edge and a zero delta, the height follows the parent while
        // SizeFitter sets the width. The pivot is on the left as well, so anchoredPosition.X is 0
        // at the first page and goes negative as later pages come in. The scroll arithmetic below
        // relies on this.
        pages.rect.sizeDelta = Vector2.Zero;
        var scroll = new ScrollView { content = pages.rect, isHorizontal = true, isVertical = false };
        var view = new DiaryPopupView
        {
            closeButton = window.closeButton, titleLabel = window.title, freeRewardsLabel = PanelParts.Text(Ink.Heading, TextAlign.Center),
            premiumRewardsLabel = PanelParts.Text(Ink.Heading, TextAlign.Center), hintLabel = PanelParts.Text(Ink.Small, TextAlign.Center),
            diaryLevel = DiaryLevelView.Build(levelPlace), majorReward = DiaryMajorRewardView.Build(majorPlace), scroll = scroll,
            diaryLevelRewards = new ListViewPool<DiaryLevelRewardView> { template = DiaryLevelRewardView.template, parent = pages.transform },
            buyExp = ButtonParts.TextButton(ButtonKind.Buy), buyPremium = ButtonParts.TextButton(ButtonKind.Buy), takeAll = ButtonParts.TextButton(),
            switchToTasks = ButtonParts.TextButton(ButtonKind.Second),
        };
        view.premiumRewardsLabel.hasTags = true;

        var root = window.root.children;
        root.Add(view.diaryLevel.sceneObject.At(levelPlace));
        var (free, _, paid) = DiaryLevelRewardView.Divide(heads);
        AddHead(free, Sign.Shirt, view.freeRewardsLabel);
        AddHead(paid, Sign.Crown, view.premiumRewardsLabel);
        root.Add(new SceneObject("List")
        {
            parts = { new ClipMask(), new Image { color = default }, scroll, new ScrollStateApplier { scroll = scroll } }, children = { pages },
        }.At(area));
        root.Add(view.majorReward.sceneObject.At(majorPlace));
        root.Add(view.hintLabel.sceneObject.At(hintPlace));
        // Buttons and columns are paired by position. Zip stops at the shorter side, so a fifth
        // button would be left out without an error unless Columns is also raised from 4.
        foreach (var (button, place) in ((TarvexTextButton[])[view.switchToTasks, view.buyExp, view.buyPremium, view.takeAll]).Zip(buttons))
            root.Add(button.sceneObject.At(place));
        window.root.Add(view);
        return window.root;

        // With place.center.Y at 200 the sign spans 136 to 196 and the label 208 to 256, which
        // leaves a gap of 12 between them.
        void AddHead(Rect place, Sign sign, TextLabel label)
        {
            root.Add(PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card).sceneObject.At(place));
            root.Add(PanelParts.Sign(sign, ColorProvider.Get(Colors.Default.GreenLight)).sceneObject
                .At(Rect.Around(place.center with { Y = place.center.Y - 34 }, 60, 60)));
            root.Add(label.sceneObject.At(place with { y = place.center.Y + 8, height = 48 }));
        }
    }

    public Vector3 GetNotifyPos(Enum? notifyType = null) => takeAll.transform.position;

    /// <summary>
    /// Only the premium text follows the presenter's changes here; the other labels are set once in
    /// OnAttached.
    /// </summary>
    public override void OnChanged() => premiumRewardsLabel.text = _presenter.premiumRewardsLabel;

    protected override void OnAttached()
    {
        base.OnAttached();
        titleLabel.text = Lang.Tr(Terms.UiPopupDiaryTitle);
        freeRewardsLabel.text = Lang.Tr(Terms.UiPopupDiaryTabFree);
        hintLabel.text = Lang.Tr(Terms.UiPopupDiaryHint);
        Bind(diaryLevel, _presenter.diaryLevel);
        BindList(diaryLevelRewards, _presenter.diaryLevelRewards, needDetach: false);
        Bind(majorReward, _presenter.majorReward);
        Bind(buyExp, _presenter.buyExp);
        Bind(buyPremium, _presenter.buyPremium);
        Bind(takeAll, _presenter.takeAll);
        Bind(switchToTasks, _presenter.switchToTasks);
        Bind(scroll.onChanged, _ => OnScrolled());
        // Set on every attach, so a popup that is attached again also scrolls to the current level
        // again.
        _settleFrames = SettleFrames;
    }

    /// <summary>
    /// Counts 2, 1, 0 and scrolls on reaching 0. The test for above 0 then keeps the counter still,
    /// so the player's own scrolling is not overridden. Without a presenter the countdown waits.
    /// </summary>
    protected override void OnUpdate()
    {
        // The pages have their places only after a frame.
        if (_presenter is not null && _settleFrames > 0 && --_settleFrames == 0)
            ScrollToElement((int)_presenter.currentAwardedLevel);
    }

    /// <summary>Brings the end of so many pages to the middle.</summary>
    private void ScrollToElement(int count)
    {
        // Take a viewport of 1200 and 30 pages of 200. A count of 12 gives 600 - 2400 = -1800. A
        // count of 2 gives 200, cut to 0 so that no gap opens before the first page. A count of 29
        // gives -5200, which the next line raises to 1200 - 6000 = -4800, the end of the list.
        var x = Math.Min(0, viewportWidth / 2 - Math.Min(count, diaryLevelRewards.views.Count) * DiaryLevelRewardView.Width);
        content.anchoredPosition = content.anchoredPosition with { X = Math.Max(x, Math.Min(0, viewportWidth - content.size.X)) };
        OnScrolled();
    }

    /// <summary>
    /// Gives the number, from 1, of the page at the right edge of the viewport. With a viewport of
    /// 1200, pages of 200 and X at -1750, 2950 / 200 is cut to 14 and the answer is 15. At the very
    /// end of 30 pages it is 31, one more than there are pages.
    /// </summary>
    private void OnScrolled()
    {
        if (_settleFrames == 0)
            _presenter.OnScrolled((int)((viewportWidth - content.anchoredPosition.X) / DiaryLevelRewardView.Width) + 1);
    }
}
