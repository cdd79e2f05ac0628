using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Shows once in a visit what waits for the player in a location.</summary>
public sealed class ArenaPopupsSystems(ArenaWorld arenaWorld, ITarvexCore core, TarvexAppFlow flow) : IExecuteSystem
{
    // This task sends players to fight in this place: there, a safe pocket is offered to them.
    private const uint DangerousTask = 32;
    private const string DangerousPlace = "Loc_Farm_1";

    private bool _isShowed;

    public void Execute()
    {
        if (_isShowed || flow.sceneManager.isLoading || arenaWorld.arenaGameMode != ArenaGameMode.Battle)
            return;

        _isShowed = true;
        ShowPopup().Forget();
    }

    private async Task ShowPopup()
    {
        try
        {
            if (core.refs.pinInfo[core.world.me.pin?.id ?? 0]?.kind?.val is PinKind.Home or PinKind.Downtown)
                await flow.popupFactory.ShowPopupsForSpecial(core);
            await TryShowDeathHelpPopup();
        }
        catch (OperationCanceledException)
        {
            // The player has left.
        }
    }

    private async Task TryShowDeathHelpPopup()
    {
        var me = core.world.me;
        if (me.IsHintShown((int)HintIndex.SafePocket) || core.world.tasks[DangerousTask]?.IsActive() != true
            || arenaWorld.field.info.prefab?.name != DangerousPlace)
            return;

        core.ops.MarkHint(HintIndex.SafePocket).Forget();
        var isWanted = await flow.popupFactory.ShowConfirmImage(
            Lang.Tr(Terms.UiDeathHelp), Lang.Tr(Terms.UiDeathHelpDesc), Const.Sprites.BankSafePocket, Lang.Tr(Terms.UiShowButton),
            Lang.Tr(Terms.UiCancelButton));
        if (isWanted && core.FindNextPocket() is { } pocket)
            await flow.popupFactory.ShowPocket(pocket);
    }
}
