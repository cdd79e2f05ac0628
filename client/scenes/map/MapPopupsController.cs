using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Shows what is due when the player comes to the map, one after the other.</summary>
public sealed class MapPopupsController(ITarvexWorld world, PopupFactory factory)
{
    public async Task ShowPopups()
    {
        if (!await ShowDaily())
            await factory.ShowBankDisabledPopup(PreferenceKey.BankDisabledMapShown);
    }

    private async Task<bool> ShowDaily()
    {
        if (DailyPopupPresenter.isShowedInSession || world.me.CanTakeDailyBonus(world.tasks) != UserExtensions.CanTakeDailyBonusResult.Ok)
            return false;

        await factory.ShowDaily();
        return true;
    }
}
