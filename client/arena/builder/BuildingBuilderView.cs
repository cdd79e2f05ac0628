/*
 * Shows the builder and passes the player's input to the presenter. OnChanged copies the
 * presenter's state to panels, labels and highlight, while OnLateUpdate moves the buttons and the
 * planned model each frame. The model is loaded asynchronously after OnPrefabChanged, so until
 * Load finishes there may be none and the code has to cope with null. Init must run before the
 * view is used, as it supplies the world, the planned model's holder and the camera.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using Vessel.Physics;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed partial class BuildingBuilderView : TarvexView<BuildingBuilderPresenter>, IBuildingBuilderView, INotifyAreaView
{
    /// <summary>
    /// Degrees per second: a quarter turn takes a quarter of a second.
    /// </summary>
    private const float RotationSpeed = 360;

    // Below the building, which is what the player looks at.
    private const float ButtonsHeight = -130;

    private ArenaWorld _arenaWorld = null!;
    private PlannedThing _planned = null!;
    private Camera _arenaCam = null!;
    /// <summary>
    /// Null while nothing is planned, while the model is loading, and when the model has no
    /// BuildingView.
    /// </summary>
    private BuildingView? _buildingView;
    /// <summary>
    /// The angle now on screen, which trails behind the presenter's fakeRotation. It can run past
    /// 360, which OnLateUpdate allows for.
    /// </summary>
    private float _shownRotation;

    public required Canvas canvas { get; init; }
    public required TouchController screenInput { get; init; }

    /// <summary>What lies on the ground while the player builds: the grid, and a frame around the chosen cell.</summary>
    public required SceneObject grid { get; init; }
    public required SceneObject selectedCell { get; init; }

    public required TarvexButton closeBtn { get; init; }
    /// <summary>What each button does, below its sign.</summary>
    public List<(TextLabel label, string term)> buttonLabels { get; } = [];

    public required TextLabel titleLabel { get; init; }
    public required TextLabel stylePtsValLabel { get; init; }
    public required SceneObject chooseBuildingPanel { get; init; }
    public required ListViewPool<BaseIconTabButtonView> tabs { get; init; }
    public required ListViewPool<BuildingCardView> buildingCardViews { get; init; }
    public required SceneObject limitPanel { get; init; }
    public required TextLabel roomNameLabel { get; init; }
    public required TextLabel roomLimitLabel { get; init; }
    public required SceneObject buttonsPanelRoot { get; init; }
    public required SceneObject placeButtonsPanelRoot { get; init; }
    public required TarvexButton placeCancelButton { get; init; }
    public required TarvexButton placeRotateButton { get; init; }
    public required TarvexButton placeConfirmButton { get; init; }
    public required SceneObject selectedButtonsPanelRoot { get; init; }
    public required TarvexButton removeSelectedButton { get; init; }
    public required TarvexButton rotateSelectedButton { get; init; }
    public required TarvexButton moveSelectedButton { get; init; }

    public void Init(ArenaWorld world, Camera camera) => (_arenaWorld, _planned, _arenaCam) = (world, new PlannedThing(world), camera);

    /// <summary>
    /// No type at all gives the confirm button, as does PlaceConfirmBtn.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => (notifyType switch
    {
        BuildingBuilderNotifyType.RemoveBtn => removeSelectedButton,
        BuildingBuilderNotifyType.MoveBtn => moveSelectedButton,
        _ => placeConfirmButton,
    }).transform.position;

    public void OnPrefabChanged(string? prefab)
    {
        // The old model goes at once, and its view is forgotten so that OnChanged does not
        // highlight it while the next one loads.
        _planned.Hide();
        _buildingView = null;
        if (prefab is not null)
            Load(prefab).Forget();
    }

    /// <summary>
    /// A building that has no object in the scene at this moment is passed over silently.
    /// </summary>
    public void SetBuildingVisibility(ITarvexFieldEntity building, bool isVisible) =>
        _arenaWorld.GetArenaEntity(building)?.instanceComp?.sceneObject?.SetActive(isVisible);

    public void PlayPlaced()
    {
        var effect = _arenaWorld.arenaPool.Take<FXPoolable>(Const.FetchablesAssets.Templates.FXLvlUp);
        // The effect takes the parent's space first, so that the local position set next counts
        // from the world's origin and not from where the pool left it.
        effect.transform.SetParent(_arenaWorld.parent, keepsWorldPlace: false);
        effect.transform.localPosition = _presenter.fakePlace.XYToXZ();
        effect.Play();
    }

    public override void OnChanged()
    {
        var state = _presenter.state;
        canvas.sceneObject.SetActive(_presenter.isVisible);
        // The grid and the frame are not under the canvas, so they need the visibility check
        // themselves. The panels below go by the state alone, because the canvas hides them.
        grid.SetActive(_presenter.isVisible);
        selectedCell.SetActive(_presenter.isVisible && state != BuildingBuilderState.ChooseBuilding);
        chooseBuildingPanel.SetActive(state == BuildingBuilderState.ChooseBuilding);
        placeButtonsPanelRoot.SetActive(state == BuildingBuilderState.PlaceBuilding);
        selectedButtonsPanelRoot.SetActive(state == BuildingBuilderState.SelectBuilding);
        limitPanel.SetActive(_presenter.roomNameLabel.Length > 0);
        (roomNameLabel.text, roomLimitLabel.text) = (_presenter.roomNameLabel, _presenter.roomLimitLabel);
        stylePtsValLabel.text = _presenter.stylePtsValLabel;
        titleLabel.text = _presenter.titleLabel;
        foreach (var (label, term) in buttonLabels)
            label.text = Lang.Tr(term);
        // The grid lines are 0.02 high around 0.08 and end at 0.09. The frame lies at 0.10, just
        // above them.
        selectedCell.transform.localPosition = _presenter.fakePlace.XYToXZ() with { Y = GridHeight + 0.02f };
        // Does nothing while the model is loading. Load applies the current material when it is
        // done.
        _buildingView?.Highlight(_presenter.fakeMaterial);
    }

    /// <summary>
    /// Hides what would otherwise be seen before the first OnChanged.
    /// </summary>
    protected override void OnCreated()
    {
        base.OnCreated();
        canvas.sceneObject.SetActive(false);
        grid.SetActive(false);
        selectedCell.SetActive(false);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        var size = _presenter.size;
        grid.Get<MeshRenderer>()!.mesh = BuildGrid(size);
        // A slab 1 thick centred at -0.5, so its top is at height 0. It covers the whole place on
        // the ground layer and gives click rays something to hit.
        grid.Add(new BoxShape { center = new Vector3(size.X / 2, -0.5f, size.Y / 2), size = new Vector3(size.X, 1, size.Y) });
        BindList(tabs, _presenter.tabs, needDetach: false);
        BindList(buildingCardViews, _presenter.buildingCards, needDetach: false);
        Bind(screenInput.onTouchSignal, OnTouch);
        Bind(closeBtn.onClick, _presenter.OnCloseClicked);
        Bind(placeCancelButton.onClick, _presenter.OnPlaceCancelButtonClicked);
        Bind(placeRotateButton.onClick, _presenter.OnPlaceRotateButtonClicked);
        // The handlers that talk to the server return tasks. Nothing waits for them here, and the
        // presenter's own guard keeps clicks from overlapping.
        Bind(placeConfirmButton.onClick, () => _presenter.OnPlaceConfirmButtonClicked().Forget());
        Bind(removeSelectedButton.onClick, () => _presenter.OnDeleteSelectedButtonClicked().Forget());
        Bind(rotateSelectedButton.onClick, () => _presenter.OnRotateSelectedClicked().Forget());
        Bind(moveSelectedButton.onClick, _presenter.OnMoveSelectedClicked);
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        _planned.Hide();
    }

    protected override void OnLateUpdate()
    {
        if (_presenter is null || _presenter.state == BuildingBuilderState.ChooseBuilding)
            return;

        var place = _presenter.fakePlace.XYToXZ();
        // Done each frame because the camera moves while the plan stands still. The point on the
        // ground is carried over to the canvas, and the row is then lowered below the building.
        buttonsPanelRoot.transform.position = canvas.PositionFromTransfToRectTransf(place, _arenaCam);
        buttonsPanelRoot.transform.localPosition += new Vector3(0, ButtonsHeight, 0);
        // The buttons above follow the place even while the model is still loading.
        if (_planned.thing is not { } thing)
            return;

        // The shortest way round, between -180 and 180. From 270 to 0 the difference is -270,
        // which becomes 90, so the model turns on by a quarter instead of back by three.
        var way = MathF.IEEERemainder(_presenter.fakeRotation - _shownRotation, 360);
        // The most it may turn in this frame: 6 degrees at 60 frames a second. The clamp keeps it
        // from overshooting.
        var most = RotationSpeed * Time.deltaTime;
        _shownRotation += Math.Clamp(way, -most, most);
        (thing.transform.localPosition, thing.transform.localEuler) = (place, new Vector3(0, -_shownRotation, 0));
    }

    private async Task Load(string prefab)
    {
        // If the model was not shown there is nothing to prepare, and the fields stay as
        // OnPrefabChanged left them.
        if (!await _planned.Show(prefab))
            return;

        // A new model starts at its planned angle and does not swing round from that of the last
        // one.
        _shownRotation = _presenter.fakeRotation;
        _buildingView = _planned.thing!.Get<BuildingView>();
        _buildingView?.PrepareFake();
        // The material may have been decided during loading, when OnChanged had no view to give it
        // to.
        _buildingView?.Highlight(_presenter.fakeMaterial);
    }

    private void OnTouch(Touch touch)
    {
        if (!_presenter.isVisible)
            return;

        switch (touch.type)
        {
            // Drags use the position on the canvas, which DragSensitivity is meant for. Clicks
            // need the screen position for the camera's ray.
            case TouchType.BeginDrag:
                _presenter.OnScreenBeginDrag(touch.rectPos);
                break;
            case TouchType.Drag:
                _presenter.OnScreenDrag(touch.rectPos);
                break;
            // A click whose ray misses the ground is ignored.
            case TouchType.Click when _arenaCam.TryGetRaycastGroundPoint(touch.mousePos, out var point):
                _presenter.OnScreenClicked(point.XZ());
                break;
        }
    }
}
