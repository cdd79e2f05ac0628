using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Shows what is due when the player comes to the map, one after the other.</summary>
public sealed class MapPopupsController(ITarvexCore core, PopupFactory factory)
{
    public async Task ShowPopups()
    {
        var isShown = await factory.ShowPopupsForSpecial(core);
        isShown |= await ShowDaily();
        if (!isShown)
            await factory.ShowBankDisabledPopup(PreferenceKey.BankDisabledMapShown);
    }

    private async Task<bool> ShowDaily()
    {
        if (DailyPopupPresenter.isShowedInSession || core.world.me.CanTakeDailyBonus(core.world.tasks) != UserExtensions.CanTakeDailyBonusResult.Ok)
            return false;

        await factory.ShowDaily();
        return true;
    }
}
