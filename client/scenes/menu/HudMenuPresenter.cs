/*
 * Holds the state of the HUD menu: its rows, the player's labels and whether it is open. The
 * constructor fills the row list once, and OnAttached binds each row's button to the action stored
 * beside it. Opening and closing both end in SetOpened, which hides or shows the tutor, tells
 * listeners and asks for a Validate. Validate then works out the labels and which rows can be seen
 * and used. While the menu is closed, changes of the player or the tasks are ignored, because
 * opening refreshes everything anyway.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;

namespace Game;

/// <summary>One of the ways out of the menu, with how much waits there.</summary>
/// <param name="term">Its words.</param>
/// <param name="isAdvanced">New players have no use for it yet.</param>
/// <param name="isPromise">The game will have it one day. New players see that already.</param>
public sealed class HudMenuRowPresenter(
    Sign sign, string term, bool isAdvanced, bool isPromise, BaseCounterPresenter? counter, IReactiveNodeSystem queue) : TarvexSinglePresenter
{
    public Sign sign { get; } = sign;
    public string term { get; } = term;
    public bool isAdvanced { get; } = isAdvanced;
    public bool isPromise { get; } = isPromise;
    public BaseCounterPresenter? counter { get; } = counter;
    public TarvexMenuHudButtonPresenter button { get; } = new(queue);
}

/// <summary>The panel of large buttons that slides in over the map and over locations, and says who the player is.</summary>
public sealed class HudMenuPresenter : TarvexSingleReactivePresenter
{
    private readonly INotificationOwner _owner;
    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    /// <summary>
    /// The order here is the order on the screen. The actions are kept apart from the row
    /// presenters because they are bound only in OnAttached.
    /// </summary>
    private readonly List<(HudMenuRowPresenter row, Action click)> _rows = [];
    private readonly TarvexMenuHudButtonPresenter _diaryButton;
    private readonly QzSignalEmitter _openedSignal = new(emitOnBind: true);

    /// <param name="owner">The scene.</param>
    public HudMenuPresenter(INotificationOwner owner, ITarvexCore core, TarvexAppFlow flow) : base(flow.rps)
    {
        (_owner, _core, _flow) = (owner, core, flow);
        var (world, popups, observer, queue) = (core.world, flow.popupFactory, flow.clientObserver, flow.rps);
        buttonsMenuCounter = new HudMenuCounterPresenter(world, flow);
        AddPopup(Sign.Bag, Terms.UiInventory, flow.playerPopup.ShowEquip, isAdvanced: false);
        AddPopup(Sign.Check, Terms.UiTasks, () => popups.ShowTask().Forget(), new TasksCounterPresenter(world.tasks, observer, queue));
        AddPopup(
            Sign.Book, Terms.UiPopupDiaryTitle, () => popups.ShowDiary().Forget(),
            new DiaryNotTakenRewardsCounter(world.diaryRewardSpace, world.me, observer, queue), isAdvanced: false);
        // Takes the row added last, so this must stay directly after the diary's AddPopup. A row
        // put between them would be shown and hidden in the diary's place.
        _diaryButton = _rows[^1].row.button;
        AddPopup(Sign.Hammer, Terms.UiCraft, () => popups.ShowCraft().Forget());
        AddPopup(Sign.Star, Terms.UiPerks, () => popups.ShowPerks().Forget(), new PerksCounterPresenter(world.perks, observer, queue));
        AddRow(Sign.People, Terms.UiClan, OnClanClicked, new ClanCounterPresenter(flow.clans, ClanCounterType.All, queue));
        AddPopup(Sign.Cart, Terms.UiBank, () => popups.ShowBank().Forget(), new BankCounterPresenter(world.inbox, world.bank, flow.rareTick, queue));
        AddPopup(Sign.Trophy, Terms.UiLeaderboards, () => popups.ShowLeaderboards().Forget());
        AddPopup(Sign.Info, Terms.UiPatchnote, () => popups.ShowPatchnotes().Forget(), isAdvanced: false);
        AddPopup(Sign.Gear, Terms.UiSettings, () => popups.ShowSettings().Forget(), isAdvanced: false);
        // The list is fixed after construction, so this row either exists for the whole life of
        // the presenter or not at all.
        if (Deployment.current.isForDevelopers)
            AddPopup(Sign.Bolt, "Admin", () => popups.ShowAdmin().Forget(), isAdvanced: false);
        // These two keep the default isAdvanced, so new players see them disabled, and others can
        // press them and get a notice.
        AddRow(Sign.Run, Terms.UiHudMenuCar, ShowComingSoon, isPromise: true);
        AddRow(Sign.Heart, Terms.UiHudMenuPets, ShowComingSoon, isPromise: true);
    }

    /// <summary>From top to bottom.</summary>
    public IEnumerable<HudMenuRowPresenter> rows => _rows.Select(it => it.row);

    public HudMenuCounterPresenter buttonsMenuCounter { get; }

    public string nickLabel { get; private set; } = "";
    public string gangLabel { get; private set; } = "";
    public string levelLabel { get; private set; } = "";
    public string expLabel { get; private set; } = "";
    public string levelValueLabel { get; private set; } = "";

    /// <summary>Since the level began, and what the next one takes.</summary>
    public string expValueLabel { get; private set; } = "";

    public bool isOpened { get; private set; }

    /// <summary>The menu has come or gone. Also calls back when bound.</summary>
    public IQzSignal openedSignal => _openedSignal;

    public bool isAdvancedUIVisible => _core.world.IsAdvancedUIVisible();

    public void OnOpenClicked() => Open(true);

    public void OnCloseClicked() => Open(false);

    /// <summary>
    /// The menu stays open behind the rename window, unlike with the rows made by AddPopup.
    /// </summary>
    public void OnRenameClicked()
    {
        Click();
        _flow.popupFactory.ShowRenameWithPrice(nickLabel).Forget();
    }

    /// <summary>Closes the menu without a click, for example when the HUD below it changes.</summary>
    public void Close() => SetOpened(false);

    protected override void OnAttached()
    {
        base.OnAttached();
        // Texts are translated in Validate, so a new language needs one. This is not held back
        // while the menu is closed.
        Bind(_flow.lang.langChangedSignal, SetDirty);
        With(_flow.clientObserver).Bind(_core.world.me, OnPlayerChanged).Bind(_core.world.tasks, OnPlayerChanged);
        foreach (var (row, click) in _rows)
            Bind(row.button.onClick, click);
    }

    /// <summary>
    /// Leaves the state closed, which also brings the tutor back if the menu was open when it was
    /// detached.
    /// </summary>
    protected override void OnDetached()
    {
        base.OnDetached();
        Close();
    }

    protected override void Validate()
    {
        base.Validate();
        var me = _core.world.me;
        foreach (var row in rows)
        {
            // For a new player a plain row is enabled and visible, an advanced one is hidden, and
            // an advanced promise is visible but disabled. Once the advanced UI is there, all
            // three are enabled and visible.
            var isUsable = !row.isAdvanced || isAdvancedUIVisible;
            row.button.SetEnabled(isUsable);
            row.button.SetVisible(isUsable || row.isPromise);
            // Each term gets the app version as its argument, and a text without a place for it
            // has no use for it.
            row.button.SetText(Lang.Tr(row.term, [_flow.platform.appVersion]));
        }

        // Must come after the loop, which has just made the diary row visible because it is not
        // advanced.
        _diaryButton.SetVisible(me.IsDiaryActive());
        nickLabel = me.name?.nick ?? "";
        // Without a clan the label is a translated phrase in angle brackets. A clan's name also
        // goes through Lang.Tr, with an empty text if it has no name component.
        gangLabel = me.clan is null ? $"<{Lang.Tr(Terms.UiDeathNoClan)}>" : Lang.Tr(_core.world.clan.entity.nameComp?.nick ?? "");
        (levelLabel, expLabel) = (Lang.Tr(Terms.UiLevel), Lang.Tr(Terms.UiTasksExp));
        levelValueLabel = (me.growth?.level ?? 0).ToPooledString();
        expValueLabel = DescribeExperience(me.growth);
    }

    /// <summary>
    /// Skipping this while closed loses nothing, since SetOpened marks the presenter dirty when the
    /// menu opens.
    /// </summary>
    private void OnPlayerChanged()
    {
        if (isOpened)
            SetDirty();
    }

    /// <summary>
    /// Experience is stored as a running total, so the start of the level is taken off both
    /// numbers. With a level that starts at 100, a next one at 250 and 160 gathered, it gives "60 /
    /// 150".
    /// </summary>
    private string DescribeExperience(ITarvexUserGrowth? growth)
    {
        // No growth yet, or no data for the current level, reads as "0". A level without a next
        // one shows only what was gathered, such as "60".
        if (growth is null || _core.refs.levelInfo[growth.level]?.level is not { } level)
            return "0";

        var gathered = (growth.xp - level.xp).ToStringWithSeparatedThousandths();
        return _core.refs.levelInfo[growth.level + 1]?.level is { } next
            ? $"{gathered} / {(next.xp - level.xp).ToStringWithSeparatedThousandths()}"
            : gathered;
    }

    /// <summary>
    /// For changes made by a press: the click is felt and heard first. Close skips that part.
    /// </summary>
    private void Open(bool isOpened)
    {
        Click();
        SetOpened(isOpened);
    }

    private void SetOpened(bool isOpened)
    {
        // The state is written before the signal goes out, so listeners that read isOpened see the
        // new value. The signal is sent even if the value stays the same.
        this.isOpened = _flow.tutor.isHidden = isOpened;
        _openedSignal.Emit();
        SetDirty();
    }

    private void Click()
    {
        _flow.vibrator.TryVibrate(Vibrator.Type.HudButton);
        _flow.soundManager.Play(SoundName.UiClick);
    }

    /// <summary>Opens a window, which takes the place of the menu.</summary>
    private void AddPopup(Sign sign, string term, Action show, BaseCounterPresenter? counter = null, bool isAdvanced = true) => AddRow(sign, term, _ =>
    {
        // The window is asked for first and not awaited, then Open(false) closes the menu and
        // gives the click for this press.
        show();
        Open(false);
    }, counter, isAdvanced);

    private void AddRow(
        Sign sign, string term, Action<HudMenuRowPresenter> onClick, BaseCounterPresenter? counter = null, bool isAdvanced = true,
        bool isPromise = false)
    {
        var row = new HudMenuRowPresenter(sign, term, isAdvanced, isPromise, counter, _flow.rps);
        // The row is captured so that its action can place a notice beside it.
        _rows.Add((row, () => onClick(row)));
    }

    private void OnClanClicked(HudMenuRowPresenter row)
    {
        Click();
        var (me, popups) = (_core.world.me, _flow.popupFactory);
        // Having no clan counts as Ok, because it leads to the window for players without one. A
        // clan whose state is missing counts as InternalError.
        var state = me.clan is null ? ClanState.Ok : me.clanState?.val ?? ClanState.InternalError;
        // An error is shown at the row and the menu stays open. While a reconnect is set the state
        // is not looked at, and the message about it comes below.
        if (me.reconnect is null && state != ClanState.Ok)
        {
            ShowNotify(row, NotificationType.NotifyError, state.GetLang());
            return;
        }

        if (me.reconnect is not null)
            popups.ShowMessage(Lang.Tr(Terms.UiClanReconnectTitle), Lang.Tr(Terms.UiClanReconnectText)).Forget();
        else if (me.clan is not null)
            popups.ShowClanMembers().Forget();
        else
            popups.ShowClanEmpty().Forget();
        // Close and not Open(false), since the click was already given at the top.
        Close();
    }

    /// <summary>
    /// Gives the vibration but not the click sound, and leaves the menu open so that the notice has
    /// its row to stand at.
    /// </summary>
    private void ShowComingSoon(HudMenuRowPresenter row)
    {
        _flow.vibrator.TryVibrate(Vibrator.Type.HudButton);
        ShowNotify(row, NotificationType.NotifyWarning, Lang.Tr(Terms.UiHudMenuCommingSoon));
    }

    private void ShowNotify(HudMenuRowPresenter row, NotificationType type, string text) =>
        _flow.notificationManager.Show(_owner, type, new NotifyInfo(text, row.GetNotifyPos()));
}
