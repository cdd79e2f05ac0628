using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>The labels on the upper edge of an offer: what is special about it, and how much cheaper it is.</summary>
public sealed class BankBadgeView : Component
{
    private static readonly Ink BadgeInk = Ink.SmallStrong with { color = KitColors.Black };

    private readonly (SceneObject root, Image back, TextLabel label) _badge = BuildLabel();
    private readonly (SceneObject root, Image back, TextLabel label) _sale = BuildLabel();

    /// <summary>Hangs at the upper left corner of its parent.</summary>
    public static BankBadgeView Build()
    {
        var view = new BankBadgeView();
        _ = new SceneObject("Badges")
        {
            parts = { view, new StackLayout { isHorizontal = true, spacing = Spacing.S } }, children = { view._badge.root, view._sale.root },
        }.Hanging(new Vector2(0, 1), new Vector2(260, 36), new Vector2(Spacing.M, 10));
        return view;
    }

    /// <param name="sale">Empty if there is none, like the badge.</param>
    public void Show(string badge, string badgeColor, string sale)
    {
        Show(_badge, badge, badgeColor);
        Show(_sale, sale, Colors.Bank.Sale);
    }

    private static void Show((SceneObject root, Image back, TextLabel label) badge, string text, string color)
    {
        badge.root.SetActive(text.Length > 0);
        badge.label.text = text;
        badge.back.color = ColorProvider.Get(color);
    }

    private static (SceneObject root, Image back, TextLabel label) BuildLabel()
    {
        var label = PanelParts.Text(BadgeInk, fit: TextFit.Free);
        var root = PanelParts.Badge(KitColors.White, label);
        return (root, root.children[0].Get<Image>()!, label);
    }
}
