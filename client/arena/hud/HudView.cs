/*
 * Joins the widgets of the arena HUD to the presenters and click handlers that HudPresenter
 * offers. OnAttached does the wiring and also settles what depends on the place and on the
 * advanced UI: which buttons are active and where the experience panel sits. OnChanged afterwards
 * touches the diary button alone. Each child view then follows its own presenter, so this class
 * holds no state of its own for them.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;

namespace Game;

public sealed partial class HudView : TarvexView<HudPresenter>
{
    public required DpadView dpad { get; init; }
    public required AttackButtonView attackButton { get; init; }
    public required ReloadButtonView reloadButton { get; init; }
    public required InteractButtonView interactButton { get; init; }
    public required QuickSlotButtonView quickSlotButton { get; init; }
    /// <summary>
    /// Same view type as quickSlotButton; the two differ only by the presenter that OnAttached
    /// gives them, so crossing those two lines would swap the slots without a compile error.
    /// </summary>
    public required QuickSlotButtonView quickSlot2Button { get; init; }
    public required GrenadeButtonView grenadeButton { get; init; }
    public required CharmButtonView charmButton { get; init; }
    public required StealthButtonView stealthButton { get; init; }
    public required TarvexButton inventoryButton { get; init; }
    public required TarvexButton taskButton { get; init; }
    public required CounterView taskCounter { get; init; }
    public required TarvexButton bankButton { get; init; }
    public required CounterView bankCounter { get; init; }

    /// <summary>Shown while a season runs.</summary>
    public required TarvexButton diaryButton { get; init; }

    public required CounterView diaryNotTakenRewardsCounter { get; init; }
    public required TarvexButton craftButton { get; init; }
    public required TarvexButton buildingBuildButton { get; init; }
    public required CounterView buildingsCounter { get; init; }

    public required ExperiencePanelView expPanel { get; init; }
    public required ArenaMeHealthPanelView meHealthPanel { get; init; }
    public required ArenaEnemyHealthPanelView enemyHealthPanel { get; init; }
    public required ArenaBrokenPanelView brokenPanel { get; init; }
    public required ArenaLeaveBadgeView leaveBadge { get; init; }
    public required EmotePanelView emotePanel { get; init; }

    /// <summary>
    /// The diary button is switched here because isDiaryActive is read again on each change,
    /// whereas isHomeLoc and isAdvancedUIVisible are read in OnAttached.
    /// </summary>
    public override void OnChanged() => diaryButton.sceneObject.SetActive(_presenter.isDiaryActive);

    protected override void OnAttached()
    {
        base.OnAttached();
        // Bind is used in two forms below: a child view or counter is paired with its own
        // presenter, while a plain button has its onClick paired with a method of HudPresenter.
        Bind(dpad, _presenter.dpad);
        Bind(attackButton, _presenter.attackButton);
        Bind(reloadButton, _presenter.reloadButton);
        Bind(interactButton, _presenter.interactButton);
        Bind(quickSlotButton, _presenter.quickSlotButton);
        Bind(quickSlot2Button, _presenter.quickSlot2Button);
        Bind(grenadeButton, _presenter.grenadeButton);
        Bind(charmButton, _presenter.charmButton);
        Bind(stealthButton, _presenter.stealthButton);
        Bind(inventoryButton.onClick, _presenter.OnInventoryClicked);
        // Building is offered only when isHomeLoc is true. The click below is bound in either
        // case, so visibility alone decides whether the player can reach it.
        buildingBuildButton.sceneObject.SetActive(_presenter.isHomeLoc);
        Bind(taskButton.onClick, _presenter.OnTaskClicked);
        Bind(taskCounter, _presenter.tasksCounter);
        Bind(bankButton.onClick, _presenter.OnBankClicked);
        Bind(bankCounter, _presenter.bankCounter);
        Bind(diaryButton.onClick, _presenter.OnDiaryClicked);
        Bind(diaryNotTakenRewardsCounter, _presenter.diaryNotTakenRewardsCounter);
        Bind(craftButton.onClick, _presenter.OnCraftClicked);
        Bind(buildingBuildButton.onClick, _presenter.OnBuildingBuildClicked);
        Bind(buildingsCounter, _presenter.buildingsCounter);

        Bind(expPanel, _presenter.expPanel);
        Bind(meHealthPanel, _presenter.meHealthPanel);
        Bind(enemyHealthPanel, _presenter.enemyHealthPanel);
        Bind(brokenPanel, _presenter.brokenPanel);
        Bind(leaveBadge, _presenter.leaveBadge);
        Bind(emotePanel, _presenter.emotePanel);
        // The health panel and the buttons have different types, so the cast gives the list the
        // common element type Component, through which sceneObject is reached. They appear and
        // vanish together.
        foreach (var part in (ReadOnlySpan<Component>)[meHealthPanel, taskButton, bankButton, craftButton])
            part.sceneObject.SetActive(_presenter.isAdvancedUIVisible);
        // The experience panel is moved, not hidden: it takes MePlace while the advanced UI, and
        // with it the player's health panel, is visible, and LevelPlace otherwise.
        expPanel.sceneObject.At(_presenter.isAdvancedUIVisible ? MePlace : LevelPlace);
    }
}
