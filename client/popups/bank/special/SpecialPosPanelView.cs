/*
 * Shows the offers side by side on a strip behind a clipping window, with dots below for the place
 * in the row. Drags go to the presenter, which settles on a card. Each update then eases the strip
 * towards the position that follows from the selected index and the finger's distance. Cards are
 * bound again only when the presenter holds a new list.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Input;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class SpecialPosPanelView : TarvexView<SpecialPosPanelPresenter>, IDrag
{
    public const float Width = 400;

    private const int MostDots = 6;
    private const float DotsHeight = 32;
    private const float SpaceSizeX = Spacing.M;
    private const float DragSize = 128;
    private const float SmoothTime = 0.1f;

    /// <summary>
    /// The list bound last. Comparing references is enough, because the presenter replaces its list
    /// only when the offers change.
    /// </summary>
    private IReadOnlyList<SpecialPosCardPresenter> _shownCards = [];
    /// <summary>
    /// Smoothing.Damp keeps its speed here from one update to the next, so it has to outlive the
    /// call.
    /// </summary>
    private float _xVelocity;

    public required Image[] dots { get; init; }
    public required ListViewPool<SpecialPosCardView> cards { get; init; }

    /// <summary>The strip that carries the cards past the window.</summary>
    public required RectTransform contentRoot { get; init; }

    public static SpecialPosPanelView Build(float height)
    {
        // The spacing is the one FindTarget adds to the card width; the two have to stay equal for
        // a card to stop inside the window.
        var strip = new SceneObject("Strip") { parts = { new StackLayout { isHorizontal = true, stretches = true, spacing = SpaceSizeX } } }.Everywhere();
        var dots = new SceneObject("Dots") { parts = { new StackLayout { isHorizontal = true, spacing = Spacing.S, align = new Vector2(0.5f) } } };
        var view = new SpecialPosPanelView
        {
            dots = [.. Enumerable.Range(0, MostDots).Select(_ => PanelParts.Picture("circle", KitColors.White))], contentRoot = strip.rect,
            cards = new ListViewPool<SpecialPosCardView> { template = SpecialPosCardView.template, parent = strip.transform },
        };
        foreach (var dot in view.dots)
        {
            dot.rect.sizeDelta = new Vector2(14);
            dots.children.Add(dot);
        }

        // Badges stick out at the top.
        var window = new SceneObject("Window") { parts = { new ClipMask() }, children = { strip } };
        // The window begins Spacing.M above the panel, and the strip starts that much lower inside
        // it, so the cards keep their place and the badges get room. With a height of 600 the
        // window ends at 600 - 32 = 568, where the dots begin.
        strip.rect.Fill(top: Spacing.M);
        _ = new SceneObject("Offers")
        {
            parts = { view, new Image { color = default } },
            children =
            {
                window.At(new Rect(0, -Spacing.M, Width, height + Spacing.M - DotsHeight)), dots.At(new Rect(0, height - DotsHeight, Width, DotsHeight)),
            },
        };
        return view;
    }

    /// <summary>
    /// A drag can arrive while no presenter is attached and is then ignored, as in the two methods
    /// below.
    /// </summary>
    public void OnBeginDrag(Pointer pointer) => _presenter?.OnBeginDrag(pointer.world.X);

    public void OnDrag(Pointer pointer) => _presenter?.OnDrag(pointer.world.X);

    public void OnEndDrag(Pointer pointer) => _presenter?.OnEndDrag();

    public override void OnChanged()
    {
        if (_shownCards != _presenter.cards)
            ShowCards();
        foreach (var (i, dot) in dots.Index())
        {
            // Three offers light up three of the six dots, while a single offer shows none, having
            // nothing to swipe to.
            dot.SetSafeActive(_presenter.cards.Count > 1 && i < _presenter.cards.Count);
            dot.color = ColorProvider.Get(i == _presenter.selectedIdx ? Colors.Default.GreenLight : Colors.Default.Grey);
        }
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        ShowCards();
        // Puts the strip straight at the selected card, so that only later changes glide.
        contentRoot.anchoredPosition = contentRoot.anchoredPosition with { X = FindTarget() };
    }

    protected override void OnUpdate()
    {
        if (_presenter is null)
            return;

        // The target is worked out anew on every update, which is how a drag moves the strip
        // without OnChanged.
        var x = Smoothing.Damp(contentRoot.anchoredPosition.X, FindTarget(), ref _xVelocity, SmoothTime, Time.deltaTime);
        contentRoot.anchoredPosition = contentRoot.anchoredPosition with { X = x };
    }

    /// <summary>
    /// Remembers the list in the same step as binding it, so the check in OnChanged can't fall out
    /// of line with what is shown.
    /// </summary>
    private void ShowCards() => BindList(cards, _shownCards = _presenter.cards, needDetach: true);

    /// <summary>The strip follows the finger a little, but not past its ends.</summary>
    private float FindTarget()
    {
        // The strip moves left, so positions run from 0 down. At index 1 a drag of -200 counts as
        // -128 and gives -step - 128. At the last of three cards the same drag stays at -2 * step,
        // and at the first a drag to the right stays at 0.
        const float step = Width + SpaceSizeX;
        var x = -step * _presenter.selectedIdx + Math.Clamp(_presenter.swipeX, -DragSize, DragSize);
        return Math.Clamp(x, -step * Math.Max(0, _presenter.cards.Count - 1), 0);
    }
}
