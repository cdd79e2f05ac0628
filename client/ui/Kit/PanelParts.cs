using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace TarvexLib.Kit;

/// <summary>Texts, pictures and the surfaces under them. Each function makes an object that a template places.</summary>
public static class PanelParts
{
    private const float MedalSize = 116;
    private const float BadgeHeight = 36;

    public static TextLabel Text(Ink ink, TextAlign align = TextAlign.Left, string text = "", TextFit fit = TextFit.OneLine)
    {
        var label = new TextLabel
        {
            text = text, fontSize = ink.size, color = ink.color, isBold = ink.isBold, hasShadow = ink.hasShadow, align = align, fit = fit,
        };
        _ = new SceneObject("Text") { parts = { label } };
        return label;
    }

    /// <summary>A longer text that is broken into lines, from the top.</summary>
    public static TextLabel Paragraph(Ink ink, TextAlign align = TextAlign.Left, string text = "")
    {
        var label = Text(ink, align, text, TextFit.Wrap);
        label.verticalAlign = 0;
        return label;
    }

    /// <summary>An area of one colour.</summary>
    /// <param name="round">One of <see cref="Round"/>; 0 for sharp corners.</param>
    public static Image Fill(Rgba color, int round = 0)
    {
        if (round > 0)
            return Picture($"fill{round}", color);

        var area = new Image { color = color, isTouchable = false };
        _ = new SceneObject("Area") { parts = { area } };
        return area;
    }

    public static Image Outline(Rgba color, int round) => Picture($"line{round}", color);

    public static Image Picture(string sprite, Rgba color)
    {
        var image = new Image { sprite = UiWorld.FindSprite(sprite), color = color, isTouchable = false };
        _ = new SceneObject(sprite) { parts = { image } };
        return image;
    }

    public static Image Sign(Sign sign, Rgba color) => Picture(sign.ToString(), color);

    public static Seam Seam()
    {
        var seam = new Seam { color = ColorProvider.Get(Colors.Default.Ashe) };
        _ = new SceneObject("Seam") { parts = { seam } };
        return seam;
    }

    /// <summary>A cloth label. It is as wide as what lies on it.</summary>
    public static SceneObject Badge(Rgba color, params ReadOnlySpan<Component> parts)
    {
        var badge = new SceneObject("Badge")
        {
            parts =
            {
                new StackLayout { isHorizontal = true, spacing = Spacing.S, align = new Vector2(0.5f), padding = new Margins(12, 0, 12, 0) },
                new SizeFitter { fitsWidth = true, fitsHeight = false }, new LayoutElement { preferredHeight = BadgeHeight },
            },
            children = { Fill(color, Round.Small).sceneObject.Everywhere().Unarranged() },
        };
        foreach (var part in parts)
            badge.children.Add(part);
        badge.rect.sizeDelta = new Vector2(0, BadgeHeight);
        return badge;
    }

    /// <summary>A badge with a sign before its text.</summary>
    public static (SceneObject badge, TextLabel text) SignBadge(Sign sign)
    {
        const float size = 24;

        var (picture, text) = (Sign(sign, KitColors.Black), Text(Ink.SmallStrong with { color = KitColors.Black }, fit: TextFit.Free));
        picture.rect.sizeDelta = new Vector2(size);
        return (Badge(ColorProvider.Get(Colors.Default.Orange), picture, text), text);
    }

    /// <summary>What a popup lies on. It stops touches.</summary>
    public static SceneObject Panel()
    {
        var body = Fill(ColorProvider.Get(Colors.Default.GreyDark), Round.Panel);
        body.isTouchable = true;
        return new SceneObject("Panel")
        {
            children =
            {
                Picture("shadow", KitColors.Black.Fade(0.5f)).sceneObject.Everywhere(-KitSprites.ShadowReach),
                body.sceneObject.Everywhere(),
                Outline(ColorProvider.Get(Colors.Default.Ashe).Fade(0.6f), Round.Panel).sceneObject.Everywhere(),
            },
        };
    }

    /// <summary>Sits on the upper edge of a panel that comes unasked, and says at a glance what it is about.</summary>
    public static SceneObject Medal(Sign sign, Rgba color)
    {
        var top = new Vector2(0.5f, 1);
        var middle = new Vector2(0.5f);
        var medal = new SceneObject("Medal")
        {
            children =
            {
                Picture("circle", ColorProvider.Get(Colors.Default.GreyDark)).sceneObject.Everywhere(),
                Picture("circle", color).sceneObject.Everywhere(10),
                Sign(sign, KitColors.Black).sceneObject.Hanging(middle, new Vector2(56)),
            },
        }.Hanging(top, new Vector2(MedalSize));
        medal.rect.pivot = middle;
        return medal;
    }
}
