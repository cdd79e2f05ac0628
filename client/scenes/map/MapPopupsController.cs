using TarvexLib;

namespace Game;

/// <summary>Shows what is due when the player comes to the map, one after the other.</summary>
public sealed class MapPopupsController(PopupFactory factory)
{
    public Task ShowPopups() => factory.ShowBankDisabledPopup(PreferenceKey.BankDisabledMapShown);
}
