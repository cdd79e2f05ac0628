/*
 * Shows the state of the crafting popup and runs its progress animation. OnAttached sets the fixed
 * texts and binds each child view to its presenter; OnChanged copies the details of the chosen
 * recipe whenever the presenter has changed. After a successful order, the presenter calls
 * StartCraftAnimation, OnUpdate moves the bar, and at the end SetAnimating(false) frees the create
 * button again.
 */
using System.Numerics;
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed partial class CraftPopupView : TarvexPopupView<CraftPopupPresenter>, ICraftPopupView, INotifyAreaView
{
    /// <summary>
    /// Counted in the unit of Time.deltaTime.
    /// </summary>
    private const float AnimationDuration = 1;

    /// <summary>
    /// Starts at the full duration, which means that no animation is running.
    /// </summary>
    private float _animationTime = AnimationDuration;

    public required TextLabel titleLabel { get; init; }
    public required UserMoneyPanelView moneyPanelView { get; init; }
    public required ListViewPool<BaseIconTabButtonView> craftTabButtons { get; init; }
    public required SmartScrollView scroll { get; init; }
    public required IReadOnlyList<CardCategoryView<CraftCardView, CraftCardPresenter>> categories { get; init; }
    public required SceneObject selectedState { get; init; }
    public required SceneObject notSelectedState { get; init; }
    public required TextLabel nonSelectedLabel { get; init; }
    public required ItemPicture craftIcon { get; init; }
    public required TooltipAreaView tooltipArea { get; init; }
    public required TextLabel craftTitleLabel { get; init; }
    public required TextLabel craftDescLabel { get; init; }
    public required TextLabel craftLimitLabel { get; init; }
    public required SceneObject buildingStylePtsRoot { get; init; }
    public required TextLabel buildingStylePtsLabel { get; init; }
    public required TextLabel requirmentLabel { get; init; }
    public required IReadOnlyList<ValueRow> requirementRows { get; init; }
    public required MaterialRowView[] slots { get; init; }
    public required SceneObject progressRoot { get; init; }
    public required Image progressBarMask { get; init; }
    public required TarvexTextButton createButton { get; init; }
    public required TarvexBankButton buyButton { get; init; }
    public required UserHealthPanelView healthPanelView { get; init; }
    public required StylePointsView stylePoints { get; init; }

    /// <summary>
    /// The create button is the place for notifications of every type.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => createButton.transform.position;

    public void StartCraftAnimation()
    {
        // Zero is what makes OnUpdate run. The presenter is told as well, so that nothing else can
        // be created until the bar is full.
        _animationTime = 0;
        progressRoot.SetActive(true);
        _presenter.SetAnimating(true);
    }

    public override void OnChanged()
    {
        stylePoints.Show(_presenter.stylePtsLabel);
        selectedState.SetActive(_presenter.selected is not null);
        notSelectedState.SetActive(_presenter.selected is null);
        // The details are hidden without a choice, so their old contents can stay.
        if (_presenter.selected is not { } card)
            return;

        // The card's flags and the texts below were worked out in the presenter's Validate; here
        // they are only copied.
        craftIcon.Show(card.itemInfo, card.iconName);
        (craftTitleLabel.text, craftTitleLabel.color) = (card.nameLabel, ColorProvider.Get(card.rareColorIdx));
        craftDescLabel.text = card.descLabel;
        Show(craftLimitLabel.sceneObject, craftLimitLabel, _presenter.craftLimitLabel);
        Show(buildingStylePtsRoot, buildingStylePtsLabel, _presenter.buildingStylePtsLabel);
        requirmentLabel.SetSafeActive(_presenter.isAnythingRequired);
        requirementRows.Show(_presenter.requirements);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        titleLabel.text = Lang.Tr(Terms.UiCraft);
        nonSelectedLabel.text = Lang.Tr(Terms.UiCraftSelectHint);
        requirmentLabel.text = Lang.Tr(Terms.UiCraftRequirment);
        // The bar stays hidden until StartCraftAnimation shows it.
        progressRoot.SetActive(false);
        Bind(moneyPanelView, _presenter.moneyPanelPresenter);
        BindList(craftTabButtons, _presenter.craftTabButtons, needDetach: false);
        // Pairs by position and stops at the shorter side, so a section without a counterpart
        // would stay unbound. The slots match because both sides use MostMaterials.
        foreach (var (view, category) in categories.Zip(_presenter.categoryPresenters))
            Bind(view, category);
        foreach (var (view, slot) in slots.Zip(_presenter.slots))
            Bind(view, slot);
        Bind(scroll, _presenter.scroll);
        Bind(createButton, _presenter.createButton);
        Bind(buyButton, _presenter.buyButton);
        Bind(healthPanelView, _presenter.healthPanelPresenter);
        Bind(tooltipArea, _presenter.tooltipArea);
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        _animationTime = AnimationDuration;
    }

    protected override void OnUpdate()
    {
        // Idle frames end here, which also makes the closing steps below run only once per
        // animation.
        if (_animationTime >= AnimationDuration)
            return;

        _animationTime += Time.deltaTime;
        // The share of the duration that has passed: 0.25 after a quarter of it. The last step may
        // go slightly over 1, and the bar is hidden in that same frame.
        progressBarMask.fillAmount = _animationTime / AnimationDuration;
        if (_animationTime < AnimationDuration)
            return;

        progressRoot.SetActive(false);
        // Marks the presenter dirty, and its Validate then enables the create button again unless
        // the recipe is now completed.
        _presenter.SetAnimating(false);
    }

    /// <summary>
    /// An empty text hides the whole root, which for the style points includes the star beside the
    /// label. The text must not be null, as its length is read.
    /// </summary>
    private static void Show(SceneObject root, TextLabel label, string text)
    {
        root.SetActive(text.Length > 0);
        label.text = text;
    }
}
