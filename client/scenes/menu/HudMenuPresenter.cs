using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>Where the menu's messages appear.</summary>
public enum HudMenuButtonNotify
{
    Clan = 0,
    Cars = 1,
    Pets = 2,
}

/// <summary>The panel of large buttons that slides in over the map and over locations, and says who the player is.</summary>
/// <param name="owner">The scene.</param>
public sealed class HudMenuPresenter(INotificationOwner owner, ITarvexCore core, TarvexAppFlow flow) : TarvexSingleReactivePresenter(flow.rps)
{
    public TarvexMenuHudButtonPresenter taskButton { get; } = new(flow.rps);
    public TarvexMenuHudButtonPresenter craftButton { get; } = new(flow.rps);
    public TasksCounterPresenter tasksCounter { get; } = new(core.world.tasks, flow.clientObserver, flow.rps);
    public HudMenuCounterPresenter buttonsMenuCounter { get; } = new(core.world, flow.clans, flow.clientObserver, flow.rps);
    public TarvexMenuHudButtonPresenter clanButton { get; } = new(flow.rps);
    public ClanCounterPresenter clanCounter { get; } = new(flow.clans, ClanCounterType.All, flow.rps);
    public TarvexMenuHudButtonPresenter inventoryButton { get; } = new(flow.rps);
    public TarvexMenuHudButtonPresenter patchnotesButton { get; } = new(flow.rps);
    public TarvexMenuHudButtonPresenter settingsButton { get; } = new(flow.rps);
    public TarvexMenuHudButtonPresenter carsButton { get; } = new(flow.rps);
    public TarvexMenuHudButtonPresenter petsButton { get; } = new(flow.rps);

    public string nickLabel { get; private set; } = "";
    public string gangLabel { get; private set; } = "";
    public string levelLabel { get; private set; } = "";
    public string expLabel { get; private set; } = "";
    public string levelValueLabel { get; private set; } = "";

    /// <summary>Since the level began, and what the next one takes.</summary>
    public string expValueLabel { get; private set; } = "";

    public bool isOpened { get; private set; }
    public bool isAdvancedUIVisible => core.world.IsAdvancedUIVisible();

    public void OnOpenClicked() => Open(true);

    public void OnCloseClicked() => Open(false);

    /// <summary>The HUD has changed below it.</summary>
    public void Close()
    {
        isOpened = false;
        SetDirty();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(flow.lang.langChangedSignal, SetDirty);
        BindPopup(inventoryButton, flow.playerPopup.ShowEquip);
        BindPopup(taskButton, () => flow.popupFactory.ShowTask().Forget());
        BindPopup(craftButton, () => flow.popupFactory.ShowCraft().Forget());
        Bind(clanButton.onClick, OnClanClicked);
        BindPopup(patchnotesButton, () => flow.popupFactory.ShowPatchnotes().Forget());
        BindPopup(settingsButton, () => flow.popupFactory.ShowSettings().Forget());
        Bind(carsButton.onClick, () => ShowComingSoon(HudMenuButtonNotify.Cars));
        Bind(petsButton.onClick, () => ShowComingSoon(HudMenuButtonNotify.Pets));
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        isOpened = false;
    }

    protected override void Validate()
    {
        base.Validate();
        var me = core.world.me;
        taskButton.SetEnabled(isAdvancedUIVisible);
        taskButton.SetText(Lang.Tr(Terms.UiTasks));
        craftButton.SetEnabled(isAdvancedUIVisible);
        craftButton.SetText(Lang.Tr(Terms.UiCraft));
        clanButton.SetEnabled(isAdvancedUIVisible);
        clanButton.SetText(Lang.Tr(Terms.UiClan));
        carsButton.SetEnabled(isAdvancedUIVisible);
        petsButton.SetEnabled(isAdvancedUIVisible);
        inventoryButton.SetText(Lang.Tr(Terms.UiInventory));
        patchnotesButton.SetText(Lang.Tr(Terms.UiPatchnote, [flow.platform.appVersion]));
        settingsButton.SetText(Lang.Tr(Terms.UiSettings));
        carsButton.SetText(Lang.Tr(Terms.UiHudMenuCar));
        petsButton.SetText(Lang.Tr(Terms.UiHudMenuPets));

        nickLabel = me.name?.nick ?? "";
        gangLabel = me.clan is null ? $"<{Lang.Tr(Terms.UiDeathNoClan)}>" : Lang.Tr(core.world.clan.entity.nameComp?.nick ?? "");
        (levelLabel, expLabel) = (Lang.Tr(Terms.UiLevel), Lang.Tr(Terms.UiTasksExp));
        levelValueLabel = (me.growth?.level ?? 0).ToPooledString();
        expValueLabel = DescribeExperience(me.growth);
    }

    private string DescribeExperience(ITarvexUserGrowth? growth)
    {
        if (growth is null || core.refs.levelInfo[growth.level]?.level is not { } level)
            return "0";

        var gathered = (growth.xp - level.xp).ToStringWithSeparatedThousandths();
        return core.refs.levelInfo[growth.level + 1]?.level is { } next
            ? $"{gathered} / {(next.xp - level.xp).ToStringWithSeparatedThousandths()}"
            : gathered;
    }

    private void Open(bool isOpened)
    {
        Click();
        this.isOpened = isOpened;
        SetDirty();
    }

    private void Click()
    {
        flow.vibrator.TryVibrate(Vibrator.Type.HudButton);
        flow.soundManager.Play(SoundName.UiClick);
    }

    private void BindPopup(TarvexMenuHudButtonPresenter button, Action show) => Bind(button.onClick, () =>
    {
        show();
        Open(false);
    });

    private void OnClanClicked()
    {
        Click();
        var (me, popups) = (core.world.me, flow.popupFactory);
        var state = me.clan is null ? ClanState.Ok : me.clanState?.val ?? ClanState.InternalError;
        if (me.reconnect is not null)
            popups.ShowMessage(Lang.Tr(Terms.UiClanReconnectTitle), Lang.Tr(Terms.UiClanReconnectText)).Forget();
        else if (state != ClanState.Ok)
            ShowNotify(HudMenuButtonNotify.Clan, NotificationType.NotifyError, state.GetLang());
        else if (me.clan is not null)
            popups.ShowClanMembers().Forget();
        else
            popups.ShowClanEmpty().Forget();

        if (me.reconnect is not null || state == ClanState.Ok)
            Close();
    }

    private void ShowComingSoon(HudMenuButtonNotify button)
    {
        flow.vibrator.TryVibrate(Vibrator.Type.HudButton);
        ShowNotify(button, NotificationType.NotifyWarning, Lang.Tr(Terms.UiHudMenuCommingSoon));
    }

    private void ShowNotify(HudMenuButtonNotify button, NotificationType type, string text) =>
        flow.notificationManager.Show(owner, type, new NotifyInfo(text, this.GetNotifyPos(button)));
}
