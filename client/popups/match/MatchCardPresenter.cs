/*
 * Drives the card of one arena: it holds the next match, counts down to its start and lets the
 * player register or unregister. The owner feeds it through SetMatch; from then on the rare tick
 * runs UpdateTimer until the start is reached, when the match is dropped and needLoading tells the
 * owner to fetch again. A click on register passes the gear check, then the power check, and then
 * goes out through Ask, which marks the card for loading once more. The extension class at the end
 * turns a recipe into the slots that show it.
 */
using Tarvex.Core;
using TarvexLib;
using static Tarvex.Core.UserExtensions;
using PopupAction = Game.TallyTracker.PopupAction;
using PopupId = Game.TallyTracker.PopupId;

namespace Game;

public interface IMatchCardView : ITarvexView
{
    void OnTimer();
}

/// <summary>An arena with its next match.</summary>
public sealed class MatchCardPresenter : TarvexSingleReactivePresenter<IMatchCardView>
{
    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    /// <summary>
    /// Null before the first SetMatch, and again once the start tick is reached.
    /// </summary>
    private IMatchInfo? _match;
    /// <summary>
    /// Asks for a reload without dropping _match, so the countdown and the match id stay at hand
    /// until SetMatch clears the flag.
    /// </summary>
    private bool _isLoadingDirty;

    public MatchCardPresenter(ITarvexCore core, TarvexAppFlow flow, ITarvexMatchInfoEntity info) : base(flow.rps)
    {
        (_core, _flow, this.info) = (core, flow, info);
        rewardSlots = info.rewardView.CreateSlots(core.refs, flow);
        registerButton = new TarvexTextButtonPresenter(flow.rps);
        unregisterButton = new TarvexTextButtonPresenter(flow.rps);
    }

    public enum HighTierPopupResult
    {
        NotOk = 0,
        Ok = 1,
        /// <summary>
        /// The player agreed, but UnequipByTier answered false.
        /// </summary>
        FullInventory = 2,
    }

    public ITarvexMatchInfoEntity info { get; }
    public uint tier => info.limits?.tier ?? 0;
    public uint level => info.limits?.level ?? 0;

    /// <summary>What is known of the match no longer holds.</summary>
    public bool needLoading => _match is null || _isLoadingDirty;

    public bool canParticipateByLvl => _core.world.me.CanRegisterMatchByLevel(info);
    public bool isParticipated => _core.world.me.match?.infoId == info.id;
    /// <summary>
    /// Refreshed in Validate alone, while the flags above are worked out at each read.
    /// </summary>
    public bool isGlowVisible { get; private set; }
    /// <summary>
    /// A tier outside 1 to 3, such as the 0 of an arena without limits, takes the name and icon of
    /// the first arena, whereas leastPower falls to 1100 for it.
    /// </summary>
    public string titleLabel => LangExtensions.GetArenaName(tier is >= 1 and <= 3 ? tier : 1);
    public string iconName => tier switch { 3 => Const.Sprites.UiArena3, 2 => Const.Sprites.UiArena2, _ => Const.Sprites.UiArena1 };
    public string timerValueLabel { get; private set; } = "";
    public IReadOnlyList<ReadOnlySlotPresenter> rewardSlots { get; }
    public TarvexTextButtonPresenter registerButton { get; }
    public TarvexTextButtonPresenter unregisterButton { get; }

    /// <summary>Weaker players are warned.</summary>
    private uint leastPower => tier switch { 1 => 200, 2 => 700, _ => 1100 };

    public void SetMatch(IMatchInfo match)
    {
        (_match, _isLoadingDirty) = (match, false);
        SetDirty();
    }

    public void OnTierButtonClicked()
    {
        _flow.soundManager.Play(SoundName.UiClick);
        _flow.popupFactory.ShowMatchTier(info).Forget();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        registerButton.SetText(Lang.Tr(Terms.UiMatchRegisterCardRegisterBtn));
        unregisterButton.SetText(Lang.Tr(Terms.UiMatchRegisterCardUnregisterBtn));
        Bind(_flow.rareTick.tickSignal, UpdateTimer);
        Bind(registerButton, OnRegisterClicked);
        Bind(unregisterButton, OnUnregisterClicked);
        // Other gear can change what CanMatchRegister answers, so buttons and glow are worked out
        // again.
        With(_flow.clientObserver).Bind(_core.world.me.equipment, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        // isParticipated lets at most one of the two buttons show, and below the required level
        // both are hidden, which leaves their place to the level hint of the view.
        registerButton.SetVisible(!isParticipated && canParticipateByLvl);
        unregisterButton.SetVisible(isParticipated && canParticipateByLvl);
        // HighTier keeps the button enabled, because the click itself offers to take the gear off.
        var canRegister = _core.world.me.CanMatchRegister(info) is CanMatchRegisterResult.Ok or CanMatchRegisterResult.HighTier;
        registerButton.SetEnabled(canRegister);
        isGlowVisible = isParticipated || canRegister;
        // This may call SetDirty in the middle of validation when the time has run out. _match is
        // null by then, so the next pass returns at the first check and does not go round in
        // circles.
        UpdateTimer();
    }

    private void UpdateTimer()
    {
        if (_match is null)
            return;

        // With a start at tick 4000, server tick 3900 leaves 100 and refreshes the label; at 4000
        // nothing is left, so the match is dropped below and needLoading turns true.
        if (_match.startTick - _core.time.serverTick is var left and > 0)
        {
            timerValueLabel = TimeHelper.FormatTimeSpan(left);
            _view?.OnTimer();
            return;
        }

        _match = null;
        SetDirty();
    }

    private async Task OnRegisterClicked()
    {
        // The local keeps the match through the awaits below, during which UpdateTimer may set
        // _match to null.
        if (_match is not { } match)
            return;

        _flow.soundManager.Play(SoundName.UiClick);
        if (_core.world.me.CanMatchRegister(info) == CanMatchRegisterResult.HighTier
            && await TryShowHighTierPopup() is var result and not HighTierPopupResult.Ok)
        {
            ShowNotify(_flow.notificationManager, Lang.Tr(result switch
            {
                HighTierPopupResult.NotOk => Terms.NotifyArenaHighTier,
                // A bag cannot be taken off if the player carries more than fits without it.
                _ when _core.world.me.equipment?.GetSlot(EquipmentSlot.Bag)?.GetItemInfo()?.tier?.val > tier => Terms.NotifyInventoryItemInBag,
                _ => Terms.NotifyFullInventory,
            }));
            return;
        }

        // Asked a second time, since the gear has changed if the first popup was accepted, and
        // time has passed in it. Only a plain Ok goes on to the power check.
        if (_core.world.me.CanMatchRegister(info) == CanMatchRegisterResult.Ok && await TryShowLowPowerPopup())
            await Ask(() => _core.ops.MatchRegister(match.id));
    }

    private async Task OnUnregisterClicked()
    {
        if (_match is null)
            return;

        _flow.soundManager.Play(SoundName.UiClick);
        await Ask(_core.ops.MatchUnregister);
    }

    /// <summary>Whatever the answer is, the popup asks anew how things stand.</summary>
    private async Task Ask(Func<Task<bool>> operation)
    {
        await operation();
        _isLoadingDirty = true;
        SetDirty();
    }

    /// <summary>Offers to take off what the arena does not admit.</summary>
    private async Task<HighTierPopupResult> TryShowHighTierPopup()
    {
        var isAccepted = await Warn(PopupId.ArenaBadEquip, _flow.popupFactory.ShowMessage(
            Lang.Tr(Terms.UiPopupArenaHighTierEquip), Lang.Tr(Terms.UiPopupArenaHighTierEquipDesc), Lang.Tr(Terms.UiPopupArenaHighTierEquipButton)));
        if (!isAccepted)
            return HighTierPopupResult.NotOk;

        return await _core.ops.UnequipByTier(tier) ? HighTierPopupResult.Ok : HighTierPopupResult.FullInventory;
    }

    /// <summary>True to go on.</summary>
    private async Task<bool> TryShowLowPowerPopup()
    {
        // An arena without limits gives no warning. Unknown power does, because comparing null
        // with leastPower yields false.
        if (info.limits is null || _core.world.me.power?.val >= leastPower)
            return true;

        // Accepting means looking at the offer instead of registering, hence the negated return.
        // In the first arena it looks for the kit "comp_2"; if there is none, nothing opens, but
        // the registration still stops.
        var isAccepted = await Warn(PopupId.ArenaLowPower, _flow.popupFactory.ShowConfirm(
            Lang.Tr(Terms.UiPopupArenaLowPower), Lang.Tr(Terms.UiPopupArenaLowPowerDesc), Lang.Tr(Terms.UiShowButton), Terms.UiContinueButton));
        if (isAccepted && _core.refs.bankInfo.FindByIdent($"comp_{tier + 1}") is { } kit)
            _flow.popupFactory.ShowBankAndPosition(kit).Forget();
        return !isAccepted;
    }

    /// <summary>Shows a warning and tracks the answer. Throws if it was taken away together with the popup: then there is no answer.</summary>
    private async Task<bool> Warn(PopupId popup, Task<bool> answer)
    {
        // The caller's arguments are evaluated first, so the popup has been requested by now. The
        // visit has to be taken before the await, to tell afterwards whether it ended meanwhile;
        // if so, the exception skips the tracking and leaves OnRegisterClicked before any request
        // is sent.
        var visit = _flow.popup.visit;
        _flow.tallyTracker.TrackPopup(popup, PopupAction.Show);
        var isAccepted = await answer;
        visit.ThrowIfCancellationRequested();
        _flow.tallyTracker.TrackPopup(popup, isAccepted ? PopupAction.Accept : PopupAction.Decline);
        return isAccepted;
    }
}

/// <summary>
/// The slots go into a finished list at once, so reading the list again gives the same presenters
/// and not new ones.
/// </summary>
public static class RecipeSlotExtensions
{
    /// <summary>Kinds of things, not how many there are.</summary>
    public static IReadOnlyList<ReadOnlySlotPresenter> CreateSlots(this ITarvexRecipe? recipe, ITarvexRefsWorld refs, TarvexAppFlow flow) =>
        [.. recipe.GetStacks().Select(stack =>
        {
            var slot = new TooltipOnlySlotPresenter(refs, flow);
            slot.SetStack(stack);
            return slot;
        })];
}
