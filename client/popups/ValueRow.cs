/*
 * Builds a fixed set of rows once and refills them through Show, which switches off those without
 * a text.
 */
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>A line with a name at the left and its value at the right.</summary>
public sealed class ValueRow : Component
{
    public required TextLabel label { get; init; }
    public required TextLabel value { get; init; }

    /// <summary>
    /// The spread creates the rows at once; a lazy sequence would build new ones at each
    /// enumeration.
    /// </summary>
    public static IReadOnlyList<ValueRow> Build(int count) => [.. Enumerable.Range(0, count).Select(_ => Build())];

    private static ValueRow Build()
    {
        var row = new ValueRow { label = PanelParts.Text(Ink.Body), value = PanelParts.Text(Ink.Strong, fit: TextFit.Free) };
        row.value.hasTags = true;
        // Takes the width left over, which pushes the value to the right.
        row.label.sceneObject.Add(new LayoutElement { growth = 1 });
        _ = new SceneObject("Number") { parts = { row, new StackLayout { isHorizontal = true, spacing = Spacing.M } }, children = { row.label, row.value } };
        return row;
    }
}

public static class ValueRowExtensions
{
    /// <summary>Hides the rows for which there is nothing to say.</summary>
    public static void Show(this IReadOnlyList<ValueRow> rows, IReadOnlyList<(string label, string value)> texts)
    {
        // With 4 rows and 2 texts, rows 0 and 1 are filled and 2 and 3 hidden. Texts beyond the
        // last row do not appear, so build enough rows.
        foreach (var (i, row) in rows.Index())
        {
            row.sceneObject.SetActive(i < texts.Count);
            if (i < texts.Count)
                (row.label.text, row.value.text) = texts[i];
        }
    }
}
