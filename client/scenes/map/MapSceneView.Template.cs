/*
 * Builds the whole tree of the map scene: two cameras, the country with its weather, the touch
 * area, the pins and the HUD. Build first makes the objects that are needed in more than one
 * place, then the view that holds them, and last the tree. BuildTime, BuildBack and BuildButtons
 * arrange labels and buttons that the view already owns, so they can run only after it exists.
 * Touch area, pins and HUD each have a canvas of their own, kept apart by plane distance and
 * order.
 */
using System.Numerics;
using Game.Art;
using Game.Art.Pictures;
using Game.Art.Places;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Audio;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed partial class MapSceneView
{
    private const float BackWidth = 460;
    private const float BackHeight = 80;
    /// <summary>
    /// DailyButtonView has a size of its own with the same value. The place of the offers below
    /// counts on both being equal.
    /// </summary>
    private const float ButtonSize = 80;

    /// <summary>Of what stands below some buttons.</summary>
    private const float TimeHeight = 44;

    /// <summary>Between buttons whose times are wider than they are.</summary>
    private const float TimeGap = 84;

    private static readonly Template Pin = new("PinButton", PinButtonView.Build);
    private static readonly Template PinArrow = new("PinFollowButton", PinFollowButtonView.Build);

    public static SceneObject Build(Place place)
    {
        // Small and far away: the whole country lies in the sun.
        var light = new Lighting { fogStart = 1000, shadowRange = 34 };
        // Made ahead because the view refers to them and the tree contains them; both must get the
        // same instances.
        var (listener, uiGroup, pins) = (new AudioListener(), new CanvasGroup(), new SceneObject("Pins"));
        var weather = WeatherControl.Create(Weathers.Still(light));
        // The camera is disabled but still needed: MapControllerView sets its flatSize and
        // measures touches by it.
        var mapCam = new SceneObject("Map camera") { parts = { new Camera { isEnabled = false }, listener } };
        // MapControllerView moves only the root, so this distance from the plane of the pins stays
        // as it is.
        mapCam.transform.localPosition = new Vector3(0, 0, -10);
        var mapCamRoot = new SceneObject("Map camera root") { children = { mapCam } };
        // MapControllerView stands this camera 60 before the place it looks at, so a far of 140
        // leaves 80 behind that place. Check both numbers together.
        var countryCam = new SceneObject("Camera") { parts = { new Camera { far = 140 } } };
        // Set once and then left alone; PlaceCamera steps back along the direction that results
        // from it.
        countryCam.transform.localRotation = Projection.Euler(Country.Pitch, 0);

        // The image has the default colour, so the area covers the screen for touches without
        // hiding the map.
        var touchArea = new SceneObject("Touch area") { parts = { new Image { color = default } } }.Everywhere();
        var controller = new MapControllerView
        {
            screenInput = touchArea.Add(new TouchController { root = touchArea.rect }), mapCam = mapCam.Get<Camera>()!,
            mapCamRoot = mapCamRoot.transform,
            countryCam = countryCam.Get<Camera>()!,
        };
        // HudMenuView.Build receives this group, but the menu itself is hung beside it in the HUD.
        // Changes to the group therefore do not reach the menu.
        var buttonsGroup = new SceneObject("Buttons").Everywhere().Add(new CanvasGroup());
        // The width follows from the offers in the row, which is why the row is hung with a size
        // of zero below.
        var offers = new SceneObject("Offers")
        {
            parts = { new StackLayout { isHorizontal = true, spacing = TimeGap, align = Vector2.One }, new SizeFitter { fitsWidth = true } },
        };
        var view = new MapSceneView
        {
            pinButtonView = Pin, pinFollowButtonView = PinArrow, pinRoot = pins.transform, mapControllerView = controller,
            weather = weather,
            audioListener = listener, timerLabel = PanelParts.Text(Ink.Strong), currentLocationLabel = PanelParts.Text(Ink.Small),
            currentLocationValueLabel = PanelParts.Text(Ink.Strong), backButton = new TarvexButton(), backRoot = new SceneObject("Back"),
            pinButtonCanvas = At(Const.CanvasDistance.MapPinPlaneDistance, Const.OrderInLayer.MapPinOrder), uiCanvasGroup = uiGroup,
            buttonsMenu = HudMenuView.Build(buttonsGroup), chatView = ChatView.Build(),
            dailyButtonView = DailyButtonView.Build(),
            inventoryButton = ButtonParts.IconButton(Sign.Bag), craftButton = ButtonParts.IconButton(Sign.Hammer),
            tasksButton = ButtonParts.IconButton(Sign.Tasks), taskCounter = CounterView.Build(),
            bankButton = ButtonParts.IconButton(Sign.Cart), bankCounter = CounterView.Build(),
            trackedGoalPanelView = TrackedGoalPanelView.Build(top: Spacing.Screen + ButtonSize + TimeHeight + Spacing.M),
            offers = new ListViewPool<OfferButtonView> { template = OfferButtonView.template, parent = offers.transform },
        };
        // The three helpers take their labels and buttons out of the view and must not be called
        // before it is complete.
        var time = BuildTime(view);
        buttonsGroup.sceneObject.children.Add(time);
        buttonsGroup.sceneObject.children.Add(BuildBack(view));
        buttonsGroup.sceneObject.children.Add(view.dailyButtonView);
        // Counted from the right edge, this leaves room for the corner button, the gap, the daily
        // button and TimeGap. With sizes of 80 and 84 that is 244 plus Spacing.Screen and
        // Spacing.M.
        buttonsGroup.sceneObject.children.Add(offers.Hanging(
            Vector2.One, Vector2.Zero, new Vector2(-Spacing.Screen - 2 * ButtonSize - Spacing.M - TimeGap, -Spacing.Screen)));
        // Its top was given above as the screen margin, a button of 80, a time of 44 and a gap, so
        // it begins below the upper row and its times.
        buttonsGroup.sceneObject.children.Add(view.trackedGoalPanelView);
        buttonsGroup.sceneObject.children.Add(BuildButtons(view));
        buttonsGroup.sceneObject.children.Add(view.chatView);
        var (goal, chat) = (view.trackedGoalPanelView, view.chatView);
        // These are rects of objects that already hang in the tree, not copies. The menu is listed
        // by its button alone, and the chat by its open button and its two closed lists.
        view.panels.AddRange([
            time.rect, offers.rect, view.dailyButtonView.sceneObject.rect, view.buttonsMenu.menuButton.sceneObject.rect, goal.toggleTr,
            goal.canvasGroup.sceneObject.rect, chat.openButton.sceneObject.rect,
            chat.closedLocChatList.sceneObject.rect, chat.closedClanChatList.sceneObject.rect,
        ]);
        var country = new SceneObject("Country");
        country.AddScenery(place);
        return new SceneObject
        {
            parts = { view, controller },
            children =
            {
                mapCamRoot, countryCam, country, weather.sceneObject,
                new SceneObject("Controller")
                {
                    parts = { At(Const.CanvasDistance.MapControllerPlaneDistance, Const.OrderInLayer.MapControllerOrder) },
                    children = { touchArea },
                },
                new SceneObject("Pins") { parts = { view.pinButtonCanvas }, children = { pins.Hanging(Vector2.Zero, Vector2.Zero) } },
                new SceneObject("HUD")
                {
                    parts = { At(Const.CanvasDistance.MapUIPlaneDistance, Const.OrderInLayer.MapUIOrder), uiGroup },
                    children = { buttonsGroup.sceneObject, view.buttonsMenu },
                },
            },
        };
    }

    private static Canvas At(int planeDistance, int order) => new() { planeDistance = planeDistance, order = order };

    /// <summary>
    /// The label begins at 60, to the right of the clock, and ends at 150, just inside the card's
    /// width of 152.
    /// </summary>
    private static SceneObject BuildTime(MapSceneView view) => new SceneObject("Time")
    {
        children =
        {
            PanelParts.Fill(KitColors.Black.Fade(0.72f), Round.Card).sceneObject.Everywhere(),
            PanelParts.Sign(Sign.Clock, ColorProvider.Get(Colors.Default.GreyLight)).sceneObject.At(new Rect(Spacing.M, Spacing.M, 32, 32)),
            view.timerLabel.sceneObject.At(new Rect(60, 0, 90, 64)),
        },
    }.Hanging(new Vector2(0, 1), new Vector2(152, 64), new Vector2(Spacing.Screen, -Spacing.Screen));

    private static SceneObject BuildButtons(MapSceneView view)
    {
        // As children of their buttons the counters move with them and need no place in the row.
        view.tasksButton.sceneObject.children.Add(view.taskCounter);
        view.bankButton.sceneObject.children.Add(view.bankCounter);
        var row = new SceneObject("Windows") { parts = { new StackLayout { isHorizontal = true, spacing = Spacing.M, align = Vector2.One } } };
        foreach (var button in new[] { view.tasksButton, view.craftButton, view.bankButton, view.inventoryButton })
        {
            button.sceneObject.rect.sizeDelta = new Vector2(ButtonSize);
            row.children.Add(button);
        }

        // Four buttons of 80 take 320 and three gaps, so the width of 600 leaves some to spare. A
        // much longer row would need more.
        return row.Hanging(new Vector2(1, 0), new Vector2(600, ButtonSize), new Vector2(-Spacing.Screen, Spacing.S));
    }

    private static SceneObject BuildBack(MapSceneView view)
    {
        var surface = PanelParts.Fill(KitColors.Black.Fade(0.72f), Round.Card);
        var face = PanelParts.Picture("button", ColorProvider.Get(Colors.Default.GreenLight));
        // The button sits on this picture, so the picture has to take the touches for it. It is
        // also the button's contentRoot.
        face.isTouchable = true;
        view.backButton.contentRoot = face.sceneObject;
        view.backButton.hasScale = true;
        face.sceneObject.Add(view.backButton);
        face.sceneObject.children.Add(PanelParts.Sign(Sign.Next, KitColors.Black).sceneObject.Everywhere(14));

        // Each cut below takes its strip off area and leaves the rest in it, so the order of the
        // calls decides the layout.
        var area = new Rect(0, 0, BackWidth, BackHeight).Inset(Spacing.S, Spacing.S);
        view.backRoot.children.Add(surface.sceneObject.Everywhere());
        // Takes 64 for the button and a gap from the right, before the labels share what remains.
        view.backRoot.children.Add(face.sceneObject.At(area.CutRight(64, Spacing.M)));
        area = area.Inset(Spacing.M, 0);
        view.backRoot.children.Add(view.currentLocationLabel.sceneObject.At(area.CutTop(28)));
        // Gets what is left under the heading: the height of 80 less two insets of Spacing.S and
        // the 28 just cut off.
        view.backRoot.children.Add(view.currentLocationValueLabel.sceneObject.At(area));
        return view.backRoot.Hanging(Vector2.Zero, new Vector2(BackWidth, BackHeight), new Vector2(Spacing.Screen, Spacing.S));
    }
}
