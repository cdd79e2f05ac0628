/*
 * Shows a popup with a title, a timer badge and a row of cards that offer goods. Build makes the
 * scene objects and hands the view its labels and its pool of cards; OnAttached then writes the
 * title and binds the presenter's elements to cards made from DiaryBankItemElementView.template,
 * while OnChanged rewrites the timer text. A card fills itself in its own OnAttached, and its
 * Build lays the parts out by cutting strips off one rectangle. The card's Size ties the two
 * classes together, since the popup's row takes its height from it.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class DiaryBankItemPopupView : TarvexPopupView<DiaryBankItemPopupPresenter>
{
    public required TextLabel titleLabel { get; init; }
    public required TextLabel timerLabel { get; init; }
    public required ListViewPool<DiaryBankItemElementView> elements { get; init; }

    public static SceneObject Build()
    {
        // The row asks for the height of one card, so a change of DiaryBankItemElementView.Size
        // carries over without a second number here.
        var cards = new SceneObject("Positions")
        {
            parts =
            {
                new StackLayout { isHorizontal = true, spacing = Spacing.M, align = new Vector2(0.5f) },
                new LayoutElement { preferredHeight = DiaryBankItemElementView.Size.Y },
            },
        };
        var (badge, time) = PanelParts.SignBadge(Sign.Clock);
        var timer = new SceneObject("Time")
        {
            parts = { new StackLayout { isHorizontal = true, align = new Vector2(0.5f) } },
            children = { badge },
        };
        var view = new DiaryBankItemPopupView
        {
            titleLabel = DialogParts.Title(), timerLabel = time,
            elements = new ListViewPool<DiaryBankItemElementView> { template = DiaryBankItemElementView.template, parent = cards.transform },
        };
        return DialogParts.Build(view, Sign.Book, Colors.Default.Yellow, [view.titleLabel, timer.rect, cards.rect], [], isWide: true, hasCross: true);
    }

    public override void OnChanged() => timerLabel.text = _presenter.timerLabel;

    protected override void OnAttached()
    {
        base.OnAttached();
        titleLabel.text = _presenter.titleLabel;
        BindList(elements, _presenter.elements, needDetach: false);
    }
}

public sealed class DiaryBankItemElementView : TarvexView<DiaryBankItemElementPresenter>, INotifyAreaView
{
    public static readonly Vector2 Size = new(440, 600);
    public static readonly Template template = new("Diary position", Build);

    public required Image icon { get; init; }
    public required TextLabel nameLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required TextLabel saleLabel { get; init; }
    public required SceneObject sale { get; init; }
    public required ListViewPool<ItemSlotView> slots { get; init; }
    public required TarvexBankButton buyButton { get; init; }

    /// <summary>
    /// Notices point at the buy button whatever their type, as notifyType is not looked at.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => buyButton.transform.position;

    protected override void OnAttached()
    {
        base.OnAttached();
        (nameLabel.text, descLabel.text, saleLabel.text) = (_presenter.nameLabel, _presenter.descLabel, _presenter.saleLabel);
        // An empty sale text hides the whole badge, not just its label. Build cuts no strip for
        // the badge, so the rest of the card stays where it is.
        sale.SetActive(_presenter.saleLabel.Length > 0);
        icon.Show(_presenter.iconName);
        BindList(slots, _presenter.slots, needDetach: false);
        Bind(buyButton, _presenter.buyButton);
    }

    private static SceneObject Build()
    {
        // Kept in a local because it is used twice: the view writes its text through saleLabel,
        // and the badge around it is what gets hidden.
        var sale = PanelParts.Text(Ink.SmallStrong, fit: TextFit.Free);
        var contents = new SceneObject("Contents") { parts = { new StackLayout { isHorizontal = true, spacing = Spacing.S, align = new Vector2(0.5f) } } };
        var view = new DiaryBankItemElementView
        {
            icon = PanelParts.Picture(Const.Sprites.UiTasks, KitColors.White), nameLabel = PanelParts.Text(Ink.Heading, TextAlign.Center),
            descLabel = PanelParts.Paragraph(Ink.Body, TextAlign.Center), saleLabel = sale,
            sale = PanelParts.Badge(ColorProvider.Get(Colors.Default.Red), sale),
            slots = new ListViewPool<ItemSlotView> { template = ItemSlotView.template, parent = contents.transform }, buyButton = TarvexBankButton.Build(),
        };
        // Every cut returns a strip and shrinks area by it, so the order matters: the button takes
        // 84 from the bottom, the slots come to lie above it, and the picture takes 180 from the
        // top.
        var area = new Vessel.Maths.Rect(0, 0, Size.X, Size.Y).Inset(Spacing.L, Spacing.L);
        var button = area.CutBottom(84, Spacing.M);
        var things = area.CutBottom(Spacing.Slot, Spacing.M);
        var picture = area.CutTop(180, Spacing.S);
        // The children are built in order: the name cuts 44 off the top before the description
        // gets what is left of area. With the description first, the two would overlap.
        return new SceneObject
        {
            parts = { view, new LayoutElement { preferredWidth = Size.X, preferredHeight = Size.Y } },
            children =
            {
                PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card).sceneObject.Everywhere(),
                view.icon.sceneObject.At(Vessel.Maths.Rect.Around(picture.center, 180, 180)), view.nameLabel.sceneObject.At(area.CutTop(44, Spacing.Xs)),
                view.descLabel.sceneObject.At(area), contents.At(things), view.buyButton.sceneObject.At(button),
                view.sale.Hanging(new Vector2(0, 1), new Vector2(0, 36), new Vector2(Spacing.M, -Spacing.M)),
            },
        };
    }
}
