/*
 * Keeps the bank's current offers as cards and tracks which one is in sight. The constructor and
 * Validate compare the offers with the cards and rebuild them only if the ids differ. Rare ticks
 * move the selection round in a circle, a running drag holds them off, and letting go moves by one
 * card at most.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Today's offers, one in sight at a time. They pass by themselves until the player takes hold of them.</summary>
public sealed class SpecialPosPanelPresenter : TarvexSingleReactivePresenter
{
    private const int SecondForAutoSwipe = 5;
    private const float SwipeDistance = 64;

    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    /// <summary>
    /// Counts rare ticks, not clock time. It starts again with a drag and after each automatic
    /// step.
    /// </summary>
    private int _secondsPassed;
    /// <summary>
    /// Null while no drag is running; any value keeps OnRareTick from moving the cards.
    /// </summary>
    private float? _startedX;

    public SpecialPosPanelPresenter(ITarvexCore core, TarvexAppFlow flow) : base(flow.rps)
    {
        (_core, _flow) = (core, flow);
        FollowOffers();
    }

    public IReadOnlyList<SpecialPosCardPresenter> cards { get; private set; } = [];

    public int selectedIdx { get; private set; }

    /// <summary>How far the finger has moved, to the right.</summary>
    public float swipeX { get; private set; }

    public void OnBeginDrag(float x)
    {
        (_startedX, swipeX) = (x, 0);
        _secondsPassed = 0;
    }

    /// <summary>
    /// Without a start the distance is zero. Nothing is marked dirty, because the view reads swipeX
    /// on each of its updates.
    /// </summary>
    public void OnDrag(float x) => swipeX = x - (_startedX ?? x);

    public void OnEndDrag()
    {
        // Dragging right brings back the previous card: 80 gives -1, -80 gives 1, and exactly 64
        // stays put.
        var step = swipeX > SwipeDistance ? -1 : swipeX < -SwipeDistance ? 1 : 0;
        // Stops at the ends, unlike the automatic step. The inner Max keeps the upper bound at 0
        // without cards, since Math.Clamp throws when the maximum is below the minimum.
        selectedIdx = Math.Clamp(selectedIdx + step, 0, Math.Max(0, cards.Count - 1));
        (_startedX, swipeX) = (null, 0);
        SetDirty();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(_flow.rareTick.tickSignal, OnRareTick);
    }

    protected override void Validate()
    {
        base.Validate();
        FollowOffers();
        foreach (var card in cards)
            card.SetDirty();
    }

    /// <summary>The day can end while the bank is open.</summary>
    private void FollowOffers()
    {
        var offers = _core.world.bank.GetCurrentOffers().ToArray();
        // The same ids in the same order keep the list object and the selection. The view compares
        // that object by reference to know whether to bind again.
        if (offers.Select(offer => offer.id).SequenceEqual(cards.Select(card => card.id)))
            return;

        cards = [.. offers.Select(offer => new SpecialPosCardPresenter(offer, _core, _flow))];
        // Starts at the first offer that can be bought. FindIndex gives -1 when there is none,
        // which becomes 0.
        selectedIdx = Math.Max(0, cards.ToList().FindIndex(card => card.canBuy));
    }

    private void OnRareTick()
    {
        // The order matters: the counter grows only without a drag and with cards present. Five
        // ticks return here and the sixth moves on.
        if (_startedX is not null || cards.Count == 0 || ++_secondsPassed <= SecondForAutoSwipe)
            return;

        _secondsPassed = 0;
        selectedIdx = (selectedIdx + 1) % cards.Count;
        SetDirty();
    }
}
