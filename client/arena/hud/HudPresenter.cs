/*
 * Gathers what the HUD over a location shows and does. The constructor builds the presenters of
 * the buttons, panels and counters out of the shared core, flow and world, and offers them as
 * read-only properties. Clicks on the buttons that open popups or the building mode arrive at the
 * click handlers here, which give feedback through Click and then act. Once attached, the slow
 * tick marks the presenter dirty, so that values which depend on time are read again.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>What lies over a location: how the player is, and the buttons to act.</summary>
public sealed class HudPresenter : TarvexSingleReactivePresenter
{
    private readonly TarvexAppFlow _flow;
    private readonly ArenaWorld _world;
    private readonly ITarvexUserEntity _me;

    public HudPresenter(ITarvexCore core, TarvexAppFlow flow, ArenaWorld world, INotificationOwner owner, IReactiveNodeSystem queue) : base(queue)
    {
        (_flow, _world, _me) = (flow, world, core.world.me);
        var (me, observer, mt) = (core.world.me, world.observer, flow.mtouch);
        // Checked before the children are built, since the slot buttons take their slots from
        // here; a player without equipment makes the constructor throw instead of leaving a
        // half-built HUD.
        var equipment = me.equipment?.slots ?? throw new InvalidOperationException("The player has nothing to wear.");

        // Must be set before CreateQuickSlot runs: that local function reads this property, and
        // both quick slots share the one instance.
        hands = new ArenaHands(world, flow.intent);
        dpad = new DpadPresenter(queue, mt);
        grenadeButton = new GrenadeButtonPresenter(world, equipment[EquipmentSlot.Grenade], observer, flow.vibrator, queue, mt);
        charmButton = new CharmButtonPresenter(world, equipment[EquipmentSlot.Charm], observer, queue, mt);
        attackButton = new AttackButtonPresenter(core.world, world, observer, queue, mt, flow.vibrator);
        reloadButton = new ReloadButtonPresenter(core.world, world, observer, queue, mt);
        interactButton = new InteractButtonPresenter(world, queue, mt);
        stealthButton = new StealthButtonPresenter(core, observer, queue, flow.soundManager, flow.intent, mt);
        quickSlotButton = CreateQuickSlot(EquipmentSlot.Quick);
        quickSlot2Button = CreateQuickSlot(EquipmentSlot.Quick2);

        expPanel = new ExperiencePanelPresenter(world, me, observer);
        meHealthPanel = new ArenaMeHealthPanelPresenter(me, flow.tip, observer, flow.rareTick, queue, world);
        enemyHealthPanel = new ArenaEnemyHealthPanelPresenter(queue);
        brokenPanel = new ArenaBrokenPanelPresenter(core.world, observer, queue);
        leaveBadge = new ArenaLeaveBadgePresenter(world, core.world, core.time);
        emotePanel = new EmotePanelPresenter(core.world, world, flow.intent, flow.soundManager, queue);
        tasksCounter = new TasksCounterPresenter(core.world.tasks, observer, queue);
        bankCounter = new BankCounterPresenter(core.world.inbox, core.world.bank, flow.rareTick, queue);
        diaryNotTakenRewardsCounter = new DiaryNotTakenRewardsCounter(core.world.diaryRewardSpace, me, flow.clientObserver, queue);
        // This flag and isHomeLoc are read once, so a later change shows only in a newly built
        // presenter.
        isAdvancedUIVisible = core.world.IsAdvancedUIVisible();
        isHomeLoc = me.IsAtHome();
        buildingsCounter = new BuildingsCounterPresenter(core.world.buildings, observer, queue);

        // The two quick slots differ in the index alone; each is given the weapon slot besides its
        // own.
        QuickSlotButtonPresenter CreateQuickSlot(int index) => new(
            owner, world, core, equipment[index], equipment[EquipmentSlot.Weapon], observer, flow.notificationManager, flow.soundManager, flow.vibrator,
            flow.intent, hands, queue, mt);
    }

    /// <summary>New players see only what they need to walk and fight.</summary>
    public bool isAdvancedUIVisible { get; }

    /// <summary>
    /// Worked out on every read, unlike isAdvancedUIVisible, so a redraw after the tick notices a
    /// diary that has opened or closed meanwhile.
    /// </summary>
    public bool isDiaryActive => isAdvancedUIVisible && _me.IsDiaryActive();

    /// <summary>Here one can make things and furnish.</summary>
    public bool isHomeLoc { get; }

    public ArenaHands hands { get; }
    public BuildingsCounterPresenter buildingsCounter { get; }
    public DpadPresenter dpad { get; }
    public AttackButtonPresenter attackButton { get; }
    public ReloadButtonPresenter reloadButton { get; }
    public InteractButtonPresenter interactButton { get; }
    public QuickSlotButtonPresenter quickSlotButton { get; }
    public QuickSlotButtonPresenter quickSlot2Button { get; }
    public GrenadeButtonPresenter grenadeButton { get; }
    public CharmButtonPresenter charmButton { get; }
    public StealthButtonPresenter stealthButton { get; }

    public ExperiencePanelPresenter expPanel { get; }
    public ArenaMeHealthPanelPresenter meHealthPanel { get; }
    public ArenaEnemyHealthPanelPresenter enemyHealthPanel { get; }
    public ArenaBrokenPanelPresenter brokenPanel { get; }
    public ArenaLeaveBadgePresenter leaveBadge { get; }
    public EmotePanelPresenter emotePanel { get; }
    public TasksCounterPresenter tasksCounter { get; }
    public BankCounterPresenter bankCounter { get; }
    public DiaryNotTakenRewardsCounter diaryNotTakenRewardsCounter { get; }

    public void OnInventoryClicked()
    {
        Click();
        _flow.playerPopup.ShowEquip();
    }

    public void OnTaskClicked()
    {
        Click();
        // Forget lets the handler return at once; nothing here waits for the popup or learns how
        // it ended.
        _flow.popupFactory.ShowTask().Forget();
    }

    public void OnBankClicked()
    {
        Click();
        _flow.popupFactory.ShowBank().Forget();
    }

    public void OnDiaryClicked()
    {
        Click();
        _flow.popupFactory.ShowDiary().Forget();
    }

    public void OnCraftClicked()
    {
        Click();
        _flow.popupFactory.ShowCraft().Forget();
    }

    /// <summary>
    /// Opens no popup but switches the world's mode. ArenaCanvasesControllerPresenter listens for
    /// that and keeps the HUD only if the new mode still counts as battle.
    /// </summary>
    public void OnBuildingBuildClicked()
    {
        Click();
        _world.SetGameMode(ArenaGameMode.BuildingBuild);
    }

    // Redrawn every second, since a season begins and ends by the clock.
    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(_flow.rareTick.tickSignal, SetDirty);
    }

    /// <summary>
    /// Common answer to a tap. The handlers call it first, so that the player feels and hears the
    /// tap before anything opens.
    /// </summary>
    private void Click()
    {
        _flow.vibrator.TryVibrate(Vibrator.Type.HudButton);
        _flow.soundManager.Play(SoundName.UiClick);
    }
}
