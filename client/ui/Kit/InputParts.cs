/*
 * Builds typing fields in two ways. One Input turns a given object into a whole field; the other
 * makes only the component with its limit and filter, and Field then sets that into a black
 * rounded frame with a placeholder. Either way the label lies in an inset room with a ClipMask, so
 * a text longer than the field stays within it.
 */
using Tarvex.Core;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib.Kit;

/// <summary>What the player types into.</summary>
public static class InputParts
{
    /// <summary>Makes a field of an object. A frame is left to the screen, which may colour it.</summary>
    public static InputField Input(SceneObject field)
    {
        var back = PanelParts.Fill(KitColors.Black, Round.Slot);
        // Fill makes images that ignore touches, so the surface has to be switched on to be hit.
        back.isTouchable = true;
        var label = PanelParts.Text(Ink.Body with { color = KitColors.White });
        var room = new SceneObject("Room") { parts = { new ClipMask() }, children = { label.sceneObject.Everywhere() } };
        // The back goes in before the room, so that the text lies over it.
        field.children.Add(back.sceneObject.Everywhere());
        field.children.Add(room);
        room.rect.Fill(Spacing.M, 0, Spacing.M);
        return field.Add(new InputField { label = label });
    }

    /// <summary>Takes only what players may write there. <see cref="Field"/> gives it its place.</summary>
    public static InputField Input(TextValidation validation) => new()
    {
        limit = (int)validation.charLimit, filter = letter => validation.IsCharAllowed(letter) ? letter : '\0',
        label = PanelParts.Text(Ink.Body with { color = KitColors.White }),
    };

    public static TextLabel Placeholder() => PanelParts.Text(Ink.Body with { color = ColorProvider.Get(Colors.Default.Grey) });

    /// <summary>
    /// Expects an input whose label has no parent yet, as the validation overload makes it, because
    /// the label is put into the room here. Placeholder and label fill the same room, so both texts
    /// begin at the same spot.
    /// </summary>
    public static SceneObject Field(InputField input, TextLabel placeholder)
    {
        var field = PanelParts.Fill(KitColors.Black, Round.Slot);
        field.isTouchable = true;
        field.sceneObject.Add(input);
        input.placeholder = placeholder.sceneObject;
        var room = new SceneObject("Room")
        {
            parts = { new ClipMask() }, children = { placeholder.sceneObject.Everywhere(), input.label.sceneObject.Everywhere() },
        };
        field.sceneObject.children.Add(PanelParts.Outline(ColorProvider.Get(Colors.Default.Ashe), Round.Slot).sceneObject.Everywhere());
        field.sceneObject.children.Add(room);
        room.rect.Fill(Spacing.M, 0, Spacing.M);
        return field.sceneObject;
    }
}
