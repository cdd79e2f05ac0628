/*
 * Joins the map's presenters to the views that draw them, and gives the shared MapWorld its
 * camera, canvas size and HUD panels. The scene's own Attach comes first: it creates a view for
 * each pin and follow presenter, loads the music, fills MapWorld and only then attaches the
 * presenter. OnAttached pairs those views with their presenters by position in the lists, so both
 * sides must keep the same order. From then on OnChanged copies state into the labels, while
 * OnUpdate keeps the canvas size and the back button current.
 */
using Ostrel;
using TarvexLib;
using Vessel.Audio;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed partial class MapSceneView : TarvexView<MapScenePresenter>, ISceneView, IMapView
{
    /// <summary>
    /// One per entry of presenter.pinPresenters and in the same order, since OnAttached matches
    /// them by position alone.
    /// </summary>
    private readonly List<PinButtonView> _pinViews = [];
    /// <summary>
    /// Entry i points at the pin in _pinViews[i], so the follow presenters must list the same
    /// places in the same order as the pin presenters, and no more of them.
    /// </summary>
    private readonly List<PinFollowButtonView> _pinFollowViews = [];
    private QzInject.Lazy<TarvexAppView> _lazyView;
    private TarvexFetchableAsset<SoundClip>? _musicAsset;

    public required Template pinButtonView { get; init; }
    public required Template pinFollowButtonView { get; init; }

    /// <summary>Its origin is the lower left corner of the screen.</summary>
    public required Transform pinRoot { get; init; }

    public required MapControllerView mapControllerView { get; init; }
    public required WeatherControl weather { get; init; }
    public required AudioListener audioListener { get; init; }
    public required TextLabel timerLabel { get; init; }
    public required TextLabel currentLocationLabel { get; init; }
    public required TextLabel currentLocationValueLabel { get; init; }
    public required TarvexButton backButton { get; init; }
    public required SceneObject backRoot { get; init; }
    /// <summary>
    /// Its rect gives MapWorld the size in UI units, and each pin view uses it to turn a place on
    /// the map into a place on the canvas.
    /// </summary>
    public required Canvas pinButtonCanvas { get; init; }
    public required CanvasGroup uiCanvasGroup { get; init; }

    /// <summary>Of the HUD, at the edges of the screen.</summary>
    public List<RectTransform> panels { get; } = [];

    public required HudMenuView buttonsMenu { get; init; }
    public required ChatView chatView { get; init; }
    public required DailyButtonView dailyButtonView { get; init; }
    public required ListViewPool<OfferButtonView> offers { get; init; }
    public required TrackedGoalPanelView trackedGoalPanelView { get; init; }
    public required TarvexButton inventoryButton { get; init; }
    public required TarvexButton craftButton { get; init; }
    public required TarvexButton tasksButton { get; init; }
    public required CounterView taskCounter { get; init; }
    public required TarvexButton bankButton { get; init; }
    public required CounterView bankCounter { get; init; }

    // The canvases do not need the camera.
    public void Init(Camera uiCamera) => weather.Apply();

    async Task ISceneView.Attach(IScenePresenter scenePresenter)
    {
        var presenter = (MapScenePresenter)scenePresenter;
        foreach (var _ in presenter.pinPresenters)
        {
            var pin = pinButtonView.Create(pinRoot).Get<PinButtonView>()!;
            pin.touchBroadcaster.Set(mapControllerView.screenInput);
            _pinViews.Add(pin);
        }

        foreach (var _ in presenter.pinFollowPresenters)
            _pinFollowViews.Add(pinFollowButtonView.Create(pinRoot).Get<PinFollowButtonView>()!);

        // The music is awaited before the presenter is attached, so a load that throws leaves the
        // views unbound.
        _musicAsset = new TarvexFetchableAsset<SoundClip>(presenter.musicName, _lazyView.instance!.musicRegistry);
        await _musicAsset.Load();
        // MapWorld starts with a null camera, a zero size and no panels. They are filled here,
        // before OnAttached binds the views that depend on them.
        presenter.mapWorld.camera = mapControllerView.mapCam;
        presenter.mapWorld.screenScaledSize = pinButtonCanvas.rect.size;
        presenter.mapWorld.panels = panels;
        Attach(presenter);
    }

    public override void OnChanged()
    {
        uiCanvasGroup.isInteractable = !_presenter.isEnterProcessing;
        currentLocationLabel.text = _presenter.currentLocationLabel;
        currentLocationValueLabel.text = _presenter.currentLocationValueLabel;
    }

    /// <summary>
    /// Writes the one label, so that passing time does not need a whole OnChanged.
    /// </summary>
    public void UpdateTime() => timerLabel.text = _presenter.timerLabel;

    protected override void OnAttached()
    {
        base.OnAttached();
        foreach (var (view, presenter) in _pinViews.Zip(_presenter.pinPresenters))
        {
            // Canvas and camera go in before the presenter, because the pin's OnLateUpdate uses
            // both as soon as it has one.
            view.Init(pinButtonCanvas, mapControllerView.mapCam);
            Bind(view, presenter);
        }

        foreach (var (i, view) in _pinFollowViews.Index())
        {
            // PinFollowButtonsSystem aims the arrow at this transform's local position. It is null
            // until set here.
            _presenter.pinFollowPresenters[i].SetRealPinPosition(_pinViews[i].transform);
            Bind(view, _presenter.pinFollowPresenters[i]);
        }

        Bind(mapControllerView, _presenter.mapControllerPresenter);
        Bind(buttonsMenu, _presenter.buttonsMenuPresenter);
        Bind(chatView, _presenter.chatPresenter);
        Bind(dailyButtonView, _presenter.dailyButtonPresenter);
        BindList(offers, _presenter.offerPresenters, needDetach: false);
        Bind(trackedGoalPanelView, _presenter.trackedGoalPanelPresenter);
        Bind(taskCounter, _presenter.tasksCounterPresenter);
        Bind(bankCounter, _presenter.bankCounterPresenter);
        Bind(inventoryButton.onClick, _presenter.OnInventoryClicked);
        Bind(craftButton.onClick, _presenter.OnCraftClicked);
        Bind(tasksButton.onClick, _presenter.OnTaskClicked);
        Bind(bankButton.onClick, _presenter.OnBankClicked);
        // The flag is read once, at attaching; OnChanged does not look at it again. The inventory
        // button stays out of the list and does not depend on it.
        foreach (var button in new[] { craftButton, tasksButton, bankButton })
            button.sceneObject.SetActive(_presenter.isAdvancedUIVisible);
        Bind(backButton.onClick, () => _presenter.OnBackClicked().Forget());
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        // Still null if the scene goes away before its Attach has created the asset.
        _musicAsset?.Unload();
    }

    protected override void OnUpdate()
    {
        // There is no presenter until the scene's Attach has got past loading the music.
        if (_presenter is null)
            return;

        // The window can change its size at any time, and the follow arrows are laid out anew from
        // this value on each run of their system.
        _presenter.mapWorld.screenScaledSize = pinButtonCanvas.rect.size;
        backRoot.SetActive(_presenter.isBackButtonVisible);
    }
}
