/*
 * Builds two entries of the gallery: a grid with every kind of button in four states, and a
 * scrolling list of 1000 rows. Both put their widgets together in code, open a GalleryScreen on
 * the stage and attach presenters made just for the sample. The button presenters share the queue
 * of that screen, which runs it in its late update.
 */
using System.Numerics;
using TarvexLib.Kit;
using Vessel.Gallery;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib.Gallery;

/// <summary>The widgets that all screens are made of.</summary>
internal static class WidgetSheets
{
    [GalleryEntry("buttons")]
    private static void ShowButtons(GalleryStage stage)
    {
        (string name, Action<TarvexTextButtonPresenter> bring)[] states =
        [
            ("Enabled", static _ => { }),
            ("Pressed", static button => button.OnPointerDown()),
            ("Busy", static button => button.SetBusy(true)),
            ("Disabled", static button => button.SetEnabled(false)),
        ];

        var screen = GalleryScreen.Open(stage);
        // The row is the kind's place in the enum, so a new kind adds a row by itself.
        foreach (var (row, kind) in Enum.GetValues<ButtonKind>().Index())
        {
            foreach (var (column, state) in states.Index())
            {
                var button = ButtonParts.TextButton(kind);
                var presenter = new TarvexTextButtonPresenter(screen.queue);
                presenter.SetText($"{kind}, {state.name}");
                button.Attach(presenter);
                // The state is set after attaching, so the button goes through the same change as
                // on a running screen.
                state.bring(presenter);
                // Columns are 380 apart for a width of 340, which leaves gaps of 40. The last of
                // the four starts at 340 + 3 * 380 = 1480 and ends at 1820.
                screen.sceneObject.children.Add(button.sceneObject.At(new Rect(340 + column * 380, 240 + row * 130, 340, 88)));
            }
        }
    }

    [GalleryEntry("list")]
    private static void ShowList(GalleryStage stage)
    {
        const int count = 1000;

        var template = new Template("Row", BuildRow);
        var list = new SkrolMvpListView<RowPresenter, RowView> { itemTemplate = template.sample, spacing = Spacing.S };
        var content = new SceneObject("Content") { parts = { list } };
        var scroll = new ScrollView { content = content.rect };
        var window = new SceneObject("Window") { parts = { new ClipMask(), new Image { color = default }, scroll }, children = { content } };
        var panel = PanelParts.Panel().At(new Rect(560, 90, 800, 900));
        panel.children.Add(window.Everywhere(Spacing.Xl));
        (content.rect.anchorMin, content.rect.anchorMax) = (new Vector2(0, 1), Vector2.One);
        // Both anchors lie on the top edge, from left to right, so a size of zero means the full
        // width of the window and no height of its own yet.
        content.rect.sizeDelta = Vector2.Zero;

        var screen = GalleryScreen.Open(stage);
        screen.sceneObject.children.Add(panel);
        var view = new SkrolMvpWrapperView<RowPresenter> { skrolMvpView = list };
        panel.Add(view);
        // The rows come last, when the list already hangs in an open screen.
        view.Attach(new([.. Enumerable.Range(1, count).Select(number => new RowPresenter(number))]));
    }

    private static SceneObject BuildRow()
    {
        var row = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Slot).sceneObject;
        var text = PanelParts.Paragraph(Ink.Body);
        row.children.Add(text);
        row.Add(new StackLayout { padding = new Margins(Spacing.M, Spacing.M, Spacing.M, Spacing.M), stretches = true });
        // The view must get the same label that was added to the row, or OnChanged would write
        // into a text that is not shown.
        row.Add(new RowView { text = text });
        return row;
    }

    private sealed class RowPresenter(int number) : TarvexSinglePresenter
    {
        /// <summary>
        /// The remainder repeats the addition 0 to 3 times, so that neighbours differ in length:
        /// row 4 has none, row 7 has three.
        /// </summary>
        public string text { get; } =
            $"Row {number}" + string.Concat(Enumerable.Repeat(", which has more to say than others", number % 4));
    }

    private sealed class RowView : TarvexView<RowPresenter>
    {
        public required TextLabel text { get; init; }

        public override void OnChanged() => text.text = _presenter.text;
    }
}
