using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace TarvexLib.Kit;

/// <summary>There is one first button on a screen. What costs money shows its price instead of a word.</summary>
public enum ButtonKind { First, Second, Buy, Danger }

public static class ButtonParts
{
    public static TarvexTextButton TextButton(ButtonKind kind = ButtonKind.First)
    {
        var back = PanelParts.Fill(Rgba.White, Round.Card);
        back.isTouchable = true;
        var label = PanelParts.Text(Ink.Strong, TextAlign.Center);
        var button = new TarvexTextButton
        {
            back = back, label = label, contentRoot = back.sceneObject, hasScale = true,
            enabledLook = EnabledLook(kind), pressedLook = PressedLook(), disabledLook = DisabledLook(),
        };
        back.sceneObject.children.Add(label.sceneObject.Everywhere());
        label.rect.Fill(Space.M, KitSprites.ButtonEdge, Space.M);
        _ = new SceneObject("Button") { parts = { button }, children = { back.sceneObject.Everywhere() } };
        return button;
    }

    /// <summary>The darker edge below a button: it stands out, and a pressed one does not.</summary>
    public static ButtonLook EnabledLook(ButtonKind kind) => new(UiWorld.FindSprite("button"), ColorProvider.Get(kind switch
    {
        ButtonKind.First => Colors.Default.GreenLight,
        ButtonKind.Buy => Colors.Default.Yellow,
        ButtonKind.Danger => Colors.Default.Red,
        _ => Colors.Default.Ashe,
    }), kind is ButtonKind.First or ButtonKind.Buy ? KitColors.Black : KitColors.White);

    public static ButtonLook PressedLook() => new(UiWorld.FindSprite($"fill{Round.Card}"), ColorProvider.Get(Colors.Default.Pressed), KitColors.Black);

    public static ButtonLook DisabledLook() =>
        new(UiWorld.FindSprite($"fill{Round.Card}"), ColorProvider.Get(Colors.Default.Unselected), ColorProvider.Get(Colors.Default.Grey));
}
