using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>Parts that lie on the running game: see-through, at the edges, and without a single button that needs reading.</summary>
internal static class HudParts
{
    private static readonly Rgba Glass = KitColors.Black.Fade(0.72f);

    /// <summary>A calm surface that lets the game shine through.</summary>
    public static SceneObject GlassPanel(int round = Round.Card) => PanelParts.Fill(Glass, round).sceneObject;

    public static SceneObject Circle(Rgba color, float margin = 0) => PanelParts.Picture("circle", color).sceneObject.Everywhere(margin);

    /// <summary>The face of a round button, which grows and shrinks with it.</summary>
    public static SceneObject Face()
    {
        var surface = PanelParts.Picture("circle", ColorProvider.Get(Colors.Default.GreyDark).Fade(0.85f));
        surface.isTouchable = true;
        return new SceneObject("Face")
        {
            children = { Circle(ColorProvider.Get(Colors.Default.GreyLight).Fade(0.55f)), surface.sceneObject.Everywhere(4) },
        }.Everywhere();
    }

    /// <summary>A round button that everybody knows by its sign.</summary>
    public static TarvexButton RoundButton(Sign sign)
    {
        var face = Face();
        var icon = PanelParts.Sign(sign, KitColors.White).sceneObject;
        face.children.Add(icon);
        (icon.rect.anchorMin, icon.rect.anchorMax, icon.rect.sizeDelta) = (new Vector2(0.25f), new Vector2(0.75f), Vector2.Zero);
        var button = new TarvexButton { contentRoot = face, hasScale = true };
        _ = new SceneObject(sign.ToString()) { parts = { button }, children = { face } };
        return button;
    }

    /// <summary>Dims what the button shows while it cannot be used.</summary>
    public static TarvexAlphaDamper Damper() => new() { canvasGroup = new CanvasGroup() };

    /// <summary>A bar that shows how much there is of something.</summary>
    public static SceneObject Bar(Rgba color, out Image full)
    {
        full = PanelParts.Fill(color, Round.Small);
        full.fill = ImageFill.Right;
        return new SceneObject("Bar")
        {
            children = { PanelParts.Fill(KitColors.Black.Fade(0.9f), Round.Small).sceneObject.Everywhere(), full.sceneObject.Everywhere(3) },
        };
    }

    public static Image Ring(Rgba color)
    {
        var ring = PanelParts.Picture($"ring{KitSprites.RingSteps}", color);
        ring.fill = ImageFill.Clockwise;
        ring.sceneObject.Everywhere();
        return ring;
    }

    /// <summary>Covers a button while its time runs.</summary>
    public static Countdown Countdown()
    {
        var countdown = new Countdown
        {
            ring = Ring(ColorProvider.Get(Colors.Default.GreenLight)), label = PanelParts.Text(Ink.Heading.onPicture, TextAlign.Center),
        };
        var root = new SceneObject("Countdown")
        {
            parts = { countdown },
            children = { Circle(KitColors.Black.Fade(0.6f), 4), countdown.ring, countdown.label.sceneObject.Everywhere() },
        };
        root.Everywhere().SetActive(false);
        return countdown;
    }

    /// <summary>A round mark of something that helps or hinders.</summary>
    public static SceneObject Buff(Image icon)
    {
        var buff = new SceneObject("Buff") { children = { Circle(Glass), icon.sceneObject.Hanging(new Vector2(0.5f), new Vector2(34)) } };
        buff.rect.sizeDelta = new Vector2(56);
        return buff;
    }

    /// <summary>Places something by its middle, counted from a corner or edge of the screen.</summary>
    public static SceneObject Around(this SceneObject thing, Vector2 anchor, Vector2 middle, Vector2 size)
    {
        thing.Hanging(anchor, size);
        thing.rect.pivot = new Vector2(0.5f);
        thing.rect.anchoredPosition = middle;
        return thing;
    }
}
