using System.Numerics;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>A title that passes by again and again.</summary>
public sealed class RunningTitle : Component
{
    /// <summary>As many as are needed to fill the width at each moment.</summary>
    private const int Titles = 4;

    /// <summary>Units per second.</summary>
    private const float AnimationSpeed = 20;

    private float _x;

    public required TextLabel[] titles { get; init; }
    public required TextLabel slash { get; init; }
    public required StackLayout strip { get; init; }

    public static RunningTitle Build()
    {
        var strip = new StackLayout { isHorizontal = true, spacing = Spacing.L };
        var root = new SceneObject("Strip") { parts = { strip, new SizeFitter { fitsWidth = true } } };
        var (titles, slash) = (new TextLabel[Titles], default(TextLabel));
        for (var i = 0; i < Titles; i++)
        {
            if (i > 0)
                root.children.Add(slash = PanelParts.Text(Ink.Display with { color = KitColors.White.Fade(0.3f) }, text: "/", fit: TextFit.Free));
            root.children.Add(titles[i] = PanelParts.Text(Ink.Display, fit: TextFit.Free));
        }

        var title = new RunningTitle { titles = titles, slash = slash!, strip = strip };
        _ = new SceneObject("Title") { parts = { title, new ClipMask() }, children = { root.Hanging(new Vector2(0, 0.5f), Vector2.Zero) } };
        return title;
    }

    public void Show(string text)
    {
        foreach (var title in titles)
            title.text = text;
    }

    protected override void OnLateUpdate()
    {
        var round = titles[0].sceneObject.rect.size.X + slash.sceneObject.rect.size.X + 2 * strip.spacing;
        _x -= AnimationSpeed * Time.deltaTime;
        if (_x <= 0)
            _x = round - _x;

        // One title always waits outside, so the end of a round looks like its beginning.
        strip.sceneObject.rect.anchoredPosition = new Vector2(_x - round, 0);
    }
}
