using Tarvex.Core;

namespace Game;

/// <summary>Opens what the player carries, alone or beside what somebody or something else holds.</summary>
public sealed class PlayerPopupManager(ITarvexCore core, TarvexAppFlow flow)
{
    public void ShowEquip() => flow.popup.ShowPopup(new LootPopupPresenter(core, flow, target: null));

    public void ShowLoot(ITarvexFieldEntity target) => flow.popup.ShowPopup(new LootPopupPresenter(core, flow, target));
}
