/*
 * Lays out the crafting window: tabs on the left, the scrolling recipes in the middle and the
 * details of the chosen recipe on the right. Build creates all the controls at once and hands them
 * to the view, and BuildDetails then places those of the right-hand panel. Both work by cutting
 * strips off a rectangle, each cut leaving less for the next, so the order of the cuts decides the
 * layout.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed partial class CraftPopupView
{
    private const int Columns = 2;
    /// <summary>
    /// Level, style points, room, building and price: the most that the presenter's
    /// FindRequirements yields.
    /// </summary>
    private const int MostRequirements = 5;
    private const float TabsWidth = 300;
    private const float DetailsWidth = 500;
    private const float PictureSize = 128;

    private static readonly Vector2 Size = new(1728, 968);

    /// <param name="categoryCount">How many the window has.</param>
    public static SceneObject Build(int categoryCount)
    {
        var window = new Window(Size, Sign.Hammer);
        var area = window.content;
        // After both cuts, area is what remains in the middle, and its width sets that of the
        // recipe columns below.
        var (tabsPlace, detailsPlace) = (area.CutLeft(TabsWidth, Spacing.L), area.CutRight(DetailsWidth, Spacing.L));
        var tabs = new SceneObject("Tabs") { parts = { new StackLayout { stretches = true, spacing = Spacing.S } } };
        // One section per category, in order. The view pairs them with the presenter's categories
        // by position, so the count must match that of the presenter it will get.
        var categories = Enumerable.Range(0, categoryCount).Select(_ => CardCategoryView<CraftCardView, CraftCardPresenter>.Build(
            CraftCardView.template, SmartScrollView.ContentWidth(area.width), Columns, CraftCardView.Height)).ToArray();
        var bar = PanelParts.Fill(ColorProvider.Get(Colors.Default.GreenLight), Round.Small);
        // The view drives the bar through fillAmount, which needs a fill direction.
        bar.fill = ImageFill.Right;
        var picture = ItemPicture.template.Create().Get<ItemPicture>()!;
        // Lets the picture take touches, for the tooltip area that covers it.
        picture.back.isTouchable = true;
        var view = new CraftPopupView
        {
            closeButton = window.closeButton, titleLabel = window.title, moneyPanelView = UserMoneyPanelView.Build(),
            craftTabButtons = new ListViewPool<BaseIconTabButtonView> { template = BaseIconTabButtonView.template, parent = tabs.transform },
            categories = categories, scroll = SmartScrollView.Build([.. categories.Select(category => category.block)], Spacing.L),
            selectedState = new SceneObject("Recipe"), notSelectedState = new SceneObject("No recipe"),
            nonSelectedLabel = PanelParts.Text(Ink.Body, TextAlign.Center, fit: TextFit.Wrap), craftIcon = picture,
            tooltipArea = picture.sceneObject.Add(new TooltipAreaView { root = picture.transform }),
            craftTitleLabel = PanelParts.Text(Ink.Heading), craftDescLabel = PanelParts.Paragraph(Ink.Small),
            craftLimitLabel = PanelParts.Text(Ink.Small), buildingStylePtsLabel = PanelParts.Text(Ink.Strong, fit: TextFit.Free),
            buildingStylePtsRoot = new SceneObject("Style"), requirmentLabel = PanelParts.Text(Ink.Strong),
            requirementRows = ValueRow.Build(MostRequirements),
            slots = [.. Enumerable.Range(0, CraftPopupPresenter.MostMaterials).Select(_ => MaterialRowView.Build())],
            progressRoot = new SceneObject("Progress"), progressBarMask = bar, createButton = ButtonParts.TextButton(),
            buyButton = TarvexBankButton.Build(), healthPanelView = UserHealthPanelView.Build(), stylePoints = StylePointsView.Build(),
        };
        // The presenter paints this text, and the colour travels inside the string as tags.
        view.craftLimitLabel.hasTags = true;
        view.closeButton!.OfferToTutor(TutorElementName.CraftCloseButton);
        view.createButton.OfferToTutor(TutorElementName.CraftCreateButton);

        var root = window.root;
        window.AddPlayer(view.healthPanelView, view.moneyPanelView, x: 480);
        root.children.Add(view.stylePoints.sceneObject.Hanging(new Vector2(0, 1), new Vector2(160, Spacing.Touch), new Vector2(760, -12)));
        root.children.Add(tabs.At(tabsPlace));
        root.children.Add(view.scroll.sceneObject.At(area));
        root.children.Add(PanelParts.Fill(KitColors.Black.Fade(0.5f), Round.Card).sceneObject.At(detailsPlace));
        var inner = detailsPlace.Inset(Spacing.L, Spacing.L);
        view.notSelectedState.children.Add(view.nonSelectedLabel.sceneObject.Everywhere(Spacing.L));
        // Both states fill the same place; the view's OnChanged keeps just one of them active.
        root.children.Add(view.notSelectedState.At(inner));
        root.children.Add(view.selectedState.At(inner));
        // Starts at zero because the details are children of selectedState, which already stands
        // at the inner rectangle.
        BuildDetails(view, new Rect(0, 0, inner.width, inner.height));
        root.Add(view);
        return root;
    }

    private static void BuildDetails(CraftPopupView view, Rect area)
    {
        var parts = view.selectedState.children;
        // Each cut shortens head: first the picture goes off the left, then the title off the top,
        // and the description gets the rest.
        var head = area.CutTop(PictureSize, Spacing.M);
        parts.Add(view.craftIcon.sceneObject.At(head.CutLeft(PictureSize, Spacing.M)));
        parts.Add(view.craftTitleLabel.sceneObject.At(head.CutTop(40, Spacing.Xs)));
        parts.Add(view.craftDescLabel.sceneObject.At(head));

        // Taken off before the rows are placed, so that they cannot run into the buttons.
        var bottom = area.CutBottom(84, Spacing.M);
        // Both buttons get the same rectangle, since the presenter shows only one of them at a
        // time.
        parts.Add(view.createButton.sceneObject.At(bottom));
        parts.Add(view.buyButton.sceneObject.At(bottom));
        view.progressRoot.children.Add(PanelParts.Fill(KitColors.Black, Round.Small).sceneObject.Everywhere());
        // The margin of 3 leaves a black frame around the bar.
        view.progressRoot.children.Add(view.progressBarMask.sceneObject.Everywhere(3));
        // Starting 14 before the button's edge with a height of 12, the bar leaves a gap of 2.
        parts.Add(view.progressRoot.At(new Rect(bottom.x, bottom.y - 14, bottom.width, 12)));

        var star = PanelParts.Sign(Sign.Star, ColorProvider.Get(Colors.Default.Orange));
        star.rect.sizeDelta = new Vector2(28);
        view.buildingStylePtsRoot.Add(new StackLayout { isHorizontal = true, spacing = Spacing.S, align = new Vector2(0, 0.5f) });
        view.buildingStylePtsRoot.children.Add(star);
        view.buildingStylePtsRoot.children.Add(view.buildingStylePtsLabel);
        // The order of the children is the order on screen: limit, style points, heading,
        // requirement rows, then materials. The rows and slots are made once in full number and
        // only filled or emptied later.
        var rows = new SceneObject("Requirements")
        {
            parts = { new StackLayout { stretches = true, spacing = Spacing.S } },
            children = { view.craftLimitLabel, view.buildingStylePtsRoot, view.requirmentLabel },
        };
        foreach (var row in view.requirementRows)
            rows.children.Add(row);
        foreach (var slot in view.slots)
            rows.children.Add(slot);
        // Takes what is left between the head and the buttons.
        parts.Add(rows.At(area));
    }
}
