/*
 * Presents one recipe of a workbench as a card. Item and duration are fixed at construction, while
 * selection and progress are read from the owning panel whenever asked. The panel therefore marks
 * its cards dirty in its own Validate.
 */
using Tarvex.Core;

namespace Game;

/// <summary>What a workbench can make.</summary>
public sealed class WorkbenchCardPresenter : ChoiceSlotPresenter
{
    private readonly WorkbenchPanelPresenter _owner;

    public WorkbenchCardPresenter(WorkbenchPanelPresenter owner, ITarvexCraftInfoEntity recipe, ITarvexRefsWorld refs, TarvexAppFlow flow) : base(refs, flow)
    {
        (_owner, craftInfo) = (owner, recipe);
        itemInfo = refs.itemInfo[recipe.resultItem?.id ?? 0];
        durationLabel = recipe.duration is { } duration ? TimeHelper.FormatTimeSpan(duration.val) : "";
        // A recipe without a known result item still gets a card, with id 0 in its stack.
        SetStack(new InventoryStack(itemInfo?.id ?? 0, 1));
    }

    public ITarvexCraftInfoEntity craftInfo { get; }
    public ITarvexItemInfoEntity? itemInfo { get; }
    public string durationLabel { get; }
    public bool isSelected => _owner.selectedCard == this;
    public bool isInProgress => _owner.currentRecipe == craftInfo;

    /// <summary>The bench makes something else.</summary>
    public bool isDisactive => _owner.currentRecipe is not null && !isInProgress;

    protected override void OnClicked() => _owner.OnCardSelected(this);
}
