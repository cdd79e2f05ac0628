/*
 * Works through the popups that are due on the map in a fixed order and waits for each before it
 * tries the next. Every step tells whether it showed something, and the notice about the bank
 * comes only when none did. Between popups the code waits until the popup place is free, under the
 * token of the present visit. A task that the player accepts leaves its pin in pinForShowing,
 * which MapScenePresenter reads once ShowPopups has ended.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Shows what is due when the player comes to the map, one after the other. It ends with the map, by a cancellation.</summary>
public sealed class MapPopupsController(ITarvexCore core, TarvexAppFlow flow)
{
    private readonly PopupFactory factory = flow.popupFactory;
    /// <summary>
    /// Set at the start of ShowPopups; the steps below rely on it and must not run before that.
    /// </summary>
    private CancellationToken _visit;

    /// <summary>Where the player wants to look next.</summary>
    public ITarvexPinInfoEntity? pinForShowing { get; private set; }

    private ITarvexUserEntity me => core.world.me;

    public async Task ShowPopups()
    {
        // Players who lie flat see only the death popup.
        if (me.dead is not null)
            return;

        _visit = flow.popup.visit;
        var isShown = await ShowRatePopups();
        // The |= awaits its right side even when isShown is already true. A short-circuiting ||
        // would skip all later popups after the first one shown.
        isShown |= await factory.ShowPopupsForSpecial(core);
        isShown |= await ShowTasksPopup(isSolo: false);
        isShown |= await ShowDaily();
        isShown |= await ShowTasksPopup(isSolo: true);
        isShown |= await factory.TryShowLeaderboardsReward(core);
        isShown |= await ShowWelcomeDiaryPopup();
        if (!isShown)
            await factory.ShowBankDisabledPopup(PreferenceKey.BankDisabledMapShown);
    }

    private async Task<bool> ShowRatePopups()
    {
        // Without a store there is nowhere to rate the game.
        if (me.ratePopup is not { } rate || Deployment.current.storeUrl == "")
            return false;

        if (me.NeedToShowSecondRatePopup())
        {
            // The answer is reported only after the popup has closed and the place is free. Only a
            // Good answer to the second question leads on to the review in the store.
            if (Send(RatePopup.Second, await Answer(factory.ShowRateSecond())) == RateAnswer.Good)
                flow.platform.RequestReview();
            return true;
        }

        if (!me.NeedToShowFirstRatePopup())
            return false;

        Send(RatePopup.First, await Answer(factory.ShowRateFirst()));
        return true;

        RateAnswer Send(RatePopup popup, RateAnswer answer)
        {
            core.ops.RateApp(popup, answer);
            flow.tallyTracker.TrackRate((int)popup, (int)rate.reason, (int)answer);
            return answer;
        }
    }

    /// <param name="isSolo">Those that last only for a while.</param>
    private async Task<bool> ShowTasksPopup(bool isSolo)
    {
        var isShown = false;
        // Copied to an array because the loop awaits popups and sends operations in between,
        // during which the tasks may change.
        foreach (var task in core.world.tasks.Where(task => task.solo is not null == isSolo).ToArray())
            isShown |= await TryShowTaskPopup(task);
        return isShown;
    }

    private async Task<bool> TryShowTaskPopup(ITarvexTaskEntity task)
    {
        if (!task.IsActive() || task.needPresent is null || task.GetInfo()?.ident is not { } ident || core.refs.pinInfo.FindByIdent(ident.name) is not { } pin)
            return false;

        // Sent before the player answers, so a visit that ends during the popup does not take it
        // back.
        core.ops.PresentTask(task.id);
        // With several accepted tasks the last one wins.
        if (await Answer(factory.ShowTaskPresent(task, pin)))
            pinForShowing = pin;
        return true;
    }

    private async Task<bool> ShowDaily()
    {
        if (DailyPopupPresenter.isShowedInSession || me.CanTakeDailyBonus(core.world.tasks) != UserExtensions.CanTakeDailyBonusResult.Ok)
            return false;

        await factory.ShowDaily();
        // The flag belongs to the type, so it outlasts this map. If the visit ended while the
        // popup was open it stays false, and the bonus is offered again on the next map.
        DailyPopupPresenter.isShowedInSession = !_visit.IsCancellationRequested;
        await flow.popup.WaitUntilFree(_visit);
        return true;
    }

    private async Task<bool> ShowWelcomeDiaryPopup()
    {
        if (!me.IsDiaryActive() || me.diary!.isWelcomePopupShown)
            return false;

        await Answer(factory.ShowConfirmImage(
            Lang.Tr(Terms.UiPopupDiaryTutor), Lang.Tr(Terms.UiPopupDiaryTutorDesc), Const.Sprites.BankComp5,
            Lang.Tr(Terms.UiPopupDiaryTutorConfirmButton), ""));
        // Comes after the wait in Answer: if a cancellation ends that wait, the popup is not noted
        // as seen and stays due.
        core.ops.NoteWelcomeDiaryPopupHide();
        await factory.ShowDiary();
        return true;
    }

    private async Task<T> Answer<T>(Task<T> popup)
    {
        var answer = await popup;
        await flow.popup.WaitUntilFree(_visit);
        return answer;
    }
}
