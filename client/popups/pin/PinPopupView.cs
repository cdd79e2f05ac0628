/*
 * Lays out and fills the popup that opens for a place on the map. Build creates the scene tree,
 * cutting the window's content into a left column with picture and description, a right column
 * with facts or match timers, and a bottom strip for the solo or clan choice and the enter button.
 * It keeps some of those rects in fields, since OnAttached moves the description, button and loot
 * grid to suit the presenter. OnAttached also writes what holds while the popup is open; OnChanged
 * and the two timer methods write what may change meanwhile.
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

public sealed class PinPopupView : TarvexPopupView<PinPopupPresenter>, IPinPopupView, INotifyAreaView
{
    /// <summary>
    /// Counts the images, the cells of their row and the figure given to FillItemBar, so all three
    /// stay in step when it changes.
    /// </summary>
    private const int Dots = 20;
    private const float DotSize = 16;
    /// <summary>
    /// Width of the right column, and of the enter button when the toggle is shown, so that the
    /// button then sits under that column and clear of the toggle.
    /// </summary>
    private const float FactsWidth = 512;
    /// <summary>
    /// Used in two places that must agree: BuildPlace cuts this much off for the picture, and Build
    /// starts _descArea the same distance down, plus the Spacing.M gap.
    /// </summary>
    private const float PictureHeight = 384;
    private static readonly Vector2 Size = new(1240, 760);
    private static readonly Ink BadgeInk = Ink.SmallStrong with { color = KitColors.Black };

    /// <summary>
    /// Must have an instance by the time OnAttached asks it for sprites.
    /// </summary>
    private QzInject.Lazy<TarvexAppView> _lazyView;
    /// <summary>
    /// The right column, in window coordinates. The description takes it over in a place with no
    /// loot, power or matches.
    /// </summary>
    private Rect _factsArea;
    private Rect _descArea;
    /// <summary>
    /// Measured from the corner of infoRoot, not of the window, because the loot grid is a child of
    /// infoRoot.
    /// </summary>
    private Rect _lootArea;
    private Rect _buttonArea;

    public required Image sign { get; init; }
    public required TextLabel locNameLabel { get; init; }
    public required TextLabel locDescLabel { get; init; }
    public required Image locImage { get; init; }

    /// <summary>What always says the same, with its term.</summary>
    public required IReadOnlyList<(TextLabel label, string term)> captions { get; init; }

    public required SceneObject pvpRoot { get; init; }
    public required SceneObject pveRoot { get; init; }
    public required SceneObject safeZoneRoot { get; init; }
    public required SceneObject infoRoot { get; init; }
    public required SceneObject powerRoot { get; init; }
    public required TextLabel powerValueLabel { get; init; }
    public required SceneObject lootAmountRoot { get; init; }
    public required Image[] lootAmountDots { get; init; }
    public required TextLabel lootLabel { get; init; }
    public required SceneObject lootRoot { get; init; }
    public required ListViewPool<ItemSlotView> slots { get; init; }
    public required SceneObject timerRoot { get; init; }
    public required TextLabel timerDescLabel { get; init; }
    public required TextLabel timerLabel { get; init; }
    public required SceneObject matchRoot { get; init; }
    public required TextLabel[] matchTimerLabels { get; init; }
    public required SceneObject notifyRoot { get; init; }
    public required TextLabel notifyLabel { get; init; }
    public required TarvexTextButton enterButton { get; init; }
    public required ListViewPool<BaseIconTabButtonView> pinToogle { get; init; }
    public required RoomPanelView roomPanel { get; init; }

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Map);
        var toogle = new SceneObject("Alone or together");
        var loot = new SceneObject("Loot") { parts = { new GridLayout { cellSize = new Vector2(Spacing.Slot), spacing = Spacing.S } } };
        // The view receives this very list, while Flag and Caption go on adding to it until Build
        // ends. OnAttached translates every entry, so a label made through either needs no other
        // code for its text.
        var captions = new List<(TextLabel label, string term)>();
        var (clock, timerDesc, timer) = (PanelParts.Sign(Sign.Clock, KitColors.Black), OnBadge(), OnBadge());
        clock.rect.sizeDelta = new Vector2(24);
        var view = new PinPopupView
        {
            closeButton = window.closeButton, sign = window.sign, locNameLabel = window.title,
            locDescLabel = PanelParts.Paragraph(Ink.Body),
            locImage = PanelParts.Picture(Const.Sprites.ImageEventPopup, KitColors.White), captions = captions,
            pvpRoot = Flag(Terms.UiMapPvp, Colors.Default.Pink), pveRoot = Flag(Terms.UiMapPve, Colors.Default.Orange),
            safeZoneRoot = Flag(Terms.UiMapSafeZone, Colors.Rare.Second),
            infoRoot = new SceneObject("Facts"), powerRoot = new SceneObject("Power"),
            powerValueLabel = PanelParts.Text(Ink.Heading, TextAlign.Right),
            lootAmountRoot = new SceneObject("Loot amount"),
            lootAmountDots = [.. Enumerable.Range(0, Dots).Select(_ => PanelParts.Picture("circle", KitColors.White))],
            lootLabel = PanelParts.Text(Ink.Heading), lootRoot = loot,
            slots = new ListViewPool<ItemSlotView> { template = ItemSlotView.template, parent = loot.transform },
            timerRoot = PanelParts.Badge(ColorProvider.Get(Colors.Default.Orange), clock, timerDesc, timer), timerDescLabel = timerDesc,
            timerLabel = timer,
            matchRoot = new SceneObject("Matches"), matchTimerLabels = [.. Enumerable.Range(0, PinPopupPresenter.MatchCount).Select(_ => Time())],
            notifyRoot = new SceneObject("Refusal"), notifyLabel = PanelParts.Text(Ink.Strong), enterButton = ButtonParts.TextButton(),
            pinToogle = new ListViewPool<BaseIconTabButtonView> { template = BaseIconTabButtonView.template, parent = toogle.transform },
            roomPanel = RoomPanelView.Build(),
        };
        view.powerValueLabel.hasTags = true;

        // Order matters, because each Cut call shrinks the rect it is called on and returns the
        // piece cut off: the bottom strip goes first, then the facts column, and what is left in
        // rest is the left column.
        var rest = window.content;
        var bottom = rest.CutBottom(88, Spacing.L);
        window.root.Add(view);
        view.enterButton.OfferToTutor(TutorElementName.PinPopup_SoloEnterButton);
        window.root.children.Add(view.enterButton);
        window.root.children.Add(Card(view.notifyRoot, Sign.Lock, Colors.Default.GreyLight, bottom, view.notifyLabel));
        view._buttonArea = bottom;

        var facts = rest.CutRight(FactsWidth, Spacing.Xl);
        // Two cells and one gap fill the left column exactly: were it 600 wide and the gap 10,
        // each side would be 295.
        toogle.Add(new GridLayout { cellSize = new Vector2((rest.width - Spacing.S) / 2, bottom.height), spacing = Spacing.S });
        window.root.children.Add(toogle.At(bottom with { width = rest.width }));
        (view._factsArea, view._descArea) =
            (facts, rest with { y = rest.y + PictureHeight + Spacing.M, height = rest.height - PictureHeight - Spacing.M });
        view.BuildPlace(window.root, rest);
        // Starts where the description does but spans the whole content width, which is why
        // OnChanged hides the description while the panel is visible.
        window.root.children.Add(view.roomPanel.sceneObject.At(view._descArea with { width = window.content.width }));
        window.root.children.Add(view.infoRoot.At(facts));
        window.root.children.Add(view.matchRoot.At(facts));
        // Both roots already stand at the column's place, so their children are laid out from
        // zero; keeping the offset would count it twice.
        facts = new Rect(0, 0, facts.width, facts.height);
        view.BuildFacts(facts, Caption);
        view.BuildMatches(facts, Caption);
        return window.root;

        TextLabel Caption(Ink ink, string term)
        {
            var label = PanelParts.Text(ink);
            captions.Add((label, term));
            return label;
        }

        SceneObject Flag(string term, string color)
        {
            var label = OnBadge();
            captions.Add((label, term));
            return PanelParts.Badge(ColorProvider.Get(color), label);
        }
    }

    /// <summary>
    /// The type is ignored: every notice points at the enter button.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType) => enterButton.transform.position;

    public override void OnChanged()
    {
        notifyRoot.SetActive(_presenter.notifyLabel != "");
        notifyLabel.text = _presenter.notifyLabel;
        locDescLabel.sceneObject.SetActive(!_presenter.roomPanel.isVisible);
        OnTimerUpdate();
        OnMatchTimersUpdate();
    }

    public void OnTimerUpdate()
    {
        timerRoot.SetActive(_presenter.isTimerVisible);
        timerLabel.text = _presenter.timerLabel;
    }

    public void OnMatchTimersUpdate()
    {
        // Runs on every OnChanged, even with the match panel hidden, so the presenter must hold at
        // least as many texts as there are labels.
        foreach (var (i, label) in matchTimerLabels.Index())
            label.text = _presenter.matchTimerLabels[i];
    }

    /// <summary>
    /// Values set here are not read again by OnChanged, so anything that can change while the popup
    /// is open belongs there instead.
    /// </summary>
    protected override void OnAttached()
    {
        base.OnAttached();
        var sprites = _lazyView.instance!.sprites;
        sign.sprite = sprites.Get(_presenter.signName);
        locImage.sprite = sprites.Get(_presenter.locImageName);
        (locNameLabel.text, locDescLabel.text) = (_presenter.locNameLabel, _presenter.locDescLabel);
        foreach (var (label, term) in captions)
            label.text = Lang.Tr(term);
        pvpRoot.SetActive(_presenter.isPvp);
        pveRoot.SetActive(_presenter.isPve);
        safeZoneRoot.SetActive(_presenter.isSafeZone);
        powerRoot.SetActive(_presenter.isPowerPanelVisible);
        powerValueLabel.text = _presenter.powerValueLabel;
        timerDescLabel.text = _presenter.timerDescLabel;
        infoRoot.SetActive(!_presenter.isMatchPanelVisible);
        matchRoot.SetActive(_presenter.isMatchPanelVisible);
        lootAmountRoot.SetActive(_presenter.isLootAmountVisible);
        // The cast drops any fraction, so an amount of 7.9 is passed as 7.
        lootAmountDots.FillItemBar(
            (int)_presenter.lootAmount, Dots, ColorProvider.Get(Colors.Default.GreenLight), ColorProvider.Get(Colors.Default.Ashe));
        ShowLoot();

        // Peaceful places have nothing else to tell.
        var isAlone = !_presenter.hasLoot && !_presenter.isPowerPanelVisible && !_presenter.isMatchPanelVisible;
        // Any one of the three keeps the description under the picture: a place that shows only
        // power has isAlone false and uses _descArea.
        locDescLabel.sceneObject.At(isAlone ? _factsArea : _descArea);
        Bind(enterButton, _presenter.enterButton);

        // Cut from a copy, so _buttonArea keeps the full strip. Without the toggle the button
        // takes all of it; with the toggle, only the right 512. The refusal card gets the same
        // rect as the button.
        var button = _buttonArea;
        if (_presenter.isToogleVisible)
            button = button.CutRight(FactsWidth);
        enterButton.sceneObject.At(button);
        notifyRoot.At(button);
        BindList(pinToogle, _presenter.isToogleVisible ? _presenter.pinToogle.sides : [], needDetach: false);
        Bind(roomPanel, _presenter.roomPanel);
    }

    private static TextLabel OnBadge() => PanelParts.Text(BadgeInk, fit: TextFit.Free);

    private static SceneObject Badges(params ReadOnlySpan<SceneObject> badges)
    {
        var row = new SceneObject("Badges") { parts = { new StackLayout { isHorizontal = true, spacing = Spacing.S } } };
        foreach (var badge in badges)
            row.children.Add(badge);
        return row;
    }

    private static TextLabel Time() =>
        PanelParts.Text(Ink.Strong with { color = ColorProvider.Get(Colors.Default.Orange) }, TextAlign.Right);

    /// <summary>
    /// Each text gets the same rect, starting right of the 36 wide sign, so a card with two texts
    /// relies on alignment to keep them apart: in a match card the timer is aligned right, away
    /// from the name.
    /// </summary>
    private static SceneObject Card(SceneObject card, Sign sign, string color, Rect place, params ReadOnlySpan<TextLabel> texts)
    {
        card.children.Add(PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card).sceneObject.Everywhere());
        card.children.Add(PanelParts.Sign(sign, ColorProvider.Get(color)).sceneObject
            .Hanging(new Vector2(0, 0.5f), new Vector2(36), new Vector2(Spacing.L, 0)));
        foreach (var text in texts)
        {
            card.children.Add(text);
            text.rect.Fill(Spacing.L + 36 + Spacing.M, 0, Spacing.L, 0);
        }

        return card.At(place);
    }

    private void BuildPlace(SceneObject window, Rect area)
    {
        // Children go in from back to front: the image, inset by 1 under the outline, then the
        // corners, the outline and the badges.
        var picture = area.CutTop(PictureHeight, Spacing.M);
        window.children.Add(locImage.sceneObject.At(picture.Inset(1, 1)));
        window.children.Add(PanelParts.Picture($"corners{Round.Card}", ColorProvider.Get(Colors.Default.GreyDark)).sceneObject.At(picture));
        window.children.Add(PanelParts.Outline(ColorProvider.Get(Colors.Default.Ashe), Round.Card).sceneObject.At(picture));
        var badges = picture.Inset(Spacing.M, Spacing.M);
        // Both rows come from the same inset rect. The upper one takes a copy with a height of 36,
        // which leaves the rect whole for the lower row to be cut from its bottom.
        window.children.Add(Badges(pvpRoot, pveRoot, safeZoneRoot).At(badges with { height = 36 }));
        window.children.Add(Badges(timerRoot).At(badges.CutBottom(36)));
        window.children.Add(locDescLabel);
    }

    /// <summary>What one needs there, and what one gets.</summary>
    private void BuildFacts(Rect area, Func<Ink, string, TextLabel> caption)
    {
        var row = new Rect(0, 0, area.width, 72).Inset(Spacing.L, 0);
        powerRoot.children.Add(PanelParts.Fill(KitColors.Black, Round.Card).sceneObject.Everywhere());
        // The value takes 140 from the right first, which shrinks row, and the caption gets the
        // rest; swapping the two lines would let the caption run under the value.
        powerRoot.children.Add(powerValueLabel.sceneObject.At(row.CutRight(140)));
        powerRoot.children.Add(caption(Ink.Strong, Terms.UiMapPower).sceneObject.At(row));
        infoRoot.children.Add(powerRoot.At(area.CutTop(72, Spacing.L)));

        row = new Rect(0, 0, area.width, DotSize);
        foreach (var (i, image) in lootAmountDots.Index())
            lootAmountRoot.children.Add(image.sceneObject.At(row.Cell(i, Dots, new Vector2(DotSize), Spacing.S)));
        infoRoot.children.Add(lootLabel.sceneObject.At(area.CutTop(40, Spacing.S)));
        // Still includes the strip where the dots lie; ShowLoot takes it off only when they are
        // visible.
        _lootArea = area;
        infoRoot.children.Add(lootAmountRoot.At(area with { height = DotSize }));
        infoRoot.children.Add(lootRoot);
    }

    private void BuildMatches(Rect area, Func<Ink, string, TextLabel> caption)
    {
        string[] names = [Terms.UiMatchRegisterCardArena1, Terms.UiMatchRegisterCardArena2, Terms.UiMatchRegisterCardArena3];
        // Each CutTop takes the next strip, 72 high, so the cards stack downwards. Zip stops at
        // the shorter list, so raising MatchCount also needs a name here, or the extra label gets
        // no card.
        foreach (var (name, label) in names.Zip(matchTimerLabels))
            matchRoot.children.Add(Card(
                new SceneObject("Match"), Sign.Trophy, Colors.Default.Orange, area.CutTop(72, Spacing.S), caption(Ink.Body, name), label));
    }

    private void ShowLoot()
    {
        lootLabel.text = _presenter.lootLabel;
        lootLabel.SetSafeActive(_presenter.hasLoot || _presenter.isLootAmountVisible);
        // With the dots visible the grid starts DotSize plus Spacing.L lower; otherwise it takes
        // their strip too. A local copy is cut, since cutting the field would push the grid
        // further down on each attach.
        var area = _lootArea;
        if (_presenter.isLootAmountVisible)
            area.CutTop(DotSize, Spacing.L);
        lootRoot.At(area);
        BindList(slots, _presenter.slots, needDetach: false);
    }
}
