/*
 * Lays out a few objects on the canvas and compares where they end up with rectangles worked out
 * by hand. Draw runs one frame before it reads the quads, so a property changed on a layout, a
 * label or a child shows in the next Draw. Rectangles count right and down from the screen's upper
 * left corner.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Vessel.Tests.Ui;

public sealed class LayoutTests : UiTests
{
    [Test]
    public void StackPlacesItsChildrenOneAfterTheOther()
    {
        // Padding leaves 280 x 380 from (110, 110). The children get 40, 60 (its minimum beats its
        // 40) and, for the one that grows, the rest: 380 - 40 - 60 - 2 * 5 = 270. The ignored
        // child takes neither room nor spacing and stays at the stack's corner.
        var stack = At(100, 100, 300, 400, new StackLayout { padding = new Margins(10), spacing = 5, stretches = true });
        stack.children.Add(At(0, 0, 50, 40, new Image()));
        stack.children.Add(At(0, 0, 50, 40, new Image(), new LayoutElement { isIgnored = true }));
        stack.children.Add(At(0, 0, 50, 40, new Image(), new LayoutElement { minHeight = 60 }));
        stack.children.Add(At(0, 0, 50, 40, new Image(), new LayoutElement { growth = 1, preferredHeight = 20 }));
        canvas.children.Add(stack);
        Assert.That(Draw(), Is.EqualTo(new[]
        {
            new Rect(110, 110, 280, 40), new Rect(100, 100, 50, 40), new Rect(110, 155, 280, 60), new Rect(110, 220, 280, 270),
        }));

        stack.children[0].SetActive(false);
        stack.Get<StackLayout>()!.isHorizontal = true;
        stack.Get<StackLayout>()!.align = new Vector2(1, 1);
        (stack.children[3].Get<LayoutElement>()!.growth, stack.children[3].Get<LayoutElement>()!.preferredWidth) = (0, 50);
        // The inner area ends at 400 - 10 = 390, so a child 50 wide begins at 340.
        Assert.That(Draw()[^1], Is.EqualTo(new Rect(340, 110, 50, 380)), "at the right end");
    }

    [Test]
    public void PanelGrowsWithItsText()
    {
        var label = new TextLabel { text = "Lime", fontSize = 20 };
        var panel = At(0, 0, 200, 10, new Image(), new StackLayout { padding = new Margins(8), stretches = true }, new SizeFitter());
        panel.children.Add(new SceneObject { parts = { label } });
        canvas.children.Add(panel);
        var oneLine = Draw()[0].height;
        Assert.That(oneLine, Is.EqualTo(label.textSize.Y + 16).Within(0.01));

        label.text = "Lime jelly with peas and a long spoon to eat it";
        Assert.That(Draw()[0].height - 16, Is.EqualTo(3 * (oneLine - 16)).Within(0.01), "it takes three lines");

        panel.Get<SizeFitter>()!.fitsWidth = true;
        label.text = "Peas";
        // Lays the panel out without a frame, so its size can be read on the next line.
        LayoutPass.Rebuild(panel.rect);
        Assert.That(panel.rect.size.X, Is.EqualTo(label.textSize.X + 16).Within(1), "at once");
    }

    /// <summary>
    /// With 0 columns the width decides: 3 * 100 + 2 * 10 just fills 320. Five cells then take two
    /// rows, 110 high; in two columns they take three, 170 high.
    /// </summary>
    [TestCase(0, 3)]
    [TestCase(2, 2)]
    public void GridFillsItsRows(int columns, int perRow)
    {
        var grid = At(0, 0, 320, 10, new GridLayout { cellSize = new Vector2(100, 50), spacing = 10, columns = columns }, new SizeFitter());
        for (var i = 0; i < 5; i++)
            grid.children.Add(At(0, 0, 1, 1, new Image()));
        canvas.children.Add(grid);

        var cells = Draw();
        Assert.That(cells[perRow - 1], Is.EqualTo(new Rect((perRow - 1) * 110, 0, 100, 50)));
        Assert.That(cells[perRow], Is.EqualTo(new Rect(0, 60, 100, 50)));
        Assert.That(grid.rect.size.Y, Is.EqualTo((5 + perRow - 1) / perRow * 60 - 10));
    }
}
