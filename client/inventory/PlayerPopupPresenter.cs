using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;

namespace Game;

/// <summary>
/// The item window: what the player wears and carries, and beside it whatever stands before them, by tabs. All its slots share one choice and
/// one drag.
/// </summary>
public sealed class PlayerPopupPresenter : TarvexPopupPresenter
{
    private readonly QzSignalEmitter _tabsChangedSignal = new(emitOnBind: false);

    // What the panels were made for, if it is a building.
    private ITarvexFieldEntity? _building;
    private ITarvexBuildingInfoEntity? _buildingInfo;

    public PlayerPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : base(flow.soundManager, flow.rps)
    {
        (this.core, this.flow) = (core, flow);
        slotsManager = new SlotsManager(this);
        sortButton = new TarvexIconAndTextButtonPresenter(flow.rps);
        inventoryPanel = new InventoryPanelPresenter(this);
        equipPanel = new EquipPanelPresenter(this);
        slotsManager.SelectPanel(equipPanel);
    }

    public ITarvexCore core { get; }
    public TarvexAppFlow flow { get; }
    public SlotsManager slotsManager { get; }
    public InventoryPanelPresenter inventoryPanel { get; }
    public EquipPanelPresenter equipPanel { get; }
    public TarvexIconAndTextButtonPresenter sortButton { get; }

    /// <summary>What stands beside the bag, in the order of the tabs.</summary>
    public IReadOnlyList<PanelPresenterBase> panelPresenters { get; private set; } = [];

    /// <summary>The one that shows; none while the player looks only at what is theirs.</summary>
    public PanelPresenterBase? selectedPanel { get; private set; }

    public IQzSignal tabsChangedSignal => _tabsChangedSignal;
    public string titleLabel { get; private set; } = "";

    /// <summary>How fine the home is, for benches ask for that; empty elsewhere.</summary>
    public string stylePtsLabel { get; private set; } = "";

    public override bool isFullScreen => true;

    /// <summary>Puts panels beside the bag, in place of others. If one of them is of the kind that was chosen, it stays so.</summary>
    public void ShowPanels(IReadOnlyList<PanelPresenterBase> panels)
    {
        var chosen = panels.FirstOrDefault(panel => panel.GetType() == selectedPanel?.GetType()) ?? panels.FirstOrDefault();
        panelPresenters = panels;
        if (chosen is not null)
            SelectPanel(chosen);
    }

    public void ShowBuilding(ITarvexFieldEntity building)
    {
        (_building, _buildingInfo) = (building, building.GetBuildingInfo());
        ShowPanels([.. PlayerPopupManager.CreatePanels(this, building)]);
    }

    public void SelectPanel(PanelPresenterBase panel)
    {
        selectedPanel = panel;
        slotsManager.SelectPanel(panel);
        _tabsChangedSignal.Emit();
        SetDirty();
    }

    public void OnTabClicked(PanelPresenterBase panel)
    {
        PlayClickSound();
        SelectPanel(panel);
    }

    /// <summary>Shows a message, which ends with the window.</summary>
    public void ShowNotify(string text, Vector3 position, NotificationType type = NotificationType.NotifyError) =>
        flow.notificationManager.Show(this, type, new NotifyInfo(text, position));

    protected override void OnAttached()
    {
        base.OnAttached();
        sortButton.SetText(Lang.Tr(Terms.UiInventorySorting));
        With(flow.clientObserver).Bind(core.world.buildings, SetDirty);
        Bind(flow.rareTick.tickSignal, FollowBuilding);
        Bind(flow.playerPopupClientProxySystem, slotsManager);
        Bind(sortButton, Sort);
    }

    protected override void PlayOpenSound() => _sound.Play((selectedPanel as BaseLootPanelPresenter)?.openSound ?? SoundName.UiOpen);

    protected override void Validate()
    {
        base.Validate();
        titleLabel = selectedPanel?.title ?? "";
        stylePtsLabel = selectedPanel is BaseLootPanelPresenter ? "" : StylePointsView.Read(core.world);
        var loot = selectedPanel as BaseLootPanelPresenter;
        sortButton.SetVisible(loot?.needShowSortButton == true);
        sortButton.SetIcon((loot?.filterOrder == InventoryStacksOrderFilter.Ascending ? Sign.Up : Sign.Down).ToString());
    }

    /// <summary>Shows the panels anew when the building has been upgraded: in the clan's house, others can do that.</summary>
    private void FollowBuilding()
    {
        if (_building?.GetBuildingInfo() is { } info && info != _buildingInfo)
            ShowBuilding(_building);
    }

    private async Task Sort()
    {
        if (selectedPanel is not BaseLootPanelPresenter loot)
            return;

        await loot.SortItems();
        SetDirty();
    }
}
