using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>Builds questions and messages. They are as high as their text.</summary>
internal static class DialogParts
{
    private const float Width = 680;
    private const float WideWidth = 1000;
    private static readonly Vector2 ButtonSize = new(300, 76);

    public static TextLabel Title() => PanelParts.Text(Ink.Title, TextAlign.Center, fit: TextFit.Wrap);

    public static TextLabel Message()
    {
        var message = PanelParts.Paragraph(Ink.Body, TextAlign.Center);
        message.hasTags = true;
        return message;
    }

    public static TarvexTextButton Button(ButtonKind kind = ButtonKind.First)
    {
        var button = ButtonParts.TextButton(kind);
        button.sceneObject.rect.sizeDelta = ButtonSize;
        return button;
    }

    /// <param name="view">What stands at the top of the template.</param>
    /// <param name="parts">From top to bottom: texts and pictures.</param>
    /// <param name="buttons">The safe answer stands left, the one that acts right.</param>
    public static SceneObject Build(
        Component view, Sign sign, string medalColor, IReadOnlyList<Component> parts, IReadOnlyList<Component> buttons, bool isWide = false)
    {
        var dialog = new SceneObject
        {
            parts =
            {
                view, new SizeFitter(),
                new StackLayout { stretches = true, spacing = Space.M, padding = new Margins(Space.Xl, Space.Xl, Space.Xl, Space.Xxl + Space.L) },
            },
            children = { Unarranged(PanelParts.Panel().Everywhere()), Unarranged(PanelParts.Medal(sign, ColorProvider.Get(medalColor))) },
        };
        foreach (var part in parts)
            dialog.children.Add(part);

        var row = new SceneObject("Buttons")
        {
            parts =
            {
                new StackLayout { isHorizontal = true, spacing = Space.M, align = new Vector2(0.5f, 0) },
                new LayoutElement { preferredHeight = ButtonSize.Y + Space.L },
            },
        };
        foreach (var button in buttons)
            row.children.Add(button);
        dialog.children.Add(row);
        return dialog.Hanging(new Vector2(0.5f), new Vector2(isWide ? WideWidth : Width, 0));
    }

    private static SceneObject Unarranged(SceneObject thing)
    {
        thing.Add(new LayoutElement { isIgnored = true });
        return thing;
    }
}
