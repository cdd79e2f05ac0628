/*
 * Runs a workbench panel: the player picks a recipe card, and the buttons queue pieces of it,
 * cancel work or take what is finished. Progress and queue are read from the bench entity; the
 * class itself keeps the chosen card and the values that Validate derives for display. Changes and
 * ticks mark the panel dirty, and Validate passes the mark on to the cards. Create and Cancel
 * check their conditions first, then either refuse with a message or send the operation.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A workbench: its recipes, what the chosen one takes, and what is being made.</summary>
public sealed class WorkbenchPanelPresenter : MakingPanelPresenter
{
    public const int MostMaterials = 5;

    public WorkbenchPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity bench) : base(owner, bench, IsWorkbench)
    {
        var (refs, flow) = (owner.core.refs, owner.flow);
        cards =
        [
            .. (bench.GetBuildingInfo()?.workbench?.craftRecipeIds ?? []).Select(id => refs.craftInfo[id]).OfType<ITarvexCraftInfoEntity>()
                .Select(recipe => new WorkbenchCardPresenter(this, recipe, refs, flow)),
        ];
        // Opens on the recipe in progress. An idle bench has no recipe id to match, so the first
        // card is taken, or none if there are no cards.
        selectedCard = cards.FirstOrDefault(card => card.craftInfo.id == bench.workbench?.recipeId) ?? cards.FirstOrDefault();
        recipeSlots = [.. Enumerable.Range(0, MostMaterials).Select(_ => new RecipeReadOnlySlotPresenter(owner.core.world, refs, flow))];
        // A missing inventory fails this comparison too. Without a result slot nothing can be
        // created: GetMaxCraftCount gives 0 and Create returns early.
        resultSlot = bench.inventory?.slots.Count > 0 ? new SlotPresenter(owner, this, bench.inventory.slots[0]) : null;
        resultFakeSlot = new TooltipOnlySlotPresenter(refs, flow);
        (createButton, createMaxButton, cancelButton) = (new(flow.rps), new(flow.rps), new(flow.rps));
    }

    public IReadOnlyList<WorkbenchCardPresenter> cards { get; }
    public WorkbenchCardPresenter? selectedCard { get; private set; }
    public IReadOnlyList<RecipeReadOnlySlotPresenter> recipeSlots { get; }

    /// <summary>Where finished things wait.</summary>
    public SlotPresenter? resultSlot { get; }

    /// <summary>What will lie there.</summary>
    public ReadOnlySlotPresenter resultFakeSlot { get; }

    public TarvexTextButtonPresenter createButton { get; }
    public TarvexTextButtonPresenter createMaxButton { get; }
    public TarvexTextButtonPresenter cancelButton { get; }

    public string nameLabel { get; private set; } = "";
    public bool isResultSlotVisible { get; private set; }
    public bool isWorkbenchInProgress { get; private set; }
    public string queueValueLabel { get; private set; } = "";
    public string timeRemainingValueLabel { get; private set; } = "";

    /// <summary>How much of the current piece is done, from 0 to 1.</summary>
    public float timeRemainingValueNormalized { get; private set; }

    /// <summary>The recipe that the bench is busy with.</summary>
    public ITarvexCraftInfoEntity? currentRecipe => _owner.core.refs.craftInfo[_bench.workbench?.recipeId ?? 0];

    private ITarvexRecipe? recipe => selectedCard?.craftInfo.recipe;
    private uint queuedCount => _bench.workbench?.itemInProgressCount ?? 0;
    private uint heldCount => resultSlot?.stack.count ?? 0;

    /// <summary>How many more pieces of the chosen recipe find a place, the queue included.</summary>
    private uint room
    {
        get
        {
            var limit = selectedCard?.itemInfo?.GetStackLimit() ?? 1;
            // Min keeps the unsigned difference from wrapping: with a limit of 20, 5 held and 3
            // queued leave 12, while 18 held and 5 queued leave 0.
            return limit - Math.Min(limit, heldCount + queuedCount);
        }
    }

    public static bool IsWorkbench(ITarvexBuildingInfoEntity info) => info is { workbench: not null, modifier: null };

    public void OnCardSelected(WorkbenchCardPresenter card)
    {
        _sound.Play(SoundName.UiClick);
        selectedCard = card;
        SetDirty();
    }

    protected override void OnAttached()
    {
        base.OnAttached();

        // Selects what is finished, since the player has come for it.
        _owner.slotsManager.SelectSlot(resultSlot);
        createButton.SetText(Lang.Tr(Terms.UiWorkbenchCreate));
        cancelButton.SetText(Lang.Tr(Terms.UiWorkbenchCancel));
        Bind(createButton, _guard, () => Create(1));
        Bind(createMaxButton, _guard, () => Create(GetMaxCraftCount()));
        Bind(cancelButton, _guard, Cancel);
        // The remaining time moves on without any change to the bench, so the tick has to renew
        // it.
        Bind(_owner.flow.rareTick.tickSignal, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        // Compares the flag from the last run with the bench as it is now, so it must come before
        // the flag is updated.
        var isDone = isWorkbenchInProgress && _bench.workbench is null;
        isWorkbenchInProgress = _bench.workbench is not null;

        // The last piece has just been finished: the player wants to take it now.
        if (isDone && _owner.slotsManager.selectedSlot is null)
            _owner.slotsManager.SelectSlot(resultSlot);
        isResultSlotVisible = resultSlot?.isEmpty == false;
        nameLabel = selectedCard?.itemInfo?.GetName(_owner.core.refs) ?? "";
        queueValueLabel = queuedCount.ToPooledString();
        // The recipe in progress goes before the chosen one, since its item is what will land in
        // the slot.
        resultFakeSlot.SetStack(new InventoryStack((currentRecipe ?? selectedCard?.craftInfo)?.resultItem?.id ?? 0, 1));
        // Cells beyond the recipe's stacks are emptied, or they would keep materials of the card
        // chosen before.
        foreach (var (i, slot) in recipeSlots.Index())
            slot.SetStack(recipe?.stacks.ElementAtOrDefault(i) is { } stack ? new InventoryStack(stack.itemId, stack.count) : InventoryStack.empty);
        foreach (var card in cards)
            card.SetDirty();

        var count = GetMaxCraftCount();
        // While the finished things are selected, take all replaces the buttons for making and
        // cancelling.
        var isTaking = isResultSlotVisible && _owner.slotsManager.selectedSlot == resultSlot;
        takeAllButton.SetVisible(isTaking);
        createButton.SetVisible(!isTaking);
        cancelButton.SetVisible(!isTaking);
        cancelButton.SetEnabled(isWorkbenchInProgress);
        // At a count of 1 this button would do the same as the create button.
        createMaxButton.SetVisible(!isTaking && count > 1);
        createMaxButton.SetText(Lang.Tr(Terms.UiWorkbenchCreateMax, count));
        ValidateTimer();
    }

    private void ValidateTimer()
    {
        // Requiring a positive duration rules out a division by zero below; on return both values
        // stay as they were.
        if (_bench.workbench is not { } work || currentRecipe?.duration is not { val: > 0 } duration)
            return;

        // With 200 ticks for a piece, completion at 1000 and the server at 950, 50 are left and
        // 0.75 is done. The floor of 0 holds the share at 1 once the tick has passed.
        var left = Math.Max(0, work.completeTick - _owner.core.time.serverTick);
        timeRemainingValueLabel = TimeHelper.FormatTimeSpan(left);
        timeRemainingValueNormalized = 1 - (float)left / duration.val;
    }

    private uint GetMaxCraftCount()
    {
        if (recipe is null || resultSlot is null)
            return 0;

        var field = _owner.core.world.GetCurrentFieldSpace();
        // Starts from the room and lets each material lower it: with room for 12, 50 of one at 4
        // each allow 12 and 9 of another at 3 each allow 3, so the result is 3. A stack with count
        // 0 gives 0 instead of a division by zero.
        return recipe.stacks.Aggregate(room, (most, stack) => Math.Min(most, stack.count == 0 ? 0 : _me.GetItemTotalCount(field, stack.itemId) / stack.count));
    }

    private async Task Create(uint count)
    {
        _sound.Play(SoundName.UiClick);
        if (recipe is not { } materials || resultSlot is null)
            return;

        // The item being made or, failing that, the one lying in the result slot; with 0 no other
        // item is in the way.
        var made = currentRecipe?.resultItem?.id ?? resultSlot.stack.itemId;
        // A different item is refused first, then missing materials, then missing room. A count of
        // 0 is raised to 1, so the checks ask for at least one piece, and the order is capped by
        // the room left.
        if (made != 0 && made != selectedCard!.itemInfo?.id)
            Refuse(_bench.workbench is null ? Terms.NotifyTakeReadyItem : Terms.NotifyAnotherItemCrafting);
        else if (!_me.HasItemsForRecipe(_owner.core.world.GetCurrentFieldSpace(), materials, Math.Max(count, 1)))
            Refuse(Terms.NotifyHasNoMaterials);
        else if (room == 0)
            Refuse(_bench.workbench is null ? Terms.NotifyTakeReadyItem : Terms.NotifyCantCraftByLimit);
        else
            await Add(selectedCard!.craftInfo.id, Math.Min(Math.Max(count, 1), room));
    }

    private Task<bool> Add(uint recipeId, uint count) => _owner.flow.bankController.Order(
        (nameof(_ops.WorkbenchAddInQueue), _bench.id, recipeId, count), () => _ops.WorkbenchAddInQueue(_bench.id, recipeId, count));

    /// <summary>The materials come back, so there must be room for them.</summary>
    private async Task Cancel()
    {
        _sound.Play(SoundName.UiClick);
        // The materials are those of the recipe in progress, which need not be the selected
        // card's.
        if (currentRecipe?.recipe is not { } materials || _me.inventory is not { } inventory)
            return;

        if (materials.stacks.CanMoveStacks(inventory, _owner.core.refs.itemInfo))
            await _ops.WorkbenchRemoveFromQueue(_bench.id);
        else
            Refuse(Terms.NotifyFullInventory);
    }
}
