/*
 * Presents one craft of the modify panel as a card with its result item and the bonus it brings.
 * The card holds no selection of its own: a click goes to the panel, and isSelected compares the
 * card with the panel's choice.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>One way to make a thing better.</summary>
public sealed class ModifyCardPresenter : ChoiceSlotPresenter
{
    private readonly ModifyPanelPresenter _owner;

    /// <summary>
    /// The craft must have a result item and a recipe, which FindCards in the panel has checked.
    /// </summary>
    public ModifyCardPresenter(ModifyPanelPresenter owner, ITarvexCraftInfoEntity craft, ITarvexRefsWorld refs, TarvexAppFlow flow) : base(refs, flow)
    {
        (_owner, craftInfo) = (owner, craft);
        bonusLabel = Lang.Tr(refs.itemInfo[craft.resultItem!.id]?.modified?.val.GetTerm() ?? "");
        SetStack(new InventoryStack(craft.resultItem.id, 1));
    }

    public ITarvexCraftInfoEntity craftInfo { get; }
    public ITarvexRecipe recipe => craftInfo.recipe!;

    /// <summary>What gets better. The name stays the same.</summary>
    public string bonusLabel { get; }

    public bool isSelected => _owner.selectedCard == this;

    protected override void OnClicked() => _owner.OnCardClicked(this);
}
