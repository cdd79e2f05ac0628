using Vessel.Maths;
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
        back.isTouchable = true;
        var label = PanelParts.Text(Ink.Body with { color = KitColors.White });
        var room = new SceneObject("Room") { parts = { new ClipMask() }, children = { label.sceneObject.Everywhere() } };
        field.children.Add(back.sceneObject.Everywhere());
        field.children.Add(room);
        room.rect.Fill(Space.M, 0, Space.M);
        return field.Add(new InputField { label = label });
    }
}
