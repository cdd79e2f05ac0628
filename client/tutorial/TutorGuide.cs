using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>
/// Guides through one task. The methods here are steps that several tasks share; a value that they return says whether the step is still to be done.
/// </summary>
public abstract partial class TutorGuide(ITarvexCore core, TarvexAppFlow flow, Tutor tutor) : IExecuteSystem
{
    private IScenePresenter? _focusedMap;

    // The bag is open because the player was asked to put something on.
    private bool _isDressing;

    protected ITarvexUserEntity me => core.world.me;
    protected ITarvexTaskSpace tasks => core.world.tasks;

    /// <summary>None outside locations.</summary>
    protected ArenaWorld? arena => (flow.sceneManager.currentScene as ArenaScenePresenter)?.arenaWorld;

    /// <summary>The item window, while it is open.</summary>
    protected PlayerPopupPresenter? bag => flow.playerPopup.playerPopupPresenter is { isAttached: true } popup ? popup : null;

    protected bool isTooltipVisible => flow.tip.isVisible;

    /// <summary>Whether a guide has said what comes next.</summary>
    protected bool hasAdvised => tutor.hints.Count > 0;

    /// <summary>Nothing lies over the location, and the player can act.</summary>
    private bool isFree => !flow.popup.isAnyOpened && arena?.arenaGameMode == ArenaGameMode.Battle;

    public abstract void Execute();

    protected static bool IsBetween(int checkpoint, int from, int to) => checkpoint >= from && checkpoint < to;

    protected ITarvexFieldEntity? Find(string ident) => arena?.field.FirstOrDefault(entity => entity.ident?.name == ident);

    /// <summary>Whether the player has put something into the machine.</summary>
    protected bool IsFilled(ITarvexFieldEntity machine) => core.world.shops[me.DeduceShopId(machine)]?.inventory?.IsEmpty() == false;

    protected bool IsAt(string pin) => me.pin is { } here && core.refs.pinInfo[here.id]?.identInfo?.name == pin;

    protected bool Wears(string item, uint slot) => me.equipment?.GetSlot(slot)?.GetItemInfo()?.ident?.name == item;

    /// <summary>Offers the bank's bag, unless the player has bought it. Always true.</summary>
    protected bool OfferBag()
    {
        if (flow.bankInviteManager.CanShowBagInvite())
            flow.bankInviteManager.ShowBagInvite();
        return true;
    }

    protected void Track(TrackTutorialAction action) => flow.tallyTracker.TrackClientFunnel(action);

    protected void ShowDaily() => flow.popupFactory.ShowDaily().Forget();

    /// <summary>Remembered by the server, so that the hint is not shown again on any device.</summary>
    protected void Finish(HintIndex hint) => core.ops.MarkHint(hint).Forget();

    /// <summary>Points at an element. The player may do something else.</summary>
    protected void Point(string element, string? term = null) => tutor.Add(new TutorHint(element, term is null ? "" : Lang.Tr(term)));

    /// <summary>Points at an element, and lets the player do nothing else.</summary>
    protected void Ask(string element, string term) => tutor.Add(new TutorHint(element, Lang.Tr(term), isOnly: true));

    protected void AskToDrag(string from, string to, string? term) =>
        tutor.Add(new TutorHint(to, term is null ? "" : Lang.Tr(term), isOnly: true, from));

    /// <summary>Like <see cref="Ask"/>, for a button of the HUD: only while nothing covers the location.</summary>
    protected void AskToAct(string element, string term)
    {
        if (isFree)
            Ask(element, term);
    }

    /// <summary>Explains an element until the player has clicked on it.</summary>
    protected bool Read(string element, string term)
    {
        if (tutor.IsRead(element))
            return false;

        tutor.Add(new TutorHint(element, Lang.Tr(term), isOnly: true, isRead: true));
        return true;
    }

    protected void PointAtAttack()
    {
        if (isFree && arena!.currentAttackTarget != 0)
            Point(TutorElementName.ArenaAttackButton, Terms.UiTutorHintAttack);
    }

    /// <summary>Asks the player to use a thing, once they stand before it.</summary>
    protected void Use(ITarvexFieldEntity? thing, string term)
    {
        if (thing is not null && arena?.currentInteractionTarget == thing.id && !arena.myAgent.GetActivity().IsUnlock())
            AskToAct(TutorElementName.ArenaInteractionButton, term);
    }

    /// <summary>Leads the player to empty a chest, or to take as much as they can carry.</summary>
    protected bool Loot(string ident, string term)
    {
        if (Find(ident) is not { } chest || chest is { locked: null, inventory: { } content } && (content.IsEmpty() || me.inventory?.IsFull() == true))
            return false;

        if (bag is null)
            Use(chest, term);
        else if ((bag.selectedPanel as LootPanelPresenter)?.target == chest)
            Ask(TutorElementName.TakeAllButton, Terms.UiTutorHintTakeAll);
        return true;
    }

    /// <param name="slot">Of the equipment.</param>
    /// <param name="isFirst">The player learns it here.</param>
    protected bool Wear(string item, uint slot, bool isFirst = true)
    {
        if (Wears(item, slot) || me.inventory?.FindSlotWith(item) is not { } carried)
            return false;

        if (bag is not null)
        {
            _isDressing = true;
            tutor.Add(new TutorHint(
                TutorElementName.EquipCellPut(slot), Lang.Tr(isFirst ? Terms.UiTutorHintEquipSlot : Terms.UiTutorHintDoubleClickSlot), isFirst,
                from: TutorElementName.InventoryCellPut(carried.index), isAboutSource: !isFirst));
        }
        else if (isFirst)
        {
            AskToAct(TutorElementName.ArenaInvButton, Terms.UiTutorHintInventoryButton);
        }
        else
        {
            Point(TutorElementName.ArenaInvButton);
        }

        return true;
    }

    /// <summary>Asks the player to close the bag, once everything is put on.</summary>
    protected bool FinishDressing(bool isFirst = true)
    {
        _isDressing &= bag is not null;
        if (_isDressing && isFirst)
            Ask(TutorElementName.InventoryCloseButton, Terms.UiTutorHintClose);
        else if (_isDressing)
            Point(TutorElementName.InventoryCloseButton);
        return _isDressing;
    }

    protected bool CloseBag()
    {
        if (bag is not null)
            Ask(TutorElementName.InventoryCloseButton, Terms.UiTutorHintClose);
        return bag is not null;
    }

    /// <summary>Leads the player over the map to a place.</summary>
    /// <param name="isAsked">Whether the player can do nothing else.</param>
    protected void LeadTo(string pinIdent, bool isAsked = true)
    {
        if (flow.sceneManager.currentScene is not MapScenePresenter map || core.refs.pinInfo.FindByIdent(pinIdent) is not { } pin)
            return;

        if (_focusedMap != map && pin.placementInfo is not null)
        {
            _focusedMap = map;
            map.mapControllerPresenter.SetFocus(pin.GetMapPosition());
        }

        if (flow.popup.GetOpened<PinPopupPresenter>()?.info == pin)
            tutor.Add(new TutorHint(TutorElementName.PinPopup_SoloEnterButton, Lang.Tr(Terms.UiTutorHintEnterLocation), isAsked));
        else if (!flow.popup.isAnyOpened)
            tutor.Add(new TutorHint(TutorElementName.PinButton(pin), Lang.Tr(Terms.UiTutorHintSelectPin), isAsked));
    }
}
