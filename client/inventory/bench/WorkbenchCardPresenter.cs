using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>What a workbench can make. A short touch chooses it, a longer one explains it.</summary>
public sealed class WorkbenchCardPresenter : TooltipOnlySlotPresenter
{
    private readonly WorkbenchPanelPresenter _owner;
    private readonly TarvexAppFlow _flow;

    public WorkbenchCardPresenter(WorkbenchPanelPresenter owner, ITarvexCraftInfoEntity recipe, ITarvexRefsWorld refs, TarvexAppFlow flow) : base(refs, flow)
    {
        (_owner, _flow, craftInfo) = (owner, flow, recipe);
        itemInfo = refs.itemInfo[recipe.resultItem?.id ?? 0];
        durationLabel = recipe.duration is { } duration ? TimeHelper.FormatTimeSpan(duration.val) : "";
        SetStack(new InventoryStack(itemInfo?.id ?? 0, 1));
    }

    public ITarvexCraftInfoEntity craftInfo { get; }
    public ITarvexItemInfoEntity? itemInfo { get; }
    public string durationLabel { get; }
    public bool isSelected => _owner.selectedCard == this;
    public bool isInProgress => _owner.currentRecipe == craftInfo;

    /// <summary>The bench makes something else.</summary>
    public bool isDisactive => _owner.currentRecipe is not null && !isInProgress;

    public override void OnPointerUp()
    {
        if (!_flow.tip.isVisible)
            _owner.OnCardSelected(this);
        base.OnPointerUp();
    }
}
