/*
 * Builds and binds the interface that lies over every scene: banners, tutor, vignette, popups,
 * messages and tooltip. AddTemplates registers a template for each popup kind and one for the
 * shared scene, whose Build makes the view, its canvases and one container per kind. Once a
 * presenter is attached, OnAttached binds the smaller views and registers the containers, while
 * the presenter calls InitViewSystems for the messages. Build and OnAttached both pair kinds with
 * containers by position, so the two lists must keep the same order and length.
 */
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Assets;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class SharedSceneView : TarvexView<SharedScenePresenter>, ISharedSceneView
{
    /// <summary>
    /// How dark the shade behind an open popup gets: opening ends at this value and closing starts
    /// from it.
    /// </summary>
    private const float ShadeAlpha = 0.6f;
    /// <summary>
    /// An opening popup moves from -40 to 0, while a closing one moves only from 0 to -20.
    /// </summary>
    private const float RiseHeight = 40;
    private const float SinkHeight = 20;

    /// <summary>All popups of the game.</summary>
    private static readonly PopupKind[] Popups =
    [
        PopupKind.Of<MessagePopupPresenter>(MessagePopupView.Build, isOnTop: true),
        PopupKind.Of<ConfirmPopupPresenter>(ConfirmPopupView.Build, isOnTop: true),
        PopupKind.Of<MessageImagePopupPresenter>(MessageImagePopupView.Build),
        PopupKind.Of<ConfirmImagePopupPresenter>(ConfirmImagePopupView.Build),
        PopupKind.Of<ConfirmBuyPopupPresenter>(ConfirmBuyPopupView.Build),
        PopupKind.Of<BuyMoneyPopupPresenter>(BuyMoneyPopupView.Build),
        PopupKind.Of<BankPopupPresenter>(BankPopupView.Build),
        PopupKind.Of<BankItemPopupPresenter>(BankItemPopupView.Build),
        PopupKind.Of<GatchaPopupPresenter>(GatchaPopupView.Build),
        PopupKind.Of<PocketPopupPresenter>(PocketPopupView.Build),
        PopupKind.Of<FarmWarningPopupPresenter>(FarmWarningPopupView.Build),
        PopupKind.Of<LicensePopupPresenter>(LicensePopupView.Build, isOnTop: true),
        PopupKind.Of<PatchnotesPopupPresenter>(PatchnotesPopupView.Build, isOnTop: true),
        PopupKind.Of<DeathPopupPresenter>(DeathPopupView.Build),
        PopupKind.Of<PinPopupPresenter>(PinPopupView.Build),
        PopupKind.Of<DailyPopupPresenter>(DailyPopupView.Build),
        PopupKind.Of<SettingsPopupPresenter>(SettingsPopupView.Build),
        PopupKind.Of<TaskPopupPresenter>(TaskPopupView.Build),
        PopupKind.Of<CraftPopupPresenter>(() => CraftPopupView.Build(CraftPopupPresenter.Categories.Length)),
        PopupKind.Of<ClanCraftPopupPresenter>(() => CraftPopupView.Build(ClanCraftPopupPresenter.Categories.Length)),
        PopupKind.Of<TradesPopupPresenter>(TradesPopupView.Build),
        PopupKind.Of<TradeResultPopupPresenter>(TradeResultPopupView.Build),
        PopupKind.Of<ClanEmptyPopupPresenter>(ClanEmptyPopupView.Build),
        PopupKind.Of<ClanPopupPresenter>(ClanPopupView.Build),
        PopupKind.Of<ClanCreatePopupPresenter>(ClanFormPopupView.Build),
        PopupKind.Of<ClanEditPopupPresenter>(ClanFormPopupView.Build),
        PopupKind.Of<ClanSearchPopupPresenter>(SearchPopupView.Build),
        PopupKind.Of<UserSearchPopupPresenter>(SearchPopupView.Build),
        PopupKind.Of<PerksPopupPresenter>(PerksPopupView.Build),
        PopupKind.Of<AdminPopupPresenter>(AdminPopupView.Build),
        PopupKind.Of<MonolithPopupPresenter>(MonolithPopupView.Build),
        PopupKind.Of<TaskPresentPopupPresenter>(TaskPresentPopupView.Build),
        PopupKind.Of<RateFirstPopupPresenter>(RateFirstPopupView.Build),
        PopupKind.Of<RateSecondPopupPresenter>(RateSecondPopupView.Build),
        PopupKind.Of<DiaryPopupPresenter>(DiaryPopupView.Build),
        PopupKind.Of<DiaryBankItemPopupPresenter>(DiaryBankItemPopupView.Build),
        PopupKind.Of<DiaryGatchaPopupPresenter>(DiaryGatchaPopupView.Build),
        PopupKind.Of<DiaryMultiAwardResultPopupPresenter>(DiaryMultiAwardResultPopupView.Build),
        PopupKind.Of<MatchRegisterPopupPresenter>(MatchRegisterPopupView.Build),
        PopupKind.Of<MatchTierPopupPresenter>(MatchTierPopupView.Build),
        PopupKind.Of<MatchRulesPopupPresenter>(RulesPopupView.Build),
        PopupKind.Of<TradeRulesPopupPresenter>(RulesPopupView.Build),
        PopupKind.Of<MatchRewardPopupPresenter>(PlaceRewardPopupView.Build),
        PopupKind.Of<LeaderboardsPopupPresenter>(LeaderboardsPopupView.Build),
        PopupKind.Of<LeaderboardsItemPopupPresenter>(LeaderboardsItemPopupView.Build),
        PopupKind.Of<LeaderboardsRewardPopupPresenter>(PlaceRewardPopupView.Build),
        PopupKind.Of<PlayerPopupPresenter>(PlayerPopupView.Build),
        PopupKind.Of<EditPlayerPopupPresenter>(EditPlayerPopupView.Build),
        PopupKind.Of<GameStylePopupPresenter>(GameStylePopupView.Build),
        PopupKind.Of<RenamePopupPresenter>(RenamePopupView.Build),
        PopupKind.Of<RenameWithPricePopupPresenter>(RenamePopupView.Build),
        PopupKind.Of<ServerPopupPresenter>(ServerPopupView.Build, isOnTop: true),
        PopupKind.Of<ConflictProgressPopupPresenter>(ConflictProgressPopupView.Build, isOnTop: true),
    ];

    // It comes fast and settles softly.
    private static readonly TarvexPopupAnimation OpenAnimation = new(0.22f, Soft(0, ShadeAlpha), Soft(0, 1), Soft(-RiseHeight, 0));
    /// <summary>
    /// Shorter than opening, and it starts where opening ends, at shade 0.6, alpha 1 and offset 0,
    /// so a fully open popup does not jump when it begins to close.
    /// </summary>
    private static readonly TarvexPopupAnimation CloseAnimation = new(0.14f, Hard(ShadeAlpha, 0), Hard(1, 0), Hard(0, -SinkHeight));

    /// <summary>
    /// InitViewSystems and OnAttached both use its instance without a null check, so it must be
    /// available by the time a presenter is attached.
    /// </summary>
    private QzInject.Lazy<TarvexAppView> _lazyView;

    /// <summary>In the order of the kinds.</summary>
    public required IReadOnlyList<TarvexPopupContainer> popupContainers { get; init; }

    /// <summary>
    /// Holds the popups whose kind has isOnTop false; the others go to importantUiCanvas.
    /// </summary>
    public required Canvas uiCanvas { get; init; }
    public required Canvas importantUiCanvas { get; init; }
    /// <summary>
    /// The message views get both this canvas and its transform from InitViewSystems.
    /// </summary>
    public required Canvas uiNotifyCanvas { get; init; }
    public required Canvas tooltipCanvas { get; init; }
    public required BannerView bannerView { get; init; }
    public required TutorView tutorView { get; init; }
    /// <summary>
    /// A second view of the same tutor, built for use on popups and placed after the ordinary
    /// popups in the tree.
    /// </summary>
    public required TutorView popupTutorView { get; init; }
    public required TooltipView tooltipView { get; init; }
    public required DamageVignetteView vignetteView { get; init; }

    /// <summary>
    /// Must run before a popup or the shared scene is asked for by name.
    /// </summary>
    public static void AddTemplates()
    {
        // The name comes from the presenter, not from the view: ClanCreatePopupPresenter gives
        // "ClanCreatePopup". Kinds can therefore share a build method, as creating and editing a
        // clan do, and still have templates of their own. CreateContainer refers to the template
        // by the same name.
        foreach (var kind in Popups)
            AssetCatalogue.Add(new Template(kind.name, kind.build));
        AssetCatalogue.Add(new Template(Const.FetchablesAssets.Scenes.SharedScene, Build));
    }

    public static SceneObject Build()
    {
        // The view is made before the tree, because the tree takes its canvases and child views
        // from it.
        var view = new SharedSceneView
        {
            popupContainers = [.. Popups.Select(CreateContainer)],
            uiCanvas = new Canvas { planeDistance = Const.CanvasDistance.SharedUIPlaneDistance, order = Const.OrderInLayer.SharedUIOrder },
            importantUiCanvas = new Canvas
            {
                planeDistance = Const.CanvasDistance.SharedImportantPlaneDistance, order = Const.OrderInLayer.SharedImportantOrder,
            },
            uiNotifyCanvas = new Canvas
            {
                planeDistance = Const.CanvasDistance.SharedNotificationPlaneDistance, order = Const.OrderInLayer.SharedNotificationOrder,
            },
            tooltipCanvas = new Canvas { planeDistance = Const.CanvasDistance.SharedTooltipPlaneDistance, order = Const.OrderInLayer.SharedTooltipOrder },
            bannerView = BannerView.Build(),
            tooltipView = TooltipView.Build(),
            vignetteView = DamageVignetteView.Build(),
            tutorView = TutorView.Build(isOnPopups: false),
            popupTutorView = TutorView.Build(isOnPopups: true),
        };
        // Banners and vignette get canvases of their own here, which the view does not keep. The
        // vignette has the smaller plane distance and the higher order, 105 and 145 against 110
        // and 140, so change the two canvases together.
        var scene = new SceneObject
        {
            parts = { view },
            children =
            {
                new SceneObject("Banners") { parts = { new Canvas { planeDistance = 110, order = 140 } }, children = { view.bannerView } },
                view.tutorView.sceneObject,
                new SceneObject("Vignette") { parts = { new Canvas { planeDistance = 105, order = 145 } }, children = { view.vignetteView } },
                new SceneObject("Popups") { parts = { view.uiCanvas } },
                view.popupTutorView.sceneObject,
                new SceneObject("Important popups") { parts = { view.importantUiCanvas } },
                new SceneObject("Messages") { parts = { view.uiNotifyCanvas } },
                new SceneObject("Tooltip") { parts = { view.tooltipCanvas }, children = { view.tooltipView } },
            },
        };
        // Popups and containers match by position, since the containers were made from Popups just
        // above. DeathPopup, for example, goes under uiCanvas and ServerPopup under
        // importantUiCanvas. This comes after the tree, when the canvases have become parts of
        // scene objects that can take children.
        foreach (var (kind, container) in Popups.Zip(view.popupContainers))
            (kind.isOnTop ? view.importantUiCanvas : view.uiCanvas).sceneObject.children.Add(container.sceneObject.Everywhere());
        return scene;
    }

    /// <summary>
    /// Fills the caller's group and does not run it: SharedScenePresenter hands the group to the
    /// container of shared update systems afterwards.
    /// </summary>
    public void InitViewSystems(CompoundSystem group, INotificationRegistry registry)
    {
        var factory = new NotificationSystemsFactory(
            _lazyView.instance!.permanentAssetProvider, registry,
            new NotificationConfig(uiNotifyCanvas, uiNotifyCanvas.transform, camera: null));
        // Goes through the numeric values of the enum, both ends included. A message type whose
        // value lies outside this range gets no view system here, so mind the order when adding
        // one.
        for (var type = NotificationType.NotifyError; type <= NotificationType.NotifyGoodStatic; type++)
            group.Add(factory.CreateViewSystem(type, poolCapacity: 1));
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(bannerView, _presenter.banners);
        Bind(tooltipView, _presenter.tip);
        Bind(vignetteView, _presenter.damageVignettePresenter);
        // Both views get the same tutor, so its steps can be shown under the popups as well as
        // over them.
        tutorView.Init(_presenter.tutor);
        popupTutorView.Init(_presenter.tutor);
        // Build made the containers in the order of Popups, so each kind meets its own container
        // again.
        foreach (var (kind, container) in Popups.Zip(popupContainers))
        {
            // A container hides itself when it is created. If that came later, it would hide its first popup.
            container.EnsureCreated();
            // The delegate carries the presenter type that was given to PopupKind.Of, so this loop
            // can bind each kind without knowing its type.
            kind.bind(_lazyView.instance!.popupRegistry, container);
        }
    }

    /// <summary>
    /// Makes the container with its shade only; the popup itself is named by the asset reference
    /// and not built here.
    /// </summary>
    private static TarvexPopupContainer CreateContainer(PopupKind kind)
    {
        // The colour is plain black, and the animations bring in ShadeAlpha. The shade is
        // touchable and carries the button that the container receives as shadeButton.
        var shade = PanelParts.Fill(KitColors.Black);
        shade.isTouchable = true;
        var button = new TarvexButton();
        shade.sceneObject.Add(button);
        // Sits on the container's own object, so it is above the shade in the tree and not on it.
        var group = new CanvasGroup();
        var container = new TarvexPopupContainer
        {
            assetRef = new AssetReference(kind.name), shadeGO = shade.sceneObject, shadeCanvasGroup = group, shadeImage = shade,
            shadeButton = button,
            openAnimation = OpenAnimation, closeAnimation = CloseAnimation,
        };
        // The new object need not be returned: the container is one of its parts, and Build
        // reaches the object through container.sceneObject.
        _ = new SceneObject(kind.name) { parts = { container, group }, children = { shade.sceneObject.Everywhere() } };
        return container;
    }

    /// <summary>
    /// Steep at the start and flat at the end. With cubic interpolation and flat slopes where none
    /// is given, it has covered 7/8 of the way at half time: Soft(-40, 0) is then at -5.
    /// </summary>
    private static Curve Soft(float from, float to) => new(new CurveKey(0, from, 0, 3 * (to - from)), new CurveKey(1, to));

    /// <summary>
    /// The mirror image of Soft, flat at the start and steep at the end: at half time only 1/8 of
    /// the way is done, so Hard(0, -20) is at -2.5.
    /// </summary>
    private static Curve Hard(float from, float to) => new(new CurveKey(0, from), new CurveKey(1, to, 3 * (to - from)));
}
