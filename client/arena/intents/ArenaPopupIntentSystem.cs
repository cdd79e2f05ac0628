using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Opens the popup of what the player has walked up to, and unlocked if need be. Not if they break that off.</summary>
public sealed class ArenaPopupIntentSystem(TarvexAppFlow flow, ArenaWorld world) : IntentSystem<IntentPopupComponent>(flow.intent), IStartupSystem
{
    /// <summary>Drops a popup that was still waiting in another location.</summary>
    public void Startup() => _intentEntity.RemovePopupComp();

    protected override IntentAction Execute(IntentPopupComponent popup)
    {
        var target = world.field[popup.target];
        if (target?.locked is null && !world.myAgent.GetActivity().IsKindOfDeath() && IsPopupInTheWay())
            return Keep;

        switch (target?.interactable?.interaction)
        {
            case Interaction.Barbershop:
                flow.popupFactory.ShowEditPlayer().Forget();
                break;
            case Interaction.Monolith:
                flow.popupFactory.ShowMonolith().Forget();
                break;
            case Interaction.ClanCraft:
                flow.popupFactory.ShowClanCraft().Forget();
                break;
            case Interaction.Match:
                flow.popupFactory.ShowMatchRegister().Forget();
                break;
            case Interaction.TradePoint:
                flow.popupFactory.ShowTrades().Forget();
                break;
            case Interaction.Unlock when target.locked is not null:
                return world.myAgent.GetActivity().IsUnlock() ? Keep : Drop;
            case Interaction.Building or Interaction.Unlock when target.building is not null:
                flow.playerPopup.ShowBuilding(target);
                break;
            case Interaction.Unlock or Interaction.Chest when target.inventory is not null:
                flow.playerPopup.ShowLoot(target);
                break;
            case Interaction.Shop:
                flow.playerPopup.ShowShop(target);
                break;
        }

        return Drop;
    }

    /// <summary>Whether a popup is open that a new one would cover. Only the player popup makes room by itself.</summary>
    private bool IsPopupInTheWay() => flow.popup.isAnyOpened && !flow.popup.IsOpenedAndActive<PlayerPopupPresenter>();
}
