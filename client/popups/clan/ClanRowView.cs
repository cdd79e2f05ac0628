/*
 * Draws one clan or player as a row, and a scrolling list of such rows. ClanRowView.Build makes
 * the scene objects behind the template; once a row has a presenter, OnAttached sets the icon and
 * buttons, and OnChanged refreshes texts, status and mark. ClanListView keeps a pool that makes
 * rows from that template, and its Show exchanges the presenters behind them.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class ClanRowView : TarvexView<ClanRowPresenter>, INotifyAreaView
{
    private const float Height = 92;
    private const float IconSize = 64;
    private const float ButtonWidth = 168;

    public static readonly Template template = new("Row", Build);

    public required Image icon { get; init; }
    public required TextLabel titleLabel { get; init; }
    public required TextLabel noteLabel { get; init; }
    public required TextLabel statusLabel { get; init; }
    public required Image mark { get; init; }
    public required TarvexTextButton secondButton { get; init; }
    public required TarvexTextButton firstButton { get; init; }

    /// <summary>
    /// The notification points at the first button, whatever type is asked for.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => firstButton.transform.position;

    public override void OnChanged()
    {
        (titleLabel.text, titleLabel.color) = (_presenter.titleLabel, ColorProvider.Get(_presenter.titleColor));
        noteLabel.text = _presenter.noteLabel;
        statusLabel.text = _presenter.statusLabel;
        // An empty status switches the label off. Rows use this to show either a status or a
        // button in the same place.
        statusLabel.SetSafeActive(_presenter.statusLabel.Length > 0);
        mark.SetSafeActive(_presenter.mark is not null);
        // The pattern does not match null, so a row without a mark keeps its old sprite, which is
        // switched off above. The sprite is found by the name of the enum member, such as "Crown",
        // so renaming a Sign member changes which sprite is looked up.
        if (_presenter.mark is var (sign, color))
            (mark.sprite, mark.color) = (UiWorld.FindSprite(sign.ToString()), ColorProvider.Get(color));
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // The icon name can be set during construction alone, so reading it once here is enough.
        icon.sprite = UiWorld.FindSprite(_presenter.iconName);
        // The person sign is tinted grey. Other icons, such as clan images, get white and so keep
        // their own colours.
        icon.color = _presenter.iconName == nameof(Sign.Person) ? ColorProvider.Get(Colors.Default.GreyLight) : KitColors.White;
        Bind(firstButton, _presenter.firstButton);
        Bind(secondButton, _presenter.secondButton);
    }

    private static SceneObject Build()
    {
        // The person and crown signs are starting values. OnAttached replaces the icon, and
        // OnChanged sets the mark before it is shown.
        var view = new ClanRowView
        {
            icon = PanelParts.Sign(Sign.Person, KitColors.White), titleLabel = PanelParts.Text(Ink.Strong), noteLabel = PanelParts.Text(Ink.Small),
            statusLabel = PanelParts.Text(Ink.Small, TextAlign.Right, fit: TextFit.Free), mark = PanelParts.Sign(Sign.Crown, KitColors.White),
            secondButton = Button(ButtonKind.Second), firstButton = Button(ButtonKind.First),
        };
        // Notes and statuses are built with Paint, which colours a part of the text, so these two
        // labels have to read tags.
        view.noteLabel.hasTags = view.statusLabel.hasTags = true;
        view.mark.rect.sizeDelta = new Vector2(32);

        var picture = PanelParts.Fill(KitColors.Black, Round.Slot).sceneObject;
        picture.rect.sizeDelta = new Vector2(IconSize);
        picture.children.Add(view.icon.sceneObject.Everywhere(Spacing.S));
        // The growth of 1 gives the texts the width that the other children leave, which pushes
        // the mark, status and buttons to the far end.
        var texts = new SceneObject("Texts")
        {
            parts = { new LayoutElement { growth = 1, preferredHeight = IconSize } }, children = { view.titleLabel, view.noteLabel },
        };
        // Title and note share the block of 64, with 32 for each.
        view.titleLabel.rect.Fill(0, IconSize / 2);
        view.noteLabel.rect.Fill(0, 0, 0, IconSize / 2);
        var row = new SceneObject("Row")
        {
            parts =
            {
                new StackLayout { isHorizontal = true, spacing = Spacing.M, align = new(0, 0.5f), padding = new Margins(Spacing.M, 0, Spacing.M, 0) },
            },
            children = { picture, texts, view.mark, view.statusLabel, view.secondButton, view.firstButton },
        };
        return new SceneObject
        {
            parts = { view, new LayoutElement { preferredHeight = Height } },
            children = { PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card).sceneObject.Everywhere(), row.Everywhere() },
        };

        static TarvexTextButton Button(ButtonKind kind)
        {
            var button = ButtonParts.TextButton(kind);
            button.sceneObject.Add(new LayoutElement { preferredWidth = ButtonWidth, preferredHeight = Spacing.Touch });
            return button;
        }
    }
}

/// <summary>Scrolls through rows.</summary>
public sealed class ClanListView : TarvexAsset
{
    /// <summary>
    /// The list object bound last, kept so that Show can recognise it.
    /// </summary>
    private IReadOnlyList<ClanRowPresenter> _shown = [];

    public required ListViewPool<ClanRowView> rows { get; init; }

    public static ClanListView Build()
    {
        var content = new SceneObject("Rows") { parts = { new StackLayout { stretches = true, spacing = Spacing.S }, new SizeFitter() } };
        (content.rect.anchorMin, content.rect.anchorMax, content.rect.pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
        // The anchors span the top edge from 0 to 1, so a size of zero means exactly as wide as
        // the parent. The pivot at the top lets the content grow downwards as rows are added.
        content.rect.sizeDelta = Vector2.Zero;
        var view = new ClanListView { rows = new ListViewPool<ClanRowView> { template = ClanRowView.template, parent = content.transform } };
        var scroll = new ScrollView { content = content.rect };
        // The scene object needs no variable, since callers reach it through the sceneObject of
        // the returned view.
        _ = new SceneObject("List")
        {
            parts = { view, new ClipMask(), new Image { color = default }, scroll, new ScrollStateApplier { scroll = scroll } }, children = { content },
        };
        return view;
    }

    /// <param name="presenters">Another list for other rows.</param>
    public void Show(IReadOnlyList<ClanRowPresenter> presenters)
    {
        // This compares the list objects and not their contents. A list changed in place is not
        // noticed, while a new list with equal rows is bound afresh.
        if (presenters == _shown)
            return;

        _shown = presenters;
        BindList(rows, presenters, needDetach: true);
    }
}
