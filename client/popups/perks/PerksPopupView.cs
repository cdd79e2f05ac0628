/*
 * Builds the window of the perks popup and copies the presenter's state into it. Build cuts the
 * content area into places, one strip after another, and each cut shrinks what is left for the
 * next, so the order of the cuts is the layout. OnAttached sets the fixed texts and binds each
 * panel, list and button to its presenter. OnChanged switches between the hint and the details of
 * the selected perk, then fills in the details.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class PerksPopupView : TarvexPopupView<PerksPopupPresenter>, INotifyAreaView
{
    /// <summary>
    /// Has to equal the number of categories in the presenter. They are paired with Zip, which
    /// stops at the shorter side, so a fourth category would get a tab but no block, and no error
    /// would tell.
    /// </summary>
    private const int Categories = 3;
    private const int Columns = 3;
    private const float TabsWidth = 300;
    private const float DetailsWidth = 500;

    private static readonly Vector2 Size = new(1728, 968);

    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required TextLabel titleLabel { get; init; }
    public required UserHealthPanelView healthPanel { get; init; }
    public required UserMoneyPanelView moneyPanel { get; init; }
    public required TextLabel activeLabel { get; init; }
    public required ListViewPool<PerkSlotView> perkSlots { get; init; }
    public required ListViewPool<BaseIconTabButtonView> tabs { get; init; }
    public required SmartScrollView smartScroll { get; init; }
    public required IReadOnlyList<CardCategoryView<PerkCardView, PerkCardPresenter>> categories { get; init; }
    public required SceneObject selectedRoot { get; init; }
    public required SceneObject unselectedRoot { get; init; }
    public required TextLabel hintLabel { get; init; }
    public required Image icon { get; init; }
    public required TextLabel perkNameLabel { get; init; }
    public required TextLabel perkLevelLabel { get; init; }
    public required TextLabel perkDescLabel { get; init; }
    public required Image perkBar { get; init; }
    public required TextLabel perkPointsLabel { get; init; }
    public required TarvexTextButton levelUpButton { get; init; }
    public required TarvexTextButton equipButton { get; init; }
    public required TarvexTextButton unequipButton { get; init; }

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Star);
        var area = window.content;
        // Cut first, so the details take the full height. The row of active slots then spans only
        // the width left of them, and the tabs start below that row.
        var detailsPlace = area.CutRight(DetailsWidth, Spacing.L);
        var activePlace = area.CutTop(Spacing.Slot, Spacing.L);
        // With as many columns as there can be slots, the grid stays a single row.
        var slots = new SceneObject("Slots")
        {
            parts = { new GridLayout { columns = PerksPopupPresenter.MostSlots, cellSize = new Vector2(84), spacing = Spacing.S } },
        };
        var tabs = new SceneObject("Tabs") { parts = { new StackLayout { stretches = true, spacing = Spacing.S } } };
        // Must come before the categories are built, as their content width is taken from the area
        // that remains after this cut.
        var tabsPlace = area.CutLeft(TabsWidth, Spacing.L);
        var categories = Enumerable.Range(0, Categories).Select(_ => CardCategoryView<PerkCardView, PerkCardPresenter>.Build(
            PerkCardView.template, SmartScrollView.ContentWidth(area.width), Columns, PerkCardView.Height)).ToArray();
        var bar = PanelParts.Fill(ColorProvider.Get(Colors.Default.Orange), Round.Small);
        // Makes the bar grow to the right with fillAmount, which OnChanged sets from 0 to 1.
        bar.fill = ImageFill.Right;
        // The layout objects and category blocks above have to exist by now: the pools take their
        // transforms as parents, and the scroll view takes the finished blocks.
        var view = new PerksPopupView
        {
            closeButton = window.closeButton, titleLabel = window.title, healthPanel = UserHealthPanelView.Build(), moneyPanel = UserMoneyPanelView.Build(),
            activeLabel = PanelParts.Text(Ink.Strong),
            perkSlots = new ListViewPool<PerkSlotView> { template = PerkSlotView.template, parent = slots.transform },
            tabs = new ListViewPool<BaseIconTabButtonView> { template = BaseIconTabButtonView.template, parent = tabs.transform },
            smartScroll = SmartScrollView.Build([.. categories.Select(category => category.block)], Spacing.L), categories = categories,
            selectedRoot = new SceneObject("Perk"), unselectedRoot = new SceneObject("No perk"),
            hintLabel = PanelParts.Text(Ink.Body, TextAlign.Center, fit: TextFit.Wrap), icon = PanelParts.Picture(Const.Sprites.UiPerks, KitColors.White),
            perkNameLabel = PanelParts.Text(Ink.Heading, TextAlign.Center), perkLevelLabel = PanelParts.Text(Ink.Body, TextAlign.Center),
            perkDescLabel = PanelParts.Paragraph(Ink.Body, TextAlign.Center), perkBar = bar, perkPointsLabel = PanelParts.Text(Ink.Body, TextAlign.Center),
            levelUpButton = ButtonParts.TextButton(), equipButton = ButtonParts.TextButton(ButtonKind.Second),
            unequipButton = ButtonParts.TextButton(ButtonKind.Second),
        };
        view.perkDescLabel.hasTags = true;

        window.AddPlayer(view.healthPanel, view.moneyPanel, x: 480);
        var root = window.root.children;
        // The label cuts its 200 off the row first; the slots on the next line get what is left.
        // Swapping the two lines would put the slots underneath the label.
        root.Add(view.activeLabel.sceneObject.At(activePlace.CutLeft(200, Spacing.M)));
        root.Add(slots.At(activePlace.Moved(0, 6)));
        root.Add(tabs.At(tabsPlace));
        root.Add(view.smartScroll.sceneObject.At(area));
        root.Add(PanelParts.Fill(KitColors.Black.Fade(0.5f), Round.Card).sceneObject.At(detailsPlace));
        var inner = detailsPlace.Inset(Spacing.L, Spacing.L);
        view.unselectedRoot.children.Add(view.hintLabel.sceneObject.Everywhere(Spacing.L));
        // Hint and details fill the same place. OnChanged keeps just one of them active, so they
        // do not overlap.
        root.Add(view.unselectedRoot.At(inner));
        root.Add(view.selectedRoot.At(inner));
        // The parts become children of selectedRoot, which already sits at the inner place. Their
        // rectangle therefore starts at 0, 0 and takes over only the size; passing the inner place
        // itself would count its offset twice.
        BuildDetails(view, new Rect(0, 0, inner.width, inner.height));
        window.root.Add(view);
        return window.root;
    }

    /// <summary>
    /// Notices appear at the level up button whatever their type, as the argument is not looked at.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => levelUpButton.transform.position;

    public override void OnChanged()
    {
        selectedRoot.SetActive(_presenter.selectedCard is not null);
        unselectedRoot.SetActive(_presenter.selectedCard is null);
        // Without a selection the labels keep their old texts, which are hidden together with
        // their root.
        if (_presenter.selectedCard is null)
            return;

        // The presenter has already worked out these values in Validate, so they are only copied
        // here; no rule about perks belongs in this method.
        icon.sprite = _lazyView.instance!.sprites.Get(_presenter.iconName);
        (perkNameLabel.text, perkLevelLabel.text, perkDescLabel.text) = (_presenter.perkNameLabel, _presenter.perkLevelLabel, _presenter.perkDescLabel);
        (perkPointsLabel.text, perkBar.fillAmount) = (_presenter.perkPointsLabel, _presenter.perkBarValue);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        titleLabel.text = Lang.Tr(Terms.UiPerks);
        activeLabel.text = Lang.Tr(Terms.UiPerksTitleActive);
        hintLabel.text = Lang.Tr(Terms.UiPerksSelectHint);
        Bind(healthPanel, _presenter.hpPanel);
        Bind(moneyPanel, _presenter.moneyPanel);
        BindList(perkSlots, _presenter.perkSlots, needDetach: false);
        BindList(tabs, _presenter.tabs, needDetach: false);
        // Pairs by position, so the order of the blocks built above has to follow the presenter's
        // category order.
        foreach (var (view, category) in categories.Zip(_presenter.categories))
            Bind(view, category);
        Bind(smartScroll, _presenter.scroll);
        Bind(levelUpButton, _presenter.levelUpButton);
        Bind(equipButton, _presenter.equipButton);
        Bind(unequipButton, _presenter.unequipButton);
    }

    /// <summary>
    /// Fills the details from both ends: icon, name and level are cut from the top, buttons, points
    /// and bar from the bottom. The description gets whatever remains, so it must come last, and a
    /// taller part elsewhere is paid for with its space.
    /// </summary>
    private static void BuildDetails(PerksPopupView view, Rect area)
    {
        var parts = view.selectedRoot.children;
        var iconPlace = area.CutTop(200, Spacing.M);
        // The picture is 180 high in a strip of 200, which leaves 10 above and below it.
        parts.Add(view.icon.sceneObject.At(Rect.Around(iconPlace.center, 180, 180)));
        parts.Add(view.perkNameLabel.sceneObject.At(area.CutTop(44)));
        parts.Add(view.perkLevelLabel.sceneObject.At(area.CutTop(36, Spacing.M)));
        // One place for two buttons; the presenter shows equip or unequip, never both.
        var equip = area.CutBottom(76, Spacing.M);
        parts.Add(view.equipButton.sceneObject.At(equip));
        parts.Add(view.unequipButton.sceneObject.At(equip));
        // Cuts from the bottom stack upwards, so this button lies above the equip button, the
        // points above it, and the bar above those.
        parts.Add(view.levelUpButton.sceneObject.At(area.CutBottom(84, Spacing.M)));
        parts.Add(view.perkPointsLabel.sceneObject.At(area.CutBottom(36, Spacing.Xs)));
        // The orange fill lies 3 inside the black one on each side, so 12 of the 18 in height are
        // left for it.
        var bar = new SceneObject("Bar")
        {
            children = { PanelParts.Fill(KitColors.Black, Round.Small).sceneObject.Everywhere(), view.perkBar.sceneObject.Everywhere(3) },
        };
        parts.Add(bar.At(area.CutBottom(18, Spacing.M)));
        parts.Add(view.perkDescLabel.sceneObject.At(area));
    }
}
