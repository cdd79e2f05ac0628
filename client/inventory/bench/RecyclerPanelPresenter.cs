/*
 * Moves the recycler between two states: with an empty bench inventory it offers to recycle and
 * previews the outcome, and once something lies there it offers to take it. Validate derives this
 * from the bench, so Recycle sets no state itself. The preview cells stay the same objects and
 * only get new stacks, whose counts RecyclerReadOnlySlotPresenter turns into ranges.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Takes things apart: first it says what would come out, then it holds that.</summary>
public sealed class RecyclerPanelPresenter : MakingPanelPresenter
{
    private const int MostMaterials = 10;

    public RecyclerPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity bench) : base(owner, bench, IsRecycler)
    {
        // Null when the bench has no equipment or no first slot; Validate then treats the input as
        // empty.
        recycleSlot = bench.equipment is { slots: [{ } input, ..] } ? new SlotPresenter(owner, this, input) : null;
        expectSlots = [.. Enumerable.Range(0, MostMaterials).Select(_ => new RecyclerReadOnlySlotPresenter(bench, owner.core, owner.flow))];
        recycleButton = new TarvexTextButtonPresenter(owner.flow.rps);
    }

    public override string title => Lang.Tr(Terms.UiRecycler);

    /// <summary>What goes in.</summary>
    public SlotPresenter? recycleSlot { get; }

    public IReadOnlyList<RecyclerReadOnlySlotPresenter> expectSlots { get; }

    /// <summary>What has come out.</summary>
    public IReadOnlyList<SlotPresenter> resultSlots { get; private set; } = [];

    public TarvexTextButtonPresenter recycleButton { get; }

    /// <summary>Says what the cells below it are, or why there are none.</summary>
    public string infoLabel { get; private set; } = "";

    public static bool IsRecycler(ITarvexBuildingInfoEntity info) => info.recycler is not null;

    protected override void OnAttached()
    {
        base.OnAttached();
        recycleButton.SetText(Lang.Tr(Terms.UiRecyclerRecycleBtn));
        Bind(recycleButton, _guard, Recycle);
    }

    protected override void Validate()
    {
        base.Validate();
        var hasResult = _bench.inventory?.IsEmpty() == false;

        // None while they are empty: they would cover the preview of the next result.
        var made = hasResult ? _bench.inventory!.slots : [];
        // Replaced only when the slots differ, because the view compares the lists by reference
        // and rebinds its cells for a new one.
        if (!made.SequenceEqual(resultSlots.Select(cell => cell.slot)))
            resultSlots = [.. made.Select(slot => new RecyclerSlotPresenter(_owner, this, slot))];

        var canRecycle = _bench.CanRecycle() == FieldExtensions.CanRecycleResult.Ok;
        // Null clears the preview, since each cell below then gets an empty stack.
        var parts = canRecycle ? recycleSlot?.slot.GetItemInfo()?.recyclable?.stacks : null;
        foreach (var (i, slot) in expectSlots.Index())
            slot.SetStack(parts?.ElementAtOrDefault(i) is { } part ? new InventoryStack(part.itemId, part.count) : InventoryStack.empty);

        // The first case that holds wins: a result, a preview, an empty input, and last an input
        // that cannot be taken apart. Comparing with false makes a missing slot count as empty.
        infoLabel = Lang.Tr(hasResult ? Terms.UiRecyclerResult
            : parts is not null ? Terms.UiRecyclerExpect
            : recycleSlot?.slot.isEmpty != false ? Terms.UiRecyclerPut : Terms.UiRecyclerCantRecycle);
        takeAllButton.SetVisible(hasResult);
        recycleButton.SetVisible(!hasResult);
        recycleButton.SetEnabled(canRecycle);
    }

    private async Task Recycle()
    {
        _sound.Play(SoundName.UiClick);
        if (await _ops.Recycle(_bench.id))
            _sound.Play(SoundName.ItemUtilization);
    }
}

/// <summary>Things only come out here.</summary>
public sealed class RecyclerSlotPresenter(PlayerPopupPresenter owner, ISlotsPanel panel, ITarvexInventorySlot slot) : SlotPresenter(owner, panel, slot)
{
    public override bool canAcceptDrop => false;
}

/// <summary>A part that would come out, with the least and the most of it.</summary>
public sealed class RecyclerReadOnlySlotPresenter(ITarvexFieldEntity bench, ITarvexCore core, TarvexAppFlow flow) : ReadOnlySlotPresenter(core.refs, flow)
{
    protected override string ReadCount(ITarvexItemInfoEntity item, uint count)
    {
        // The equipment is read below without a null check, which relies on this test.
        if (bench.CanRecycle() != FieldExtensions.CanRecycleResult.Ok)
            return "";

        var things = bench.equipment!.slots[0].stack.count;
        // The share of one thing is cut to a whole number before it is multiplied. With 3 things,
        // a count of 5 and a factor of 0.5, 2.5 becomes 2, so the text is 6-9: up to one more for
        // each thing.
        var least = things * (uint)((float)bench.GetRecyclingFactorUnchecked(core.world.me) * count);
        return $"{least}-{least + things}";
    }
}
