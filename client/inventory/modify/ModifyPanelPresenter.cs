/*
 * Runs the bench that modifies an item: the selected slot decides the cards, the chosen card
 * decides the materials, and the button sends the request. Validate is the centre of it. It
 * compares the selected item with the one it saw last, rebuilds the cards if they differ, and
 * fills the material cells and the button from the choice. OnCardClicked and Modify therefore only
 * need to mark the panel dirty.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Makes a weapon or a garment better. The player chooses which one in the bag or on the body, and then what gets better.</summary>
public sealed class ModifyPanelPresenter : BenchPanelPresenter, ISlotsPanel
{
    private const int MostCards = 2;
    private const int MostMaterials = 4;

    /// <summary>
    /// The item that the cards were made for; 0 while nothing is selected.
    /// </summary>
    private uint _selectedItemId;

    /// <summary>
    /// The bench must be a building with a modifier. The filter keeps the crafts whose modifier
    /// type is the same.
    /// </summary>
    public ModifyPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity bench)
        : base(owner, bench, info => info.modifier?.type == bench.GetBuildingInfo()!.modifier!.type)
    {
        requiredSlots = [.. Enumerable.Range(0, MostMaterials).Select(_ => new RecipeReadOnlySlotPresenter(owner.core.world, owner.core.refs, owner.flow))];
        unselectedLabel = Lang.Tr(_info.modifier!.type == ModifierType.Armor ? Terms.UiUpgradeBenchChooseArmor : Terms.UiUpgradeBenchChooseWeapon);
        modifyButton = new TarvexTextButtonPresenter(owner.flow.rps);
    }

    /// <summary>What the chosen thing can become.</summary>
    public IReadOnlyList<ModifyCardPresenter> cards { get; private set; } = [];

    public ModifyCardPresenter? selectedCard { get; private set; }
    public IReadOnlyList<RecipeReadOnlySlotPresenter> requiredSlots { get; }
    public TarvexTextButtonPresenter modifyButton { get; }

    /// <summary>Asks for a thing.</summary>
    public string unselectedLabel { get; }

    private IInventorySlot? selectedSlot => _owner.slotsManager.selectedSlot;

    public override bool IsSlotUsable(IInventorySlot slot) => _me.GetModifications(_bench, slot).Any();
    public override bool IsSlotSelectable(IInventorySlot slot) => IsSlotUsable(slot);
    public override bool IsSlotDraggable(IInventorySlot slot) => false;

    public void OnCardClicked(ModifyCardPresenter card)
    {
        selectedCard = card;
        SetDirty();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        modifyButton.SetText(Lang.Tr(Terms.UiCreateButton));
        Bind(modifyButton, Modify);
    }

    protected override void Validate()
    {
        base.Validate();
        var item = selectedSlot?.stack.itemId ?? 0;
        // Compares items, not slots: another slot with the same item keeps the cards and the
        // choice, and Modify then works on the slot selected at that time.
        if (item != _selectedItemId)
        {
            (_selectedItemId, selectedCard) = (item, null);
            cards = selectedSlot is null ? [] : [.. FindCards(selectedSlot)];
        }

        // Cards cannot see a change of choice themselves, so they are told each time.
        foreach (var card in cards)
            card.SetDirty();
        // The number of cells is fixed. A recipe of two stacks fills the first two and empties the
        // others, and without a chosen card all are emptied.
        foreach (var (i, slot) in requiredSlots.Index())
            slot.SetStack(selectedCard?.recipe.stacks.ElementAtOrDefault(i) is { } stack
                ? new InventoryStack(stack.itemId, stack.count) : InventoryStack.empty);
        modifyButton.SetEnabled(selectedCard is not null);
    }

    private IEnumerable<ModifyCardPresenter> FindCards(IInventorySlot slot)
    {
        var refs = _owner.core.refs;
        // Filters before it takes two, so that a craft without result or recipe does not use up a
        // place. The cards rely on both being there.
        return _me.GetModifications(_bench, slot).Select(id => refs.craftInfo[id]).Where(craft => craft is { resultItem: not null, recipe: not null })
            .Take(MostCards).Select(craft => new ModifyCardPresenter(this, craft!, refs, _owner.flow));
    }

    private async Task Modify()
    {
        // Holds on to the card and the slot, so the request uses this pair even if the selection
        // changes meanwhile.
        if (selectedCard is not { } card || selectedSlot is not { } slot)
            return;

        _sound.Play(SoundName.UiClick);
        if (!_me.HasItemsForRecipe(_owner.core.world.GetCurrentFieldSpace(), card.recipe, 1))
        {
            _owner.ShowNotify(Lang.Tr(Terms.NotifyHasNoMaterials), this.GetNotifyPos());
            return;
        }

        // Redrawn by hand: with the thing worn and the parts in a chest, nothing changes that the panel observes.
        await _ops.Modify(_bench.id, card.craftInfo.id, slot);
        SetDirty();
    }
}
