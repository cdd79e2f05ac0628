/*
 * Scrolls a long list of card groups and tells the presenter which group the player has reached.
 * ScrollToSelected only records a request; OnUpdate carries it out, as a jump or an animation, and
 * then waits a few frames. While isMoving is true, OnScrolled ignores changes of position, because
 * they would otherwise choose other tabs on the way. After that, scrolling reports the group in
 * the middle of the window, and the owner stores its index as the selected tab. Categories must
 * therefore stand in tab order.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>A group of cards in the list, with as many rows as it takes.</summary>
/// <param name="constraintCount">Cards in a row.</param>
/// <param name="cellHeight">Of a row with the gap below it.</param>
public sealed record SmartScrollCategoryView(RectTransform rectTr, int constraintCount, float cellHeight);

public sealed class SmartScrollView : TarvexView<SmartScrollPresenter>, ISmartScrollView
{
    private const float ScrollDuration = 0.3f;
    private const float BarWidth = 14;

    // Until the list has its place, its scrolling is not the player's.
    private const int SettleFrames = 2;

    private float _fromY;
    /// <summary>
    /// Equal to ScrollDuration means that no animation is running.
    /// </summary>
    private float _animationTime = ScrollDuration;
    private int _settleFrames;
    private bool _needsJump;

    public required ScrollView scroll { get; init; }

    /// <summary>By tab.</summary>
    public required IReadOnlyList<SmartScrollCategoryView> categories { get; init; }

    public required float spacing { get; init; }

    private RectTransform content => scroll.content;
    private bool isMoving => _needsJump || _animationTime < ScrollDuration || _settleFrames > 0;

    /// <summary>What the bar leaves for the cards.</summary>
    public static float ContentWidth(float width) => width - BarWidth - Spacing.S;

    public static SmartScrollView Build(IReadOnlyList<SmartScrollCategoryView> categories, float spacing)
    {
        var content = new SceneObject("Categories") { parts = { new StackLayout { stretches = true, spacing = spacing }, new SizeFitter() } };
        foreach (var category in categories)
            content.children.Add(category.rectTr);
        var list = BuildWindow(content);
        var view = new SmartScrollView { scroll = list.Get<ScrollView>()!, categories = categories, spacing = spacing };
        list.Add(view);
        return view;
    }

    /// <summary>What the player sees of something long, with a bar beside it.</summary>
    public static SceneObject BuildWindow(SceneObject content)
    {
        (content.rect.anchorMin, content.rect.anchorMax, content.rect.pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
        content.rect.sizeDelta = Vector2.Zero;

        var bar = BuildBar();
        var window = new SceneObject("Window") { parts = { new ClipMask() }, children = { content } }.Everywhere();
        window.rect.Fill(right: BarWidth + Spacing.S);
        var scroll = new ScrollView { content = content.rect, viewport = window.rect, verticalBar = bar };
        return new SceneObject("List")
        {
            parts = { new Image { color = default }, scroll, new ScrollStateApplier { scroll = scroll } }, children = { window, bar },
        };
    }

    public void EnableUserScrolling(bool value) => scroll.isVertical = value;

    /// <summary>
    /// The start position is kept now, but the target is worked out in OnUpdate from the sizes at
    /// that time. A new call replaces a running scroll and starts from where the list stands.
    /// </summary>
    public void ScrollToSelected(bool immediate)
    {
        scroll.StopMovement();
        (_needsJump, _settleFrames) = (immediate, 0);
        (_fromY, _animationTime) = (content.anchoredPosition.Y, immediate ? ScrollDuration : 0);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        ScrollToSelected(immediate: true);
        Bind(scroll.onChanged, _ => OnScrolled());
    }

    protected override void OnUpdate()
    {
        if (_presenter is null || !isMoving)
            return;

        if (_presenter.selectedTabIndex < 0)
        {
            (_needsJump, _animationTime, _settleFrames) = (false, ScrollDuration, 0);
        }
        else if (_needsJump || _animationTime < ScrollDuration)
        {
            // A jump gets its full time at once, so share is 1. An animation at 0.15 of 0.3
            // seconds has share 0.5 and stands halfway between _fromY and the target, which is
            // found anew in each frame.
            _animationTime = _needsJump ? ScrollDuration : _animationTime + Time.unscaledDeltaTime;
            _needsJump = false;
            var share = MathF.Min(1, _animationTime / ScrollDuration);
            content.anchoredPosition = content.anchoredPosition with { Y = float.Lerp(_fromY, FindTarget(), share) };
            if (share < 1)
                return;

            // The focus is cleared only on arrival, as FindTarget needs it in the frames before.
            _presenter.OnPositionFocusDone();
            scroll.StopMovement();
            _settleFrames = SettleFrames;
        }
        else
        {
            _settleFrames--;
        }
    }

    private static Scrollbar BuildBar()
    {
        var handle = PanelParts.Fill(ColorProvider.Get(Colors.Default.Ashe), Round.Small);
        var track = PanelParts.Fill(KitColors.Black.Fade(0.5f), Round.Small);
        track.isTouchable = true;
        var bar = new Scrollbar { handle = handle.rect };
        track.sceneObject.Add(bar);
        track.sceneObject.children.Add(handle.sceneObject.Everywhere());
        (track.rect.anchorMin, track.rect.anchorMax, track.rect.pivot) = (new Vector2(1, 0), Vector2.One, new Vector2(1, 0.5f));
        track.rect.sizeDelta = new Vector2(BarWidth, 0);
        return bar;
    }

    private float FindTarget()
    {
        var selected = _presenter.selectedTabIndex;
        // With tab 2 chosen, groups 300 and 500 high and a spacing of 20, this gives 320 + 520 =
        // 840.
        var y = categories.Take(selected).Sum(category => category.rectTr.size.Y + spacing);
        // Whole division gives the row: position 7 in rows of 3 is row 2, so two row heights are
        // added. A heading's height is not added, so in a group with one the target lies that much
        // above the row.
        if (_presenter.selectedPosIndex >= 0)
            y += _presenter.selectedPosIndex / categories[selected].constraintCount * categories[selected].cellHeight;
        // The inner Max keeps the upper bound at 0 when the content is shorter than the window;
        // Math.Clamp throws if the upper bound is below the lower.
        return Math.Clamp(y, 0, Math.Max(0, content.size.Y - scroll.viewport!.size.Y));
    }

    /// <summary>What lies in the middle of the window is what the player looks at.</summary>
    private void OnScrolled()
    {
        if (isMoving || _presenter.selectedTabIndex < 0)
            return;

        var middle = content.anchoredPosition.Y + scroll.viewport!.size.Y / 2;
        var (index, end) = (0, categories[0].rectTr.size.Y);
        // A gap counts for the group below it: with heights 300 and 500, a spacing of 20 and the
        // middle at 310, the end at 300 is passed and index becomes 1. The last group takes
        // whatever lies further down.
        while (index < categories.Count - 1 && end <= middle)
            end += spacing + categories[++index].rectTr.size.Y;
        _presenter.OnScrollValueChanged(index);
    }
}
