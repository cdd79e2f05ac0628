/*
 * Runs the draws of a box whose results are settled before the popup opens: the reel is only a
 * show around them. A click on open takes the next result from the queue, builds a reel that ends
 * on it and starts the view's animation. The view reports back through OnSlotsShifted while the
 * reel moves and through OnAnimationOver when it stops, after a skip too. Both sides meet in _reel
 * and _shift: the slots show SlotsCount entries of _reel, starting at _shift.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>
/// How the presenter drives the view. Whoever implements it has to answer with OnAnimationOver, or
/// the popup stays in its animating state.
/// </summary>
public interface IGatchaPopup : ITarvexView
{
    void PlayAnimation();
    void SkipAnimation();
}

/// <summary>Draws from a box, one after the other, what the player has got out of it. It lies in the inbox already.</summary>
public sealed class GatchaPopupPresenter : TarvexPopupPresenter
{
    public const int SlotsCount = 9;

    /// <summary>By so many slots the reel moves on in each draw.</summary>
    public const int Cycles = 64;

    /// <summary>
    /// The slot in the middle: 9 / 2 is 4, with four slots on either side. An even SlotsCount would
    /// have no middle.
    /// </summary>
    private const int ResultSlotIdx = SlotsCount / 2;

    private readonly ITarvexCore _core;
    private readonly IReadOnlyList<InventoryStack> _recipeStacks;
    private readonly Queue<InventoryStack> _resultStacks;
    /// <summary>
    /// Kept apart because the queue shrinks with each draw.
    /// </summary>
    private readonly int _allPlayCount;

    /// <summary>What lies on the reel, from the first slot on.</summary>
    private readonly List<InventoryStack> _reel;

    /// <summary>
    /// Index in _reel of the first slot, from 0 to Cycles.
    /// </summary>
    private int _shift;
    private bool _isAnimating;

    /// <param name="stacks">What could come out.</param>
    /// <param name="results">What does.</param>
    public GatchaPopupPresenter(
        ITarvexCore core, TarvexAppFlow flow, string title, IReadOnlyList<InventoryStack> stacks, IReadOnlyList<InventoryStack> results)
        : base(flow.soundManager, flow.rps)
    {
        (_core, titleLabel, _recipeStacks, _resultStacks, _allPlayCount) = (core, title, stacks, new Queue<InventoryStack>(results), results.Count);
        slots = [.. Enumerable.Range(0, SlotsCount).Select(_ => new GoodsSlotPresenter(core.refs, flow))];
        _reel = [.. slots.Select(_ => QzRandom.global.Element(stacks))];
        (openButton, skipButton, continueButton) = (CreateButton(Terms.UiOpenButton), CreateButton(Terms.UiSkipButton), CreateButton(Terms.UiContinueButton));
        ShowReel();

        TarvexTextButtonPresenter CreateButton(string term)
        {
            var button = new TarvexTextButtonPresenter(flow.rps);
            button.SetText(Lang.Tr(term));
            return button;
        }
    }

    public override bool waitsForItsTurn => true;
    public string titleLabel { get; }
    public IReadOnlyList<ReadOnlySlotPresenter> slots { get; }
    public TarvexTextButtonPresenter openButton { get; }
    public TarvexTextButtonPresenter skipButton { get; }
    public TarvexTextButtonPresenter continueButton { get; }

    /// <summary>What lies under the pointer.</summary>
    public string nameLabel { get; private set; } = "";

    public string currentRareClrIdx { get; private set; } = Colors.Default.White;
    public string sentLabel => Lang.Tr(Terms.UiBankGatchaSent);
    public string openedLabel => Lang.Tr(Terms.UiBankGatchaOpened);

    /// <summary>
    /// Counts a draw as soon as it begins: with three results and one taken out, 3 - 2 gives "1/3".
    /// </summary>
    public string openedCounterLabel => $"{_allPlayCount - _resultStacks.Count}/{_allPlayCount}";

    public bool isOpenedLabelVisible => _allPlayCount > 1;

    /// <param name="steps">Since the draw began.</param>
    public void OnSlotsShifted(int steps)
    {
        // The view calls this on each frame, so calls without a new step end here and make no
        // sound. The same holds for its calls after the reel has stopped.
        if (steps <= _shift)
            return;

        _shift = Math.Min(steps, Cycles);
        _sound.Play(SoundName.GachaOpen);
        ShowReel();
        SetDirty();
    }

    /// <summary>
    /// Sets the last position outright, so the result lies in the middle whatever step was reported
    /// last.
    /// </summary>
    public void OnAnimationOver()
    {
        (_shift, _isAnimating) = (Cycles, false);
        ShowReel();
        _sound.Play(SoundName.GachaReward);
        SetDirty();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(openButton.onClick, OnOpenClicked);
        Bind(skipButton.onClick, OnSkipClicked);
        Bind(continueButton.onClick, OnCloseClicked);
    }

    protected override void Validate()
    {
        base.Validate();
        // The three buttons lie on one place, and these conditions exclude each other.
        openButton.SetVisible(!_isAnimating && _resultStacks.Count > 0);
        skipButton.SetVisible(_isAnimating);
        continueButton.SetVisible(!_isAnimating && _resultStacks.Count == 0);
    }

    private void OnOpenClicked()
    {
        if (!_resultStacks.TryDequeue(out var result))
            return;

        PlayClickSound();
        openButton.SetText(Lang.Tr(Terms.UiBankGatchaNextButton));
        // Repeats the recipe evenly before shuffling: of 10 stacks, four come up 7 times and six 6
        // times in 64. The recipe must not be empty, as the remainder would divide by zero.
        var next = Enumerable.Range(0, Cycles).Select(i => _recipeStacks[i % _recipeStacks.Count]).ToList();
        QzRandom.global.Shuffle(next);
        // Drops what has passed, so the nine stacks now in sight become the start and nothing
        // jumps when _shift returns to 0. That leaves 9 + 64 = 73 entries, and at the last shift
        // the middle slot reads index 64 + 4. The result can be put there only after the removal
        // and the adding.
        _reel.RemoveRange(0, _shift);
        _reel.AddRange(next);
        _reel[Cycles + ResultSlotIdx] = result;
        (_shift, _isAnimating) = (0, true);
        (_view as IGatchaPopup)?.PlayAnimation();
        SetDirty();
    }

    private void OnSkipClicked()
    {
        // The flag stays set here: the view jumps to the end and calls OnAnimationOver, which
        // clears it.
        PlayClickSound();
        (_view as IGatchaPopup)?.SkipAnimation();
    }

    private void ShowReel()
    {
        foreach (var (i, slot) in slots.Index())
            slot.SetStack(_reel[_shift + i]);
        // An item without info gets an empty name and the colour of rarity 1.
        var item = _core.refs.itemInfo[_reel[_shift + ResultSlotIdx].itemId];
        (nameLabel, currentRareClrIdx) = (item?.GetName(_core.refs) ?? "", Const.GetRareColorIdx(item?.rare?.val ?? 1));
    }
}
