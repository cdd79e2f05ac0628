/*
 * Builds and updates the card of one arena. Build creates the scene objects and places them by
 * cutting strips off a rect; OnAttached then fills in names, icon, colours and limits, and binds
 * the buttons and reward slots. OnChanged switches the parts that follow the presenter's state,
 * and OnTimer copies only the countdown. The head and the participation mark lie on the card
 * itself, while timer, level, tier, rewards and buttons lie under activeRoot, which gives way to
 * loadingRoot while the presenter needs loading.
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

public sealed class MatchCardView : TarvexView<MatchCardPresenter>, IMatchCardView, INotifyAreaView
{
    private const float IconSize = 72;

    /// <summary>
    /// OnAttached takes the instance as present to look up the arena icon, so the app view has to
    /// exist before a card is attached.
    /// </summary>
    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required SceneObject activeRoot { get; init; }

    /// <summary>An empty place, while the next match is looked up.</summary>
    public required SceneObject loadingRoot { get; init; }

    public required Image tierIcon { get; init; }
    public required SceneObject glow { get; init; }
    public required SceneObject participatedRoot { get; init; }
    public required TextLabel participatedLabel { get; init; }
    public required TextLabel titleLabel { get; init; }
    public required Image timerIcon { get; init; }
    public required TextLabel timerLabel { get; init; }
    public required TextLabel timerValueLabel { get; init; }
    public required TextLabel lvlLabel { get; init; }
    public required TextLabel lvlValueLabel { get; init; }
    public required TextLabel tierLabel { get; init; }
    public required TextLabel tierValueLabel { get; init; }
    public required TarvexButton tierButton { get; init; }
    public required TextLabel rewardLabel { get; init; }
    public required ListViewPool<ItemSlotView> rewardSlots { get; init; }
    public required TarvexTextButton registerButton { get; init; }
    public required TarvexTextButton unregisterButton { get; init; }
    public required SceneObject lvlHintRoot { get; init; }
    public required TextLabel lvlHintLabel { get; init; }

    /// <summary>
    /// The size must be that of the column the card is put into, since the strips are computed from
    /// it here and not laid out again later in this class.
    /// </summary>
    public static MatchCardView Build(Vector2 size)
    {
        // Made ahead of the view, because the pool of reward slots needs its transform as parent;
        // the grid then arranges whatever the pool adds.
        var slots = new SceneObject("Rewards") { parts = { new GridLayout { cellSize = new Vector2(Spacing.Slot), spacing = Spacing.S } } };
        var lime = ColorProvider.Get(Colors.Default.GreenLight);
        var view = new MatchCardView
        {
            activeRoot = new SceneObject("Match"), loadingRoot = new SceneObject("Loading"),
            tierIcon = PanelParts.Picture(Const.Sprites.UiArena1, KitColors.White), glow = PanelParts.Outline(lime.Fade(0.4f), Round.Card).sceneObject,
            participatedRoot = new SceneObject("Taking part"), participatedLabel = PanelParts.Text(Ink.SmallStrong with { color = lime }),
            titleLabel = PanelParts.Text(Ink.Heading),
            timerIcon = PanelParts.Sign(Sign.Clock, KitColors.White), timerLabel = PanelParts.Text(Ink.Small),
            timerValueLabel = PanelParts.Text(Ink.Title),
            lvlLabel = PanelParts.Text(Ink.Body), lvlValueLabel = PanelParts.Text(Ink.Strong, TextAlign.Right),
            tierLabel = PanelParts.Text(Ink.Body), tierValueLabel = PanelParts.Text(Ink.Strong, TextAlign.Right),
            tierButton = ButtonParts.IconButton(Sign.Shirt), rewardLabel = PanelParts.Text(Ink.Strong),
            rewardSlots = new ListViewPool<ItemSlotView> { template = ItemSlotView.template, parent = slots.transform },
            registerButton = ButtonParts.TextButton(), unregisterButton = ButtonParts.TextButton(ButtonKind.Second),
            lvlHintRoot = new SceneObject("Level"), lvlHintLabel = PanelParts.Text(Ink.Body, TextAlign.Center),
        };

        // The participation mark is a child of the card and not of activeRoot, so it stays in
        // sight during a reload.
        view.participatedRoot.children.Add(PanelParts.Fill(lime.Fade(0.16f), Round.Card).sceneObject.Everywhere());
        view.participatedRoot.children.Add(PanelParts.Outline(lime, Round.Card).sceneObject.Everywhere());
        var card = new SceneObject("Arena")
        {
            parts = { view },
            children =
            {
                PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card).sceneObject.Everywhere(), view.glow.Everywhere(),
                view.participatedRoot.Everywhere(),
            },
        };
        // Each cut takes a strip off this rect and leaves the remainder in it, so the order of the
        // cuts below is the layout: moving one shifts those that follow.
        var rest = new Rect(0, 0, size.X, size.Y).Inset(Spacing.L, Spacing.L);
        var head = rest.CutTop(IconSize, Spacing.L);
        card.children.Add(view.tierIcon.sceneObject.At(head.CutLeft(IconSize, Spacing.M)));
        // The icon has already been cut from the left. Of the 72 units of height the title takes
        // 42, and the participation label gets the remaining 30.
        card.children.Add(view.titleLabel.sceneObject.At(head.CutTop(42)));
        view.participatedRoot.children.Add(view.participatedLabel.sceneObject.At(head));

        // Cut from the bottom before the rows are cut from the top, so the buttons keep their
        // place however much the rows use.
        var bottom = rest.CutBottom(84, Spacing.M);
        // It covers the whole card, which is why rects cut in card coordinates can be used for its
        // children unchanged.
        card.children.Add(view.activeRoot.Everywhere());
        var parts = view.activeRoot.children;
        // Both buttons and the level hint share this one place. That works because exactly one is
        // visible: the hint below the required level, otherwise register or unregister depending
        // on participation.
        parts.Add(view.registerButton.sceneObject.At(bottom));
        parts.Add(view.unregisterButton.sceneObject.At(bottom));
        view.lvlHintRoot.children.Add(PanelParts.Fill(KitColors.Black.Fade(0.5f), Round.Card).sceneObject.Everywhere());
        view.lvlHintRoot.children.Add(PanelParts.Sign(Sign.Lock, ColorProvider.Get(Colors.Default.GreyLight)).sceneObject
            .Hanging(new Vector2(0, 0.5f), new Vector2(36), new Vector2(Spacing.L, 0)));
        view.lvlHintRoot.children.Add(view.lvlHintLabel);
        // The lock starts at Spacing.L and is 36 wide, so this left margin keeps the text clear of
        // it.
        view.lvlHintLabel.rect.Fill(Spacing.L + 36, 0, Spacing.M, 0);
        parts.Add(view.lvlHintRoot.At(bottom));

        var timer = rest.CutTop(112, Spacing.M);
        parts.Add(PanelParts.Fill(KitColors.Black.Fade(0.5f), Round.Card).sceneObject.At(timer));
        timer = timer.Inset(Spacing.L, 12);
        // The strip is as high as the inset panel; the square around its centre keeps the icon 48
        // by 48 and in the middle.
        parts.Add(view.timerIcon.sceneObject.At(Rect.Around(timer.CutLeft(48, Spacing.M).center, 48, 48)));
        parts.Add(view.timerLabel.sceneObject.At(timer.CutTop(32)));
        parts.Add(view.timerValueLabel.sceneObject.At(timer));

        var level = rest.CutTop(48);
        // In the rows, the value is cut from the right first and the caption takes what is left;
        // in the tier row the button goes before both.
        parts.Add(view.lvlValueLabel.sceneObject.At(level.CutRight(140, Spacing.S)));
        parts.Add(view.lvlLabel.sceneObject.At(level));
        var tier = rest.CutTop(Spacing.Touch, Spacing.M);
        parts.Add(view.tierButton.sceneObject.At(tier.CutRight(Spacing.Touch, Spacing.M)));
        parts.Add(view.tierValueLabel.sceneObject.At(tier.CutRight(40, Spacing.S)));
        parts.Add(view.tierLabel.sceneObject.At(tier));
        parts.Add(view.rewardLabel.sceneObject.At(rest.CutTop(40, Spacing.S)));
        // Placed last, so the rewards get all the height the strips above have left.
        parts.Add(slots.At(rest));

        // As long as it takes to ask, the place of the numbers is kept.
        card.children.Add(view.loadingRoot.Everywhere());
        // Starts over from the full card, since rest has been used up. The head is cut off and its
        // strip ignored, because icon and title stay visible while loading.
        var empty = new Rect(0, 0, size.X, size.Y).Inset(Spacing.L, Spacing.L);
        empty.CutTop(IconSize, Spacing.L);
        // The elements are evaluated from left to right: first the strip of the buttons at the
        // bottom, then one as high as the timer, then another of 112 over the rows.
        foreach (var place in (ReadOnlySpan<Rect>)[empty.CutBottom(84, Spacing.M), empty.CutTop(112, Spacing.M), empty.CutTop(112, Spacing.M)])
            view.loadingRoot.children.Add(PanelParts.Fill(KitColors.Black.Fade(0.25f), Round.Card).sceneObject.At(place));
        return view;
    }

    /// <summary>
    /// Notifications are raised by a click on the register button, so they appear there whatever
    /// their type.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => registerButton.transform.position;

    /// <summary>
    /// The presenter calls this on its rare tick while time is left, which spares the full
    /// OnChanged for a new number.
    /// </summary>
    public void OnTimer() => timerValueLabel.text = _presenter.timerValueLabel;

    public override void OnChanged()
    {
        participatedRoot.SetActive(_presenter.isParticipated);
        // Exactly one of the two roots is active, as both follow the same flag.
        activeRoot.SetActive(!_presenter.needLoading);
        loadingRoot.SetActive(_presenter.needLoading);
        glow.SetActive(_presenter.isGlowVisible);
        lvlHintRoot.SetActive(!_presenter.canParticipateByLvl);
        // The presenter may have worked out a new time during validation, so the text is copied
        // here too.
        OnTimer();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // Read once for the colours: if the level suffices later on, OnChanged removes the hint,
        // but icon and text keep their dimmed colours until the card is attached again.
        var canTakePart = _presenter.canParticipateByLvl;
        tierIcon.sprite = _lazyView.instance!.sprites.Get(_presenter.iconName);
        tierIcon.color = canTakePart ? KitColors.White : KitColors.White.Fade(0.3f);
        titleLabel.text = _presenter.titleLabel;
        titleLabel.color = ColorProvider.Get(canTakePart ? Colors.Default.White : Colors.Default.GreyLight);
        timerIcon.color = timerValueLabel.color = ColorProvider.Get(canTakePart ? Colors.Default.Orange : Colors.Default.GreyLight);
        participatedLabel.text = Lang.Tr(Terms.UiMatchRegisterCardParticipant);
        timerLabel.text = Lang.Tr(Terms.UiMatchRegisterCardTimer);
        (lvlLabel.text, lvlValueLabel.text) = (Lang.Tr(Terms.UiLevel), _presenter.level.ToPooledString());
        (tierLabel.text, tierValueLabel.text) = (Lang.Tr(Terms.UiMatchRegisterCardTier), _presenter.tier.ToPooledString());
        lvlHintLabel.text = Lang.Tr(Terms.NotifyLvlRequired, _presenter.level);
        rewardLabel.text = Lang.Tr(Terms.UiMatchRegisterCardReward);
        BindList(rewardSlots, _presenter.rewardSlots, needDetach: false);
        Bind(registerButton, _presenter.registerButton);
        Bind(unregisterButton, _presenter.unregisterButton);
        Bind(tierButton.onClick, _presenter.OnTierButtonClicked);
    }
}
