/*
 * Runs the home builder as a small state machine: choosing from the cards, a standing building
 * selected, or a building being placed or moved. Card clicks, ground clicks and button clicks
 * change the state, and a change of building goes through SetBuilding, which sets the planned
 * rotation, place and camera and tells the view which model to show. SetDirty leads to Validate,
 * which works out visibility, highlight material and room labels from that state. Placing, moving
 * and removing go through Ask, which runs the server operation under one shared guard and reports
 * a failure beside the button concerned.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;

namespace Game;

public enum BuildingBuilderState
{
    ChooseBuilding = 0,
    /// <summary>
    /// A standing building is chosen. Its planned double is shown at its own cell with the buttons
    /// to remove, turn or move it.
    /// </summary>
    SelectBuilding = 1,
    /// <summary>
    /// Covers both a new building and one being moved. _selectedBuilding tells them apart: it is
    /// null for a new one.
    /// </summary>
    PlaceBuilding = 2,
}

/// <summary>The button that a message belongs to.</summary>
public enum BuildingBuilderNotifyType
{
    PlaceConfirmBtn = 0,
    MoveBtn = 1,
    RemoveBtn = 2,
}

public interface IBuildingBuilderView : ITarvexView
{
    /// <summary>The player plans another building, or none.</summary>
    void OnPrefabChanged(string? prefab);

    /// <summary>
    /// The presenter hides a standing building while its planned double is shown, and shows it
    /// again before it lets go of it.
    /// </summary>
    void SetBuildingVisibility(ITarvexFieldEntity building, bool isVisible);
    /// <summary>
    /// Called before the plan is dropped, while fakePlace still holds the cell just built on.
    /// </summary>
    void PlayPlaced();
}

/// <summary>Furnishes the player's home: puts up what they have bought, moves it, turns it, takes it away. Open while the arena is in its mode.</summary>
public sealed class BuildingBuilderPresenter : TarvexSingleReactivePresenter<IBuildingBuilderView>, ITabOwner, INotificationOwner
{
    /// <summary>
    /// World units per unit of drag: a drag of 100 moves the camera by 1.
    /// </summary>
    private const float DragSensitivity = 0.01f;
    private const uint DefaultRotation = 180;
    /// <summary>
    /// Serves both as the tab's index in the list and as the value compared with selectedTabIdx, so
    /// the order of tabs must agree with it.
    /// </summary>
    private const int DecorTab = 1;
    private const uint TutorTask = 2;

    // Where the first bench of the story stands best.
    private const string TutorBuilding = "home_metal_1";
    private static readonly QzIntPoint TutorCell = new(9, 6);

    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    private readonly ArenaWorld _world;
    private readonly QzSignalEmitter _tabChangedSignal = new(emitOnBind: false);
    private readonly QzAsyncGuard _guard = new();
    /// <summary>
    /// The standing building that is selected or being moved. Null while choosing and while a new
    /// building is planned.
    /// </summary>
    private ITarvexFieldEntity? _selectedBuilding;
    /// <summary>
    /// Null while choosing. Whenever _selectedBuilding is set this is set too, which
    /// OnPlaceCancelButtonClicked relies on.
    /// </summary>
    private ITarvexBuildingInfoEntity? _currentBuildingInfo;
    private Vector2 _camDragStartedPos;
    private Vector2 _screenStartedPos;

    public BuildingBuilderPresenter(ITarvexCore core, TarvexAppFlow flow, ArenaWorld world, IReactiveNodeSystem queue) : base(queue)
    {
        (_core, _flow, _world) = (core, flow, world);
        // Without a known field size this is zero. Then OnScreenClicked turns down each click, and
        // FindFreePosition has no cells to search.
        size = world.field.info.size is { } field ? new Vector2(field.w, field.h) : default;
        // Each known building gets a card, bought or not. The card hides itself when there is
        // nothing to place.
        buildingCards = [.. core.refs.buildingInfo.Select(info => new BuildingCardPresenter(this, info, queue))];
        tabs =
        [
            new(queue, this, 0, Sign.Bench, ""), new(queue, this, DecorTab, Sign.Sofa, ""),
        ];
    }

    public string titleLabel => Lang.Tr(Terms.UiBuilder);
    public IReadOnlyList<BuildingCardPresenter> buildingCards { get; }
    public IReadOnlyList<BaseIconTabButtonPresenter> tabs { get; }
    public IQzSignal tabChangedSignal => _tabChangedSignal;
    public int selectedTabIdx { get; private set; }
    public bool isDecorSelected => selectedTabIdx == DecorTab;

    public BuildingBuilderState state { get; private set; }

    /// <summary>What is being placed or has been chosen.</summary>
    public uint selectedBuildng => _currentBuildingInfo?.id ?? 0;

    public bool isVisible { get; private set; }
    public bool isActive => isVisible;

    /// <summary>Where the planned or chosen building stands.</summary>
    public Vector2 fakePlace { get; private set; }

    /// <summary>In whole degrees, by quarters.</summary>
    public uint fakeRotation { get; private set; } = DefaultRotation;

    /// <summary>
    /// Worked out in Validate, so it follows changes of state, place and the buildings around.
    /// </summary>
    public BuildingMaterialType fakeMaterial { get; private set; }

    /// <summary>Empty outside the rooms.</summary>
    public string roomNameLabel { get; private set; } = "";
    public string roomLimitLabel { get; private set; } = "";
    public string stylePtsValLabel => buildingSpace.GetStylePoints().ToStringWithSeparatedThousandths();

    public ITarvexBuildingSpace buildingSpace => _core.world.buildings;

    /// <summary>Of the whole place.</summary>
    public Vector2 size { get; }

    private ITarvexFieldSpace field => _world.field;
    private uint homeTier => _core.world.me.home?.tier ?? 0;

    /// <summary>
    /// Brings the standing building's angle into 0 to 359. C# keeps the sign of a remainder, hence
    /// the added turn: -90 gives -90, then 270; 450 gives 90, then 450, then 90. The fraction of a
    /// degree is cut off.
    /// </summary>
    private uint fieldBuildingRotation => _selectedBuilding?.placement is { } placement
        ? (uint)(((int)(float)placement.r % 360 + 360) % 360)
        : DefaultRotation;

    public void OnTabClicked(int index)
    {
        if (index == selectedTabIdx)
            return;

        Click();
        selectedTabIdx = index;
        _tabChangedSignal.Emit();
        // Validate marks the cards dirty in turn, and they check again whether they belong to the
        // open tab.
        SetDirty();
    }

    public void OnCardClicked(ITarvexBuildingInfoEntity info)
    {
        Click();
        SelectCard(info);
    }

    /// <summary>Starts to place it.</summary>
    public void SelectCard(ITarvexBuildingInfoEntity info)
    {
        SetBuilding(info, building: null);
        state = BuildingBuilderState.PlaceBuilding;
        // SetBuilding has already picked a free cell. The tutorial cell replaces it while the task
        // is unfinished and the cell is allowed. CanPlace reads the current building info, so this
        // has to follow SetBuilding.
        if (info.ident?.name == TutorBuilding && _core.world.tasks[TutorTask] is { } task && !task.IsCompleted() && CanPlace(TutorCell))
            MoveTo(TutorCell.FromHomeGridToWorld());
    }

    /// <summary>
    /// Changes the game mode and nothing else. The mode signal marks the presenter dirty, and
    /// Validate then closes the builder and drops the plan.
    /// </summary>
    public void OnCloseClicked()
    {
        Click();
        _world.SetGameMode(ArenaGameMode.Battle);
    }

    /// <summary>
    /// A cancelled new building leads back to the cards. A cancelled move selects the standing
    /// building again, and SetBuilding reads its real place and angle anew, so the planned ones are
    /// lost.
    /// </summary>
    public void OnPlaceCancelButtonClicked()
    {
        Click();
        if (_selectedBuilding is null)
            Choose();
        else
            Select(_selectedBuilding, _currentBuildingInfo!);
    }

    /// <summary>
    /// Turns the plan alone. The angle reaches the server with the confirmation, unlike in
    /// OnRotateSelectedClicked.
    /// </summary>
    public void OnPlaceRotateButtonClicked()
    {
        _flow.soundManager.Play(SoundName.FistWhoosh);
        fakeRotation = NextRotation();
        SetDirty();
    }

    /// <summary>
    /// Keeps _selectedBuilding, and that makes the later confirmation a move instead of a new
    /// placement.
    /// </summary>
    public void OnMoveSelectedClicked()
    {
        Click();
        state = BuildingBuilderState.PlaceBuilding;
        SetDirty();
    }

    /// <summary>
    /// Checks the plan locally, then asks the server to place or move. If either refuses, the state
    /// stays as it is, so the player can pick another cell or try again.
    /// </summary>
    public async Task OnPlaceConfirmButtonClicked()
    {
        if (_guard.isProcessing || _currentBuildingInfo is not { } info)
            return;

        // Taken before the wait, since clicks can change the plan while the server is answering.
        var (cell, rotation, building) = (fakePlace.FromWorldToHomeGrid(), fakeRotation, _selectedBuilding);
        var result = field.CanPlaceBuilding((uint)cell.x, (uint)cell.y, homeTier, info, building);
        if (result != CanPlaceBuildingResult.Ok)
        {
            // Outside the rooms, the reason is not that a room is full.
            if (result == CanPlaceBuildingResult.LimitInRoom && _core.refs.homeGridHelper.GetCellInfo(cell.x, cell.y).roomTier == 0)
                result = CanPlaceBuildingResult.MustBuildInHome;
            Click();
            ShowNotify(_flow.notificationManager, result.GetLang(), place: BuildingBuilderNotifyType.PlaceConfirmBtn);
            return;
        }

        // A move that ends on the same cell at the same angle needs no request and finishes like a
        // successful one.
        var isThere = building is not null && building.GetPosition().ToV2().FromWorldToHomeGrid() == cell && rotation == fieldBuildingRotation;
        if (!isThere && !await Ask(() => building is null
                ? _core.ops.PlaceBuilding((uint)cell.x, (uint)cell.y, rotation, info.id)
                : _core.ops.MoveBuilding((uint)cell.x, (uint)cell.y, rotation, building.id), BuildingBuilderNotifyType.PlaceConfirmBtn))
            return;

        _flow.soundManager.Play(SoundName.BenchBuild);
        _view?.PlayPlaced();
        Choose();
    }

    /// <summary>
    /// Turns the building on screen at once and asks the server afterwards. Cell and old angle are
    /// kept from before the request so that the turn can be taken back.
    /// </summary>
    public async Task OnRotateSelectedClicked()
    {
        if (_guard.isProcessing || _selectedBuilding is not { } building)
            return;

        var (cell, before) = (fakePlace.FromWorldToHomeGrid(), fakeRotation);
        fakeRotation = NextRotation();
        SetDirty();
        if (await Ask(() => _core.ops.MoveBuilding((uint)cell.x, (uint)cell.y, fakeRotation, building.id), BuildingBuilderNotifyType.MoveBtn))
            _flow.soundManager.Play(SoundName.FistWhoosh);
        else if (_selectedBuilding == building)
            fakeRotation = before;
        SetDirty();
    }

    public async Task OnDeleteSelectedButtonClicked()
    {
        if (_guard.isProcessing || _selectedBuilding is not { } building)
            return;

        // The tasks can forbid a removal. That is found out here without a request, and the reason
        // appears beside the remove button.
        var result = building.CanRemoveBuilding(_core.world.tasks);
        if (result != CanRemoveBuildingResult.Ok)
        {
            ShowNotify(_flow.notificationManager, result.GetLang(), place: BuildingBuilderNotifyType.RemoveBtn);
        }
        else if (await Ask(() => _core.ops.RemoveBuilding(building.id), BuildingBuilderNotifyType.RemoveBtn))
        {
            _flow.soundManager.Play(SoundName.BenchDestroy);
            Choose();
        }
    }

    /// <summary>
    /// Remembers where camera and finger started. OnScreenDrag measures from these two points, so
    /// rounding does not add up over a long drag.
    /// </summary>
    public void OnScreenBeginDrag(Vector2 point) =>
        (_camDragStartedPos, _screenStartedPos) = (_world.camFollowEntity.EnsureStaticPlacementComp().curr.position, point);

    public void OnScreenDrag(Vector2 point)
    {
        // The finger's offset is turned by 45 degrees and scaled before it is used on the ground.
        // It is subtracted, so the camera goes against the drag.
        if (!_flow.lockManager.hasLock)
            SetCamPosition(_camDragStartedPos - (point - _screenStartedPos).Rotate(-45) * DragSensitivity);
    }

    /// <param name="ground">Where the finger touched it.</param>
    public void OnScreenClicked(Vector2 ground)
    {
        // Beside the place there is nothing to build on.
        if (_flow.lockManager.hasLock || ground.X < 0 || ground.Y < 0 || ground.X >= size.X || ground.Y >= size.Y)
            return;

        Click();
        // While placing, a click moves the plan, even onto a cell where building is not allowed.
        // Validate then colours it as not valid.
        if (state == BuildingBuilderState.PlaceBuilding)
        {
            MoveTo(ground.AlignWorldPosForHomeGrid());
            return;
        }

        var cell = ground.FromWorldToHomeGrid();
        // A click on an empty cell, on the building already selected, or on one without building
        // info ends the selection.
        if (field.GetBuilding((uint)cell.x, (uint)cell.y) is { } building && building != _selectedBuilding && building.GetBuildingInfo() is { } info)
            Select(building, info);
        else
            Choose();
    }

    /// <summary>
    /// Mode, buildings and language each mark the presenter dirty, so changes made elsewhere reach
    /// the labels and the highlight without a click.
    /// </summary>
    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(_world.gameModeChangedSignal, SetDirty);
        With(_world.observer).Bind(buildingSpace, SetDirty);
        Bind(Lang.langChangedSignal, OnLangChanged);
    }

    protected override void Validate()
    {
        base.Validate();
        var isOpen = _world.arenaGameMode == ArenaGameMode.BuildingBuild;
        // Acts only when the builder opens or closes. On other passes the camera stays where the
        // player dragged it.
        if (isOpen != isVisible)
        {
            isVisible = isOpen;
            // Also makes a standing building visible again that was hidden behind its double.
            if (!isOpen)
                Choose();
            else if (state == BuildingBuilderState.ChooseBuilding)
                SetCamPosition(_world.myAgent.GetPosition().ToV2());
            else
                SetCamPosition(fakePlace); // Planned before the mode began, which has put the camera back to the player.
        }

        // Cards depend on the open tab and the bought counts, both of which they read through this
        // presenter.
        foreach (var card in buildingCards)
            card.SetDirty();
        fakeMaterial = state != BuildingBuilderState.PlaceBuilding ? BuildingMaterialType.Selected
            : CanPlace(fakePlace.FromWorldToHomeGrid()) ? BuildingMaterialType.Valid : BuildingMaterialType.NotValid;
        DescribeRoom();
    }

    private void DescribeRoom()
    {
        var cell = fakePlace.FromWorldToHomeGrid();
        var tile = _core.refs.homeGridHelper.GetCellInfo(cell.x, cell.y);
        (roomNameLabel, roomLimitLabel) = ("", "");
        // Both labels stay empty here, and the view hides the room panel when the name is empty.
        if (state == BuildingBuilderState.ChooseBuilding || tile.roomTier == 0 || tile.IsCellGround(homeTier))
            return;

        // A building being moved is handed to the count. Outside placing, null is passed.
        var count = tile.GetRoomBuildingsCount(field, state == BuildingBuilderState.PlaceBuilding ? _selectedBuilding : null);
        roomNameLabel = LangExtensions.GetHomeRoomName(tile.roomTier, isCraft: false);
        // The count turns red once the limit is reached: with a limit of 3, 2 is white and 3 is
        // red. Paint wraps it in tags, which the label has to understand.
        roomLimitLabel = $"{count.ToPooledString().Paint(count < tile.buildingsLimit ? Colors.Default.White : Colors.Text.Red)} / {tile.buildingsLimit}";
    }

    /// <summary>
    /// Drops the plan. fakePlace and the camera stay where they were, because SetBuilding moves
    /// them only when there is a building.
    /// </summary>
    private void Choose()
    {
        state = BuildingBuilderState.ChooseBuilding;
        SetBuilding(info: null, building: null);
    }

    private void Select(ITarvexFieldEntity building, ITarvexBuildingInfoEntity info)
    {
        state = BuildingBuilderState.SelectBuilding;
        SetBuilding(info, building);
    }

    /// <param name="building">One that stands already. The planned one stands in for it.</param>
    private void SetBuilding(ITarvexBuildingInfoEntity? info, ITarvexFieldEntity? building)
    {
        // The previous building has to be shown before the field is overwritten, or it would stay
        // hidden.
        if (_selectedBuilding is not null)
            _view?.SetBuildingVisibility(_selectedBuilding, isVisible: true);
        (_selectedBuilding, _currentBuildingInfo) = (building, info);
        // Reads the _selectedBuilding just assigned. A new building has none and starts at
        // DefaultRotation.
        fakeRotation = fieldBuildingRotation;
        if (building is not null)
            _view?.SetBuildingVisibility(building, isVisible: false);
        _view?.OnPrefabChanged(info?.prefab?.name);
        // A standing building keeps its own cell. For a new one FindFreePosition searches, and it
        // needs _currentBuildingInfo to be set already.
        if (info is not null)
            MoveTo(building?.GetPosition().ToV2().AlignWorldPosForHomeGrid() ?? FindFreePosition());
        SetDirty();
    }

    private void MoveTo(Vector2 place)
    {
        fakePlace = place;
        SetCamPosition(place);
        SetDirty();
    }

    /// <summary>The nearest cell where it may stand; failing that, one that is at least empty.</summary>
    private Vector2 FindFreePosition()
    {
        var (me, best, fallback) = (_world.myAgent.GetPosition().ToV2(), (Vector2?)null, (Vector2?)null);
        for (var x = 0; x < (int)size.X / HomeGridHelper.CellSize; x++)
        {
            for (var y = 0; y < (int)size.Y / HomeGridHelper.CellSize; y++)
            {
                var result = field.CanPlaceBuilding((uint)x, (uint)y, homeTier, _currentBuildingInfo!, current: null);
                var center = new QzIntPoint(x, y).FromHomeGridToWorld();
                // Cells refused for being occupied, by a building or by a player, are left out
                // altogether. Those refused for another reason, such as a full room, can still
                // become the fallback.
                if (result == CanPlaceBuildingResult.Ok)
                    best = Nearer(best, center);
                else if (result is not (CanPlaceBuildingResult.CellNotEmpty or CanPlaceBuildingResult.PlayerInCell))
                    fallback = Nearer(fallback, center);
            }
        }

        // If neither search found a cell, the plan starts at the player's own cell, allowed or
        // not. Confirming there gives the reason for a refusal.
        return best ?? fallback ?? me.AlignWorldPosForHomeGrid();

        // On equal distance the earlier find stays, so the lower x wins, then the lower y.
        Vector2 Nearer(Vector2? known, Vector2 other) =>
            known is { } place && Vector2.Distance(place, me) <= Vector2.Distance(other, me) ? place : other;
    }

    private bool CanPlace(QzIntPoint cell) => _currentBuildingInfo is { } info
        && field.CanPlaceBuilding((uint)cell.x, (uint)cell.y, homeTier, info, _selectedBuilding) == CanPlaceBuildingResult.Ok;

    /// <summary>
    /// Keeps the camera's target within the place: a drag to X = -3 ends at 0.
    /// </summary>
    private void SetCamPosition(Vector2 place) =>
        _world.camFollowEntity.EnsureStaticPlacementComp().curr = new ArenaPlacement(Vector2.Clamp(place, Vector2.Zero, size), 0);

    /// <summary>
    /// Stays below 360: 270 + 90 gives 0.
    /// </summary>
    private uint NextRotation() => (fakeRotation + 90) % 360;

    /// <summary>One thing at a time. The player is told if the server refuses.</summary>
    private async Task<bool> Ask(Func<Task<bool>> operation, BuildingBuilderNotifyType button)
    {
        // The callers look at isProcessing first, so a click during a running request is dropped
        // without a notice.
        var isDone = await _guard.Run(operation);
        if (!isDone)
            ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyCantActionNow), place: button);
        return isDone;
    }

    /// <summary>
    /// The tabs store their text and were created with empty labels, so it has to be handed to
    /// them. The other labels are translated when they are read.
    /// </summary>
    private void OnLangChanged()
    {
        tabs[0].SetLabel(Lang.Tr(Terms.UiBuilderBenches));
        tabs[DecorTab].SetLabel(Lang.Tr(Terms.UiBuilderDecor));
        SetDirty();
    }

    private void Click() => _flow.soundManager.Play(SoundName.UiClick);
}
