/*
 * Builds the tooltip panel once, then refills and places it on each change. Build creates a fixed
 * set of labels and rows; OnChanged reads the presenter, fills or hides each of them, rebuilds the
 * layout and calls Place last. That order matters, because Place reads the height that the layout
 * has just produced. While the presenter is not visible, OnChanged only switches the panel off and
 * leaves the old content in it.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>As high as what it says.</summary>
public sealed class TooltipView : TarvexView<TooltipPresenter>
{
    private const float Width = 440;
    private const float RowHeight = 36;
    private const float Margin = 17;
    /// <summary>
    /// Rows are built once and never added later, so stats beyond this count are not shown.
    /// </summary>
    private const int MostStats = 8;
    /// <summary>
    /// Enough for ExplainBuffs, which adds at most four: food, resurrection, charm and monolith.
    /// </summary>
    private const int MostBuffs = 4;

    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required Image frame { get; init; }
    public required TextLabel headerLabel { get; init; }
    public required TextLabel categoryLabel { get; init; }
    public required TextLabel tierLabel { get; init; }
    public required TextLabel bonusLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required (SceneObject root, TextLabel name, TextLabel value)[] stats { get; init; }
    public required (SceneObject root, Image icon, TextLabel text)[] buffs { get; init; }

    public static TooltipView Build()
    {
        var back = PanelParts.Fill(KitColors.Black, Round.Card);
        var view = new TooltipView
        {
            frame = PanelParts.Outline(KitColors.White, Round.Card), headerLabel = PanelParts.Text(Ink.Heading, fit: TextFit.Wrap),
            categoryLabel = PanelParts.Text(Ink.Small, fit: TextFit.Wrap), tierLabel = PanelParts.Text(Ink.Small, fit: TextFit.Wrap),
            bonusLabel = PanelParts.Paragraph(Ink.Small), descLabel = PanelParts.Paragraph(Ink.Small),
            stats = [.. Enumerable.Range(0, MostStats).Select(_ => BuildStat())], buffs = [.. Enumerable.Range(0, MostBuffs).Select(_ => BuildBuff())],
        };
        // These two texts can carry markup, such as the bold tier number. Without this the tags
        // would not be read as such.
        view.tierLabel.hasTags = view.bonusLabel.hasTags = true;
        var tooltip = new SceneObject("Tooltip")
        {
            parts =
            {
                view, new SizeFitter { fitsWidth = false },
                new StackLayout { stretches = true, spacing = Spacing.Xs, padding = new Margins(Spacing.L, Spacing.M, Spacing.L, Spacing.M) },
            },
            children =
            {
                PanelParts.Picture("shadow", KitColors.Black.Fade(0.5f)).sceneObject.Everywhere(-KitSprites.ShadowReach).Unarranged(),
                back.sceneObject.Everywhere().Unarranged(), view.frame.sceneObject.Everywhere().Unarranged(),
                view.headerLabel, view.categoryLabel, view.tierLabel,
            },
        }.Hanging(new Vector2(0.5f), new Vector2(Width, 0));
        // The stack follows the order of the children, so the rows must be added after the tier
        // and before the bonus and the description.
        foreach (var row in view.stats.Select(row => row.root).Concat(view.buffs.Select(row => row.root)))
            tooltip.children.Add(row);
        tooltip.children.Add(view.bonusLabel);
        tooltip.children.Add(view.descLabel);
        // The pivot is the middle of the lower edge, so the panel grows upwards, and Place works
        // out that point.
        tooltip.rect.pivot = new Vector2(0.5f, 0);
        tooltip.SetActive(false);
        return view;
    }

    public override void OnChanged()
    {
        sceneObject.SetActive(_presenter.isVisible);
        if (!_presenter.isVisible)
            return;

        var data = _presenter.data;
        // Buffs have no rarity, so a tooltip that lists some gets a green frame instead of a
        // rarity colour.
        frame.color = ColorProvider.Get(data.buffs.Count > 0 ? Colors.Default.GreenLight : Const.GetRareColorIdx(data.rarity));
        headerLabel.color = bonusLabel.color = frame.color;
        foreach (var (label, text) in (ReadOnlySpan<(TextLabel, string)>)
            [(headerLabel, data.title), (categoryLabel, data.category), (tierLabel, data.rarityAndTier), (bonusLabel, data.bonus), (descLabel, data.desc)])
        {
            label.text = text;
            // An empty label is switched off, not just blank, so that it takes no room in the
            // stack.
            label.sceneObject.SetActive(text != "");
        }

        foreach (var (i, row) in stats.Index())
        {
            row.root.SetActive(i < data.stats.Count);
            (row.name.text, row.value.text) = i < data.stats.Count ? (data.stats[i].nameLabel, data.stats[i].valueLabel) : ("", "");
        }

        // All rows go off first, because Zip stops at the shorter side and would leave rows of an
        // earlier, longer list showing.
        foreach (var row in buffs)
            row.root.SetActive(false);
        foreach (var (row, buff) in buffs.Zip(_presenter.buffs))
        {
            row.root.SetActive(true);
            // The app view must exist by the time a buff is shown; its sprites supply the icon.
            row.icon.sprite = _lazyView.instance!.sprites.Get(buff.icon);
            row.text.text = buff.text;
        }

        // Its place depends on its height.
        LayoutPass.Rebuild(sceneObject.rect);
        Place(_presenter.position, _presenter.offsetDist);
    }

    private static (SceneObject, TextLabel, TextLabel) BuildStat()
    {
        var (name, value) = (PanelParts.Text(Ink.Small), PanelParts.Text(Ink.SmallStrong, TextAlign.Right));
        var row = new SceneObject("Stat")
        {
            parts = { new LayoutElement { preferredHeight = RowHeight } }, children = { name.sceneObject.Everywhere(), value.sceneObject.Everywhere() },
        };
        // Keeps the name clear of the right 110 units, where the right-aligned value stands.
        name.rect.Fill(right: 110);
        return (row, name, value);
    }

    private static (SceneObject, Image, TextLabel) BuildBuff()
    {
        var (icon, text) = (PanelParts.Picture(Const.Sprites.UiTasks, KitColors.White), PanelParts.Text(Ink.Small, fit: TextFit.Wrap));
        text.hasTags = true;
        var row = new SceneObject("Buff")
        {
            parts = { new LayoutElement { preferredHeight = 2 * RowHeight } },
            children = { icon.sceneObject.Hanging(new Vector2(0, 0.5f), new Vector2(44)), text.sceneObject.Everywhere() },
        };
        text.rect.Fill(left: 60);
        return (row, icon, text);
    }

    /// <summary>Above what it explains, or beside it where there is no room, and always on the screen.</summary>
    private void Place(Vector3 anchor, float offset)
    {
        // The origin is the middle of the screen, so corner is both the largest X and Y and,
        // negated, the smallest.
        var (size, corner) = (rectSize, Screen.uiSize / 2);
        var (half, height) = (size.X / 2 + Margin, size.Y + Margin);
        var (x, y) = (anchor.X, anchor.Y + offset);
        // With corner.Y 540, anchor (-100, 300), offset 40 and height 300, the top would reach 340
        // + 317 = 657. So it moves beside: X becomes -100 + 237 + 40 = 177 and the lower edge 133.
        // It goes right from the left half and left from the right half, towards the roomier side.
        if (y + height > corner.Y)
        {
            x += x < 0 ? half + offset : -half - offset;
            y = anchor.Y - size.Y / 2 - Margin;
        }

        // Math.Clamp throws if its minimum exceeds its maximum. MathF.Max prevents that for a
        // tooltip higher than the screen, which then stands on the lower edge.
        transform.position = new Vector3(
            Math.Clamp(x, half - corner.X, corner.X - half), Math.Clamp(y, -corner.Y, MathF.Max(-corner.Y, corner.Y - height)), transform.position.Z);
    }

    private Vector2 rectSize => sceneObject.rect.size;
}
