/*
 * Builds the buttons of the kit in code. Each factory makes a back, puts its label or icon on it,
 * hands these to a button component and wraps everything in a new scene object that carries the
 * component. The back takes the touches and is the contentRoot, while callers place the outer
 * object through the returned component. Only the enabled look depends on the kind; pressed and
 * disabled buttons look alike for all kinds.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace TarvexLib.Kit;

/// <summary>There is one first button on a screen. What costs money shows its price instead of a word.</summary>
public enum ButtonKind { First, Second, Buy, Danger }

public static class ButtonParts
{
    /// <summary>
    /// The label is still empty: the text comes from a presenter, which the caller attaches.
    /// </summary>
    public static TarvexTextButton TextButton(ButtonKind kind = ButtonKind.First)
    {
        // White is only what the back is made with; the colours come from the three looks given to
        // the button.
        var back = PanelParts.Fill(Rgba.White, Round.Card);
        back.isTouchable = true;
        var label = PanelParts.Text(Ink.Strong, TextAlign.Center);
        var button = new TarvexTextButton
        {
            back = back, label = label, contentRoot = back.sceneObject, hasScale = true,
            enabledLook = EnabledLook(kind), pressedLook = PressedLook(), disabledLook = DisabledLook(),
        };
        back.sceneObject.children.Add(label.sceneObject.Everywhere());
        // Set after Everywhere, so that these margins are the ones that stay. ButtonEdge keeps the
        // text off the darker edge.
        label.rect.Fill(Spacing.M, KitSprites.ButtonEdge, Spacing.M);
        // The new object needs no variable: being one of its parts, the button leads to it through
        // its sceneObject.
        _ = new SceneObject("Button") { parts = { button }, children = { back.sceneObject.Everywhere() } };
        return button;
    }

    /// <summary>Shows a sign beside its text.</summary>
    public static TarvexIconAndTextButton IconAndTextButton(Sign sign, ButtonKind kind = ButtonKind.First)
    {
        var back = PanelParts.Fill(Rgba.White, Round.Card);
        back.isTouchable = true;
        var icon = PanelParts.Sign(sign, KitColors.White);
        icon.rect.sizeDelta = new Vector2(34);
        // Unlike in TextButton, the label fits freely, because the stack below places it beside
        // the icon instead of spreading it over the back.
        var button = new TarvexIconAndTextButton
        {
            back = back, label = PanelParts.Text(Ink.Strong, fit: TextFit.Free), icon = icon, contentRoot = back.sceneObject,
            hasScale = true,
            enabledLook = EnabledLook(kind), pressedLook = PressedLook(), disabledLook = DisabledLook(),
        };
        // Centres icon and label as one group, and its padding leaves out the darker edge so that
        // they sit in the middle of the face.
        back.sceneObject.Add(new StackLayout
        {
            isHorizontal = true, spacing = Spacing.M, align = new Vector2(0.5f), padding = new Margins(0, KitSprites.ButtonEdge, 0, 0),
        });
        // Children stand in the order in which they are added: first the sign, then the text.
        back.sceneObject.children.Add(icon);
        back.sceneObject.children.Add(button.label);
        _ = new SceneObject("Button") { parts = { button }, children = { back.sceneObject.Everywhere() } };
        return button;
    }

    /// <summary>For what everybody knows by its sign: close, back, settings. It needs no presenter.</summary>
    public static TarvexButton IconButton(Sign sign, ButtonKind kind = ButtonKind.Second)
    {
        var (enabled, pressed, disabled) = (EnabledLook(kind), PressedLook(), DisabledLook());
        // Takes only the colours from the looks. The back keeps the sprite "button" in every
        // state, whereas the looks of the other buttons bring a sprite of their own.
        var (back, icon) = (PanelParts.Picture("button", enabled.back), PanelParts.Sign(sign, enabled.body));
        back.isTouchable = true;
        // Half the edge upwards puts the sign in the middle of the face rather than of the whole
        // picture.
        back.sceneObject.children.Add(
            icon.sceneObject.Hanging(new Vector2(0.5f), new Vector2(34), new Vector2(0, KitSprites.ButtonEdge / 2)));
        // Each element takes its colours as enabled, disabled, pressed, which is not the order of
        // the looks above. They are all of one type, so a mix-up would still compile.
        var button = new PaintableButton
        {
            contentRoot = back.sceneObject, hasScale = true,
            paintableElements =
            {
                new([back], enabled.back, disabled.back, pressed.back), new([icon], enabled.body, disabled.body, pressed.body),
            },
        };
        _ = new SceneObject("Button") { parts = { button }, children = { back.sceneObject.Everywhere() } };
        return button;
    }

    /// <summary>Shows a price, and a word if the picture beside it does not tell.</summary>
    public static TarvexPriceButton PriceButton()
    {
        var back = PanelParts.Fill(Rgba.White, Round.Card);
        back.isTouchable = true;
        // The bollar is the picture it starts with, and priceIcon lets the button reach it later.
        var icon = PanelParts.Picture(Const.Sprites.UiBollars, KitColors.White);
        icon.sceneObject.rect.sizeDelta = new Vector2(40);
        var button = new TarvexPriceButton
        {
            back = back, priceLabel = PanelParts.Text(Ink.Strong, fit: TextFit.Free),
            valueLabel = PanelParts.Text(Ink.Strong, fit: TextFit.Free),
            priceIcon = icon, contentRoot = back.sceneObject, hasScale = true,
            enabledLook = EnabledLook(ButtonKind.Buy), pressedLook = PressedLook(), disabledLook = DisabledLook(),
        };
        back.sceneObject.Add(new StackLayout
        {
            isHorizontal = true, spacing = Spacing.S, align = new Vector2(0.5f), padding = new Margins(0, KitSprites.ButtonEdge, 0, 0),
        });
        // This order is what the player reads: the price, its coin, then the word.
        foreach (var part in (ReadOnlySpan<Component>)[button.priceLabel, icon, button.valueLabel])
            back.sceneObject.children.Add(part);
        _ = new SceneObject("Buy") { parts = { button }, children = { back.sceneObject.Everywhere() } };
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

    /// <summary>
    /// The sprite is found by a name built from Round.Card, so it has to match the plain fill with
    /// the corners of a card.
    /// </summary>
    public static ButtonLook PressedLook() =>
        new(UiWorld.FindSprite($"fill{Round.Card}"), ColorProvider.Get(Colors.Default.Pressed), KitColors.Black);

    /// <summary>
    /// Shares its sprite with the pressed look, so the colours alone tell the two apart.
    /// </summary>
    public static ButtonLook DisabledLook() =>
        new(UiWorld.FindSprite($"fill{Round.Card}"), ColorProvider.Get(Colors.Default.Unselected), ColorProvider.Get(Colors.Default.Grey));
}
