/*
 * Builds the builder's screen in code: the title and style points, the card panel with its tabs,
 * the room limit panel, and two rows of buttons that share one place. Build creates the parts,
 * puts them into the view's required properties, then hangs them on the canvas with the help of
 * BuildPanel and BuildRow. The grid and the cell frame are objects of the world and are not hung
 * on the canvas. BuildGrid makes the grid's mesh later, when the view is attached and the size of
 * the place is known.
 */
using System.Numerics;
using Game.Art.Effects;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed partial class BuildingBuilderView
{
    private const float TabsWidth = 240;
    private const float ButtonSize = 96;

    // Above floors and rugs.
    private const float GridHeight = 0.08f;

    /// <param name="screenInput">All of the screen behind the panels.</param>
    public static BuildingBuilderView Build(Canvas canvas, TouchController screenInput)
    {
        var tabs = new SceneObject("Tabs") { parts = { new StackLayout { stretches = true, spacing = Spacing.S } } };
        var cards = new SceneObject("Cards")
        {
            parts =
            {
                new StackLayout { isHorizontal = true, spacing = Spacing.M, align = new Vector2(0, 0.5f) },
                new SizeFitter { fitsWidth = true, fitsHeight = false },
            },
        };
        // The sprite stands upright by default, so it is turned by 90 degrees about X to lie flat
        // on the ground. The parent object is the one that moves from cell to cell, which leaves
        // this turn alone.
        var frame = new SceneObject("Frame")
        {
            parts =
            {
                new SpriteRenderer { sprite = Marks.Frame, size = new Vector2(HomeGridHelper.CellSize), color = ColorProvider.Get(Colors.Default.GreenLight) },
            },
            transform = { localEuler = new Vector3(90, 0, 0) },
        };
        var view = new BuildingBuilderView
        {
            canvas = canvas, screenInput = screenInput,
            grid = new SceneObject("Grid")
            {
                layer = RaycastExtension.GetLayer(Const.Layers.Ground), parts = { new MeshRenderer { parts = DrawParts.Surface } },
            },
            selectedCell = new SceneObject("Chosen cell") { children = { frame } },
            closeBtn = ButtonParts.IconButton(Sign.Close), titleLabel = PanelParts.Text(Ink.Title.onPicture),
            stylePtsValLabel = PanelParts.Text(Ink.Strong.onPicture), chooseBuildingPanel = HudParts.GlassPanel(),
            tabs = new ListViewPool<BaseIconTabButtonView> { template = BaseIconTabButtonView.template, parent = tabs.transform },
            buildingCardViews = new ListViewPool<BuildingCardView> { template = BuildingCardView.template, parent = cards.transform },
            limitPanel = HudParts.GlassPanel(), roomNameLabel = PanelParts.Text(Ink.Strong),
            roomLimitLabel = PanelParts.Text(Ink.Strong, TextAlign.Right), buttonsPanelRoot = new SceneObject("Buttons"),
            placeButtonsPanelRoot = new SceneObject("Place"), placeCancelButton = ButtonParts.IconButton(Sign.Close),
            placeRotateButton = ButtonParts.IconButton(Sign.Recycle), placeConfirmButton = ButtonParts.IconButton(Sign.Check, ButtonKind.First),
            selectedButtonsPanelRoot = new SceneObject("Chosen"), removeSelectedButton = ButtonParts.IconButton(Sign.Bin, ButtonKind.Danger),
            rotateSelectedButton = ButtonParts.IconButton(Sign.Recycle), moveSelectedButton = ButtonParts.IconButton(Sign.Hand),
        };
        // The presenter colours the count with tags, which would otherwise show up as text.
        view.roomLimitLabel.hasTags = true;
        view.closeBtn.OfferToTutor(TutorElementName.BuilderCloseButton);
        view.placeConfirmButton.OfferToTutor(TutorElementName.BuildingConfirmButton);

        var root = canvas.sceneObject.children;
        var star = PanelParts.Sign(Sign.Star, ColorProvider.Get(Colors.Default.Orange));
        // Hung from the top left corner, so a positive x leads inwards and a negative y leads
        // down. The other pieces along the top edge follow the same rule from their own anchors.
        root.Add(view.titleLabel.sceneObject.Hanging(new Vector2(0, 1), new Vector2(500, 52), new Vector2(Spacing.Screen, -Spacing.Screen)));
        root.Add(star.sceneObject.Hanging(new Vector2(0, 1), new Vector2(32), new Vector2(Spacing.Screen, -Spacing.Screen - 60)));
        root.Add(view.stylePtsValLabel.sceneObject.Hanging(
            new Vector2(0, 1), new Vector2(300, 32), new Vector2(Spacing.Screen + 40, -Spacing.Screen - 60)));
        root.Add(view.closeBtn.sceneObject.Hanging(Vector2.One, new Vector2(80), new Vector2(-Spacing.Screen)));
        root.Add(view.limitPanel.Hanging(new Vector2(0.5f, 1), new Vector2(420, 72), new Vector2(0, -Spacing.Screen)));
        // Both labels fill the same box. The name keeps to the left and the count to the right, so
        // they share one line.
        view.limitPanel.children.Add(view.roomNameLabel.sceneObject.Everywhere(Spacing.M));
        view.limitPanel.children.Add(view.roomLimitLabel.sceneObject.Everywhere(Spacing.M));

        BuildPanel(view, tabs, cards);
        root.Add(view.chooseBuildingPanel);
        // Has no size of its own. It is a point that OnLateUpdate moves to the planned building,
        // with both rows centred on it.
        view.buttonsPanelRoot.Hanging(new Vector2(0.5f), Vector2.Zero);
        BuildRow(
            view, view.placeButtonsPanelRoot, (view.placeCancelButton, Terms.UiCancelButton), (view.placeRotateButton, Terms.UiBuilderRotate),
            (view.placeConfirmButton, Terms.UiAcceptButton));
        // Lies in the same spot as the row for placing. The state decides which of the two is
        // shown, never both.
        BuildRow(
            view, view.selectedButtonsPanelRoot, (view.removeSelectedButton, Terms.UiBuilderRemove), (view.rotateSelectedButton, Terms.UiBuilderRotate),
            (view.moveSelectedButton, Terms.UiBuilderMove));
        view.buttonsPanelRoot.children.Add(view.placeButtonsPanelRoot);
        view.buttonsPanelRoot.children.Add(view.selectedButtonsPanelRoot);
        root.Add(view.buttonsPanelRoot);
        // The view sits on an object of its own beside the canvas, so it is not switched off along
        // with the canvas when the builder closes. It comes last because OnCreated uses the
        // canvas, the grid and the frame.
        _ = new SceneObject("Building builder view") { parts = { view } };
        return view;
    }

    /// <summary>Lines between the cells.</summary>
    private static MeshData BuildGrid(Vector2 size)
    {
        var mesh = new MeshBuilder();
        mesh.Paint(0xE8E4F0, brightness: 1, glow: 0.4f);
        // The end is included so that the far edge gets a line too: a size of 12 with cells of 3
        // would give five lines, at 0, 3, 6, 9 and 12. Each box is placed by its centre, hence the
        // half of the other side.
        for (var x = 0f; x <= size.X; x += HomeGridHelper.CellSize)
            mesh.Box(new Vector3(x, GridHeight, size.Y / 2), new Vector3(0.05f, 0.02f, size.Y));
        for (var y = 0f; y <= size.Y; y += HomeGridHelper.CellSize)
            mesh.Box(new Vector3(size.X / 2, GridHeight, y), new Vector3(size.X, 0.02f, 0.05f));
        return mesh.Build();
    }

    private static void BuildPanel(BuildingBuilderView view, SceneObject tabs, SceneObject cards)
    {
        (cards.rect.anchorMin, cards.rect.anchorMax, cards.rect.pivot) = (Vector2.Zero, new Vector2(0, 1), new Vector2(0, 0.5f));
        // The anchors stretch the cards over the full height at the left edge, so no extra height
        // is needed. The width comes from the SizeFitter and grows with the visible cards, which
        // gives the scroll view its length.
        cards.rect.sizeDelta = Vector2.Zero;
        var scroll = new ScrollView { content = cards.rect, isHorizontal = true, isVertical = false };
        var list = new SceneObject("List")
        {
            parts = { new ClipMask(), new Image { color = default }, scroll, new ScrollStateApplier { scroll = scroll } }, children = { cards },
        };
        // The left margin leaves room for the tabs: their 240 plus the gaps around them.
        list.rect.Fill(TabsWidth + Spacing.L + Spacing.M, Spacing.M, Spacing.M, Spacing.M);

        var panel = view.chooseBuildingPanel;
        (panel.rect.anchorMin, panel.rect.anchorMax, panel.rect.pivot) = (Vector2.Zero, new Vector2(1, 0), new Vector2(0.5f, 0));
        // The panel is anchored to both sides, so a negative width means a margin of
        // Spacing.Screen left and right. The height is one card plus a gap above and below, and
        // follows BuildingCardView.Size.
        panel.rect.sizeDelta = new Vector2(-2 * Spacing.Screen, BuildingCardView.Size.Y + 2 * Spacing.M);
        panel.rect.anchoredPosition = new Vector2(0, Spacing.Screen);
        panel.children.Add(tabs.At(new Rect(Spacing.M, Spacing.M, TabsWidth, BuildingCardView.Size.Y)));
        panel.children.Add(list);
    }

    private static void BuildRow(BuildingBuilderView view, SceneObject row, params ReadOnlySpan<(TarvexButton button, string term)> buttons)
    {
        // Wide enough for each button with its gap: three buttons take 3 * (96 + Spacing.M). The
        // labels below have the same width per button, so neighbours do not overlap.
        row.Hanging(new Vector2(0.5f), new Vector2(buttons.Length * (ButtonSize + Spacing.M), ButtonSize));
        row.Add(new StackLayout { isHorizontal = true, spacing = Spacing.M, align = new Vector2(0.5f) });
        foreach (var (button, term) in buttons)
        {
            button.sceneObject.rect.sizeDelta = new Vector2(ButtonSize);
            var label = PanelParts.Text(Ink.SmallStrong.onPicture, TextAlign.Center);
            button.sceneObject.children.Add(label.sceneObject.Hanging(new Vector2(0.5f, 0), new Vector2(ButtonSize + Spacing.M, 32), new Vector2(0, -36)));
            // The label has no text yet. OnChanged translates the stored term on each pass, and so
            // a change of language reaches it.
            view.buttonLabels.Add((label, term));
            row.children.Add(button);
        }
    }
}
