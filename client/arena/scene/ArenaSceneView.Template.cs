/*
 * Builds the object tree of the arena scene in code. Build first makes camera, weather and the two
 * builder canvases, then an ArenaSceneView that holds references to the pieces, and last puts the
 * pieces under each other and returns the root. A piece of the interface therefore appears twice,
 * as a property of the view and as a child in the tree. A new one needs both: the property lets
 * the view bind it, the place in the tree decides which canvas it lies on.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Audio;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed partial class ArenaSceneView
{
    public static SceneObject Build()
    {
        var (listener, notifyPoint) = (new AudioListener(), new SceneObject("Messages of the arena"));
        // The mask is inverted, so this camera draws all layers except MiniMap. For example, if
        // that layer's mask were binary 0100, only that bit would be cleared.
        var camera = new SceneObject("Camera")
        {
            parts = { new Camera { layers = ~RaycastExtension.GetLayerMask(Const.Layers.MiniMap) }, new XRayPainter() },
        };
        // One hears from where the player stands: up at the camera, nothing on the ground would be near enough.
        var pivot = new SceneObject("Camera pivot") { parts = { listener }, children = { camera } };
        // The rig gets the camera's transform and the pivot's separately. The camera is a child of
        // the pivot, so moving the pivot takes the camera and the listener along.
        var rig = new ArenaView_CameraSystem.Config(camera.Get<Camera>()!, camera.transform, pivot.transform);
        // Shadows lie around whom the camera follows.
        rig.camera.focus = pivot.transform;

        var weather = WeatherControl.Create(Weathers.Day, pivot.transform);
        // The minimap's width plus a margin on either side of it. With a size of 200 and a margin
        // of 20, for instance, it gives 240, which is where things to the left of the minimap
        // begin.
        const float besideMinimap = Minimap.Size + 2 * Spacing.Screen;
        // The menu is given this group but later becomes its sibling under the HUD canvas, not its
        // child. Whatever is done to the group thus reaches the HUD, goal panel, minimap, system
        // info and chat, but not the menu itself.
        var hudGroup = new SceneObject("Buttons").Everywhere().Add(new CanvasGroup());
        // The image keeps the all-zero default colour, so it is not seen; it gives the touch
        // controller an area to work on.
        var touchArea = new SceneObject("Touch area") { parts = { new Image { color = default } } }.Everywhere();
        // Made ahead of the view, because the Build methods of both builder views take their
        // canvas as an argument.
        var (buildingBuilderCanvas, roomBuilderCanvas) = (BuilderCanvas("Building builder"), BuilderCanvas("Room builder"));
        var view = new ArenaSceneView
        {
            buildingBuilderView = BuildingBuilderView.Build(buildingBuilderCanvas, touchArea.Add(new TouchController { root = touchArea.rect })),
            roomBuilderView = RoomBuilderView.Build(roomBuilderCanvas),
            buttonsMenu = HudMenuView.Build(hudGroup, besideMinimap),
            chatView = ChatView.Build(),
            matchInfoView = MatchInfoView.Build(), minimapPanel = Minimap.BuildPanel(), topLeaderboardsView = ArenaTopLeadeboardsView.Build(),
            cameraConfig = rig,
            minimapCameraConfig = Minimap.BuildCamera(),
            weather = weather,
            audioListener = listener,
            notifyPoint = notifyPoint.rect,
            hudView = HudView.Build(),
            dialogView = DialogView.Build(),
            blockoutView = ArenaBlockoutView.Build(),
            madnessView = MadnessView.Build(),
            systemInfoView = SystemInfoView.Build(),
            trackedGoalPanelView = TrackedGoalPanelView.Build(top: Spacing.Screen + Minimap.Size + Spacing.M),
            screenInputCanvas = At(Const.CanvasDistance.ScreenInputPlaneDistance, Const.OrderInLayer.ScreenInputOrder),
            buildingBuilderCanvas = buildingBuilderCanvas, roomBuilderCanvas = roomBuilderCanvas,
            nickCanvas = At(Const.CanvasDistance.ArenaNickPlaneDistance, Const.OrderInLayer.ArenaNickOrder),
            matchCanvas = At(Const.CanvasDistance.ArenaMatchPlaneDistance, Const.OrderInLayer.ArenaMatchOrder),
            underHudCanvas = At(Const.CanvasDistance.ArenaUnderHudPlaneDistance, Const.OrderInLayer.ArenaUnderHudOrder),
            hudCanvas = At(Const.CanvasDistance.ArenaHudPlaneDistance, Const.OrderInLayer.ArenaHudOrder),
            dialogCanvas = At(Const.CanvasDistance.ArenaDialogPlaneDistance, Const.OrderInLayer.ArenaDialogOrder),
            notificationCanvas = At(Const.CanvasDistance.ArenaNotifyPlaneDistance, Const.OrderInLayer.ArenaNotifyOrder),
            blockoutCanvas = At(Const.CanvasDistance.ArenaBlockoutPlaneDistance, Const.OrderInLayer.ArenaBlockoutOrder),
        };

        // Must sit on the same object as the view, since OnAttached looks it up there with
        // sceneObject.Get.
        var canvasesController = new ArenaCanvasesControllerView { hudCanvas = view.hudCanvas, matchCanvas = view.matchCanvas };
        hudGroup.sceneObject.children.Add(view.hudView);
        hudGroup.sceneObject.children.Add(view.trackedGoalPanelView);
        // Hung from the top right corner, (1, 1), so the offset is negative on both axes to move
        // the panel inwards by the screen margin.
        hudGroup.sceneObject.children.Add(view.minimapPanel.Hanging(Vector2.One, new Vector2(Minimap.Size), new Vector2(-Spacing.Screen)));
        // Below the menu's button.
        hudGroup.sceneObject.children.Add(view.systemInfoView.sceneObject.Hanging(Vector2.One, Vector2.Zero, new Vector2(-besideMinimap, -208)));
        // Top centre of its canvas, 260 down.
        notifyPoint.Hanging(new Vector2(0.5f, 1), Vector2.Zero, new Vector2(0, -260));
        hudGroup.sceneObject.children.Add(view.chatView);
        // Each canvas gets an object of its own, and what is drawn on it goes below. The builders'
        // grid and selected cell lie directly under the root instead, outside the canvases.
        return new SceneObject
        {
            parts = { view, canvasesController },
            children =
            {
                pivot,
                view.minimapCameraConfig.target.sceneObject,
                weather.sceneObject,
                new SceneObject("Screen input") { parts = { view.screenInputCanvas }, children = { touchArea } },
                buildingBuilderCanvas.sceneObject, roomBuilderCanvas.sceneObject, view.buildingBuilderView.sceneObject, view.roomBuilderView.sceneObject,
                view.buildingBuilderView.grid, view.buildingBuilderView.selectedCell,
                new SceneObject("Nicks") { parts = { view.nickCanvas }, children = { view.topLeaderboardsView } },
                new SceneObject("Match") { parts = { view.matchCanvas }, children = { view.matchInfoView } },
                new SceneObject("Under the HUD") { parts = { view.underHudCanvas }, children = { view.madnessView } },
                new SceneObject("HUD") { parts = { view.hudCanvas }, children = { hudGroup.sceneObject, view.buttonsMenu } },
                new SceneObject("Dialog") { parts = { view.dialogCanvas }, children = { view.dialogView } },
                new SceneObject("Notifications") { parts = { view.notificationCanvas }, children = { notifyPoint } },
                new SceneObject("Blockout") { parts = { view.blockoutCanvas }, children = { view.blockoutView } },
            },
        };
    }

    /// <summary>
    /// Both builders share one plane distance and one order.
    /// </summary>
    private static Canvas BuilderCanvas(string name)
    {
        var canvas = At(Const.CanvasDistance.ArenaBuilderPlaneDistance, Const.OrderInLayer.ArenaBuilderOrder);
        // The object need not be kept: as the canvas is one of its parts, Build reaches it again
        // through canvas.sceneObject.
        _ = new SceneObject(name) { parts = { canvas } };
        return canvas;
    }

    /// <summary>
    /// Only makes the canvas; it still has to be put into the parts of an object.
    /// </summary>
    private static Canvas At(int planeDistance, int order) => new() { planeDistance = planeDistance, order = order };
}
