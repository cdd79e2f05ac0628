/*
 * Makes the labels, buttons and pictures of the message popups and stacks them into a dialog. A
 * view's Build first creates its parts here, then passes them to Build<T>, which adds the view
 * itself, the panel, the medal, the parts and at last a row of buttons. Show is called later, when
 * the presenter and its sprite are known.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>Builds questions and messages. They are as high as their text.</summary>
internal static class DialogParts
{
    private const float Width = 680;
    /// <summary>
    /// For long texts, such as the terms of use and the patch notes.
    /// </summary>
    private const float WideWidth = 1000;
    public static readonly Vector2 ButtonSize = new(300, 76);

    private const float PictureHeight = 200;

    public static TextLabel Title() => PanelParts.Text(Ink.Title, TextAlign.Center, fit: TextFit.Wrap);

    public static TextLabel Message()
    {
        var message = PanelParts.Paragraph(Ink.Body, TextAlign.Center);
        // Tags let the text carry links, and being touchable lets clicks reach the OpenHyperlink
        // added below. That component looks for the TextLabel on its own object, so both must sit
        // together.
        message.hasTags = message.isTouchable = true;
        message.sceneObject.Add(new OpenHyperlink());
        return message;
    }

    public static TarvexTextButton Button(ButtonKind kind = ButtonKind.First)
    {
        var button = ButtonParts.TextButton(kind);
        button.sceneObject.rect.sizeDelta = ButtonSize;
        return button;
    }

    /// <summary>Hangs in an object of its own, which the dialog arranges.</summary>
    public static Image Picture()
    {
        // Starts with a fixed sprite, because the real one is known only when a view calls Show.
        var picture = PanelParts.Picture(Const.Sprites.UiTasks, KitColors.White);
        // The new object needs no variable: it becomes the parent of the picture, and callers
        // reach it through transform.parent.
        _ = new SceneObject("Picture")
        {
            parts = { new LayoutElement { preferredHeight = PictureHeight } },
            children = { picture.sceneObject.Hanging(new Vector2(0.5f), Vector2.Zero) },
        };
        return picture;
    }

    public static void Show(Image image, string sprite, float scale = 1)
    {
        image.ApplySprite(QzInject.Resolve<TarvexAppView>()!.sprites.Get(sprite), needToNormalizePivot: false);
        // Only the image is scaled. Its frame keeps the height of 200, so the scale does not move
        // the texts around it.
        image.transform.localScale = new Vector3(scale, scale, 1);
    }

    /// <param name="view">What stands at the top of the template.</param>
    /// <param name="parts">From top to bottom: texts and pictures.</param>
    /// <param name="buttons">The safe answer stands left, the one that acts right.</param>
    /// <param name="hasCross">For dialogs that offer only one answer.</param>
    public static SceneObject Build<T>(
        TarvexPopupView<T> view, Sign sign, string medalColor, IReadOnlyList<Component> parts, IReadOnlyList<Component> buttons, bool isWide = false,
        bool hasCross = false) where T : TarvexPopupPresenter
    {
        // The panel and the medal are Unarranged, so they take no place in the stack and add
        // nothing to the height that is fitted to it.
        var dialog = new SceneObject
        {
            parts =
            {
                view, new SizeFitter(),
                new StackLayout
                {
                    stretches = true, spacing = Spacing.M, padding = new Margins(Spacing.Xl, Spacing.Xl, Spacing.Xl, Spacing.Xxl + Spacing.L),
                },
            },
            children = { PanelParts.Panel().Everywhere().Unarranged(), PanelParts.Medal(sign, ColorProvider.Get(medalColor)).Unarranged() },
        };
        foreach (var part in parts)
            dialog.children.Add(part);
        // The button is handed to the view here, after the view was made, and hangs in the corner
        // outside the stack. Without hasCross, this method leaves closeButton as it was.
        if (hasCross)
        {
            view.closeButton = ButtonParts.IconButton(Sign.Close);
            dialog.children.Add(view.closeButton.sceneObject.Hanging(Vector2.One, new Vector2(Spacing.Touch), new Vector2(-Spacing.M)).Unarranged());
        }

        // Without buttons no row is added, as an empty one would still reserve its preferred
        // height.
        if (buttons.Count == 0)
            return Place();

        var row = new SceneObject("Buttons")
        {
            parts =
            {
                new StackLayout { isHorizontal = true, spacing = Spacing.M, align = new Vector2(0.5f, 0) },
                new LayoutElement { preferredHeight = ButtonSize.Y + Spacing.L },
            },
        };
        // Order in the list is order on the screen from left to right, so callers put the
        // cancelling button first.
        foreach (var button in buttons)
            row.children.Add(button);
        dialog.children.Add(row);
        return Place();

        // The width is 680 or 1000. The height is given as 0 because SizeFitter works it out from
        // the content.
        SceneObject Place() => dialog.Hanging(new Vector2(0.5f), new Vector2(isWide ? WideWidth : Width, 0));
    }
}
