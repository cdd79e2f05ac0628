/*
 * Lays out the window where a clan is founded or edited, and keeps its preview in step with the
 * presenter. Build makes the parts, cuts the content of the window into places for them and
 * returns the root, which carries the view. OnAttached then fills the fixed texts and fields and
 * binds inputs and buttons to the presenter. What the player types or picks goes to the presenter,
 * which marks itself dirty, and OnChanged reads the result back into the preview. One layout
 * serves both uses: isNew decides which counter is bound and whether the name can be typed.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>Shows at the left how the clan will look, and at the right what makes it so.</summary>
public sealed class ClanFormPopupView : TarvexPopupView<ClanFormPopupPresenter>, INotifyAreaView
{
    /// <summary>
    /// Width cut from the left of the window for the preview. It has to stay wider than EmblemSize
    /// plus the insets made in BuildPreview.
    /// </summary>
    private const float PreviewWidth = 400;
    private const float EmblemSize = 240;
    private const float FieldHeight = 72;
    private const float ButtonHeight = 84;

    private static readonly Vector2 Size = new(1300, 880);

    /// <summary>
    /// These members are required, so a part added here doesn't compile until Build sets it too.
    /// </summary>
    public required TextLabel title { get; init; }
    public required UserHealthPanelView healthPanel { get; init; }
    public required UserMoneyPanelView moneyPanel { get; init; }

    /// <summary>On the sign of the window.</summary>
    public required CounterView invitesCounter { get; init; }

    public required Image clanIcon { get; init; }
    public required TextLabel clanNameLabel { get; init; }
    public required TextLabel clanDescLabel { get; init; }
    public required TarvexTextButton requestButton { get; init; }
    public required CounterView requestCounter { get; init; }
    public required InputField nameInput { get; init; }
    public required TextLabel nameInputPlaceholder { get; init; }
    public required TextLabel cantChangeNameLabel { get; init; }
    public required InputField descInput { get; init; }
    public required TextLabel descInputPlaceholder { get; init; }
    public required TextLabel iconHeader { get; init; }
    public required TextLabel iconText { get; init; }
    public required ClanIconSelectorView clanIconSelectorView { get; init; }
    public required TextLabel clanAccessHeader { get; init; }
    public required TarvexButton clanAccessLeftButton { get; init; }
    public required TextLabel clanAccessLabel { get; init; }
    public required TarvexButton clanAccessRightButton { get; init; }
    public required TarvexTextButton cancelButton { get; init; }
    public required TarvexPriceButton createButton { get; init; }
    public required TarvexTextButton editButton { get; init; }

    /// <summary>
    /// Each Cut call takes a strip off the area and leaves the rest for the next one, so the order
    /// of the calls is the layout. Moving a line moves its part and what is cut after it.
    /// </summary>
    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.People);
        var view = new ClanFormPopupView
        {
            closeButton = window.closeButton, title = window.title, healthPanel = UserHealthPanelView.Build(), moneyPanel = UserMoneyPanelView.Build(),
            invitesCounter = CounterView.Build(), requestButton = ButtonParts.TextButton(ButtonKind.Second), requestCounter = CounterView.Build(),
            clanIcon = PanelParts.Sign(Sign.People, KitColors.White),
            clanNameLabel = PanelParts.Text(Ink.Title, TextAlign.Center), clanDescLabel = PanelParts.Paragraph(Ink.Body, TextAlign.Center),
            nameInput = InputParts.Input(TextValidation.ClanName), nameInputPlaceholder = InputParts.Placeholder(),
            cantChangeNameLabel = PanelParts.Text(Ink.Small), descInput = InputParts.Input(TextValidation.ClanDescription),
            descInputPlaceholder = InputParts.Placeholder(), iconHeader = PanelParts.Text(Ink.Heading), iconText = PanelParts.Text(Ink.Small),
            clanIconSelectorView = ClanIconSelectorView.Build(), clanAccessHeader = PanelParts.Text(Ink.Heading),
            clanAccessLeftButton = ButtonParts.IconButton(Sign.Back), clanAccessLabel = PanelParts.Text(Ink.Strong, TextAlign.Center),
            clanAccessRightButton = ButtonParts.IconButton(Sign.Next), cancelButton = ButtonParts.TextButton(ButtonKind.Second),
            createButton = ButtonParts.PriceButton(), editButton = ButtonParts.TextButton(),
        };

        // A child of the sign, so it moves with the sign and takes no room from the content.
        window.sign.sceneObject.children.Add(view.invitesCounter);
        window.AddPlayer(view.healthPanel, view.moneyPanel, x: 360);

        var area = window.content;
        // The preview takes its column first. What is cut afterwards shares the width that remains
        // at the right.
        BuildPreview(view, window.root, area.CutLeft(PreviewWidth, Spacing.Xxl));
        var parts = window.root.children;
        // Cut before the fields, so the buttons keep the bottom edge however many rows are cut
        // from the top.
        var buttons = area.CutBottom(ButtonHeight, Spacing.M).Columns(2, Spacing.M);
        parts.Add(view.cancelButton.sceneObject.At(buttons[0]));
        parts.Add(view.createButton.sceneObject.At(buttons[1]));
        // Same cell as the create button. The presenter makes one of the two visible: create for a
        // new clan, edit for an existing one.
        parts.Add(view.editButton.sceneObject.At(buttons[1]));

        // From here the rows go from top to bottom. The second number of a cut is the gap left
        // after it, so the hint with its small gap stays close to the name.
        parts.Add(InputParts.Field(view.nameInput, view.nameInputPlaceholder).At(area.CutTop(FieldHeight, Spacing.S)));
        parts.Add(view.cantChangeNameLabel.sceneObject.At(area.CutTop(32, Spacing.M)));
        parts.Add(InputParts.Field(view.descInput, view.descInputPlaceholder).At(area.CutTop(FieldHeight, Spacing.L)));
        parts.Add(view.iconHeader.sceneObject.At(area.CutTop(40)));
        parts.Add(view.iconText.sceneObject.At(area.CutTop(32, Spacing.M)));
        parts.Add(view.clanIconSelectorView.sceneObject.At(area.CutTop(ClanIconSelectorView.Height, Spacing.L)));
        var access = area.CutTop(Spacing.Touch);
        // The header takes two fifths of the row: of a row 800 wide, 320.
        parts.Add(view.clanAccessHeader.sceneObject.At(access.CutLeft(access.width * 0.4f, Spacing.M)));
        parts.Add(view.clanAccessLeftButton.sceneObject.At(access.CutLeft(Spacing.Touch)));
        parts.Add(view.clanAccessRightButton.sceneObject.At(access.CutRight(Spacing.Touch)));
        // Comes last in the row, because it fills what the header and both arrows have left.
        parts.Add(view.clanAccessLabel.sceneObject.At(access.Inset(Spacing.S, 0)));
        window.root.Add(view);
        return window.root;
    }

    /// <summary>
    /// The edit button shares its cell with the create button, so this place suits both uses of the
    /// window, and notifyType makes no difference.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => editButton.transform.position;

    /// <summary>
    /// Copies what the player can change. The texts that stay the same while the window is open are
    /// set once in OnAttached.
    /// </summary>
    public override void OnChanged()
    {
        // The presenter binds the selector's iconChangedSignal to SetDirty, so a click on an
        // emblem gets here too.
        clanIcon.sprite = UiWorld.FindSprite(IconExtensions.GetClanIconName((byte)_presenter.iconSelector.selectedClanImage));
        (clanNameLabel.text, clanDescLabel.text) = (_presenter.clanName, _presenter.clanDesc);
        clanAccessLabel.text = _presenter.clanAccessLabel;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        title.text = Lang.Tr(Terms.UiClan);
        nameInputPlaceholder.text = Lang.Tr(Terms.UiClanCreateEnterName);
        // For a new clan this is the rule for names and the warning that the name is final; for an
        // existing clan, the warning alone.
        cantChangeNameLabel.text = _presenter.nameHintLabel;
        descInputPlaceholder.text = Lang.Tr(Terms.UiClanCreateEnterDesc);
        iconHeader.text = Lang.Tr(Terms.UiClanCreateIconTitle);
        iconText.text = Lang.Tr(Terms.UiClanCreateIconDesc);
        clanAccessHeader.text = Lang.Tr(Terms.UiClanAccess);
        // Both fields get their text before their handlers are bound below, so an existing clan
        // opens with its own name and description in them.
        nameInput.SetSilently(_presenter.clanName);
        // The name can be typed while the clan is new. Later the field just shows it, in grey.
        nameInput.isInteractable = nameInput.isAwaited = _presenter.isNew;
        nameInput.next = descInput;
        nameInput.label.color = _presenter.isNew ? KitColors.White : ColorProvider.Get(Colors.Default.Grey);
        descInput.SetSilently(_presenter.clanDesc);
        Bind(nameInput.onChanged, _presenter.OnNameChanged);
        Bind(nameInput.onRefused, _presenter.OnNameRefused);
        Bind(descInput.onChanged, _presenter.OnDescChanged);
        // Both arrows call the same method. It switches between private and public, so with two
        // values either direction leads to the other one.
        Bind(clanAccessLeftButton.onClick, _presenter.OnClanAccessClicked);
        Bind(clanAccessRightButton.onClick, _presenter.OnClanAccessClicked);
        Bind(healthPanel, _presenter.healthPanel);
        Bind(moneyPanel, _presenter.moneyPanel);
        // The other counter needs no such line: it sits on the request button, which the presenter
        // hides for a new clan.
        invitesCounter.sceneObject.SetActive(_presenter.isNew);
        // The presenter has one counter and the window two places for it: the sign for a new clan,
        // the request button for an existing one.
        Bind(_presenter.isNew ? invitesCounter : requestCounter, _presenter.counter);
        Bind(requestButton, _presenter.requestButton);
        Bind(clanIconSelectorView, _presenter.iconSelector);
        Bind(cancelButton, _presenter.cancelButton);
        Bind(createButton, _presenter.createButton);
        Bind(editButton, _presenter.editButton);
    }

    /// <summary>
    /// Fills the left column. The caller's area isn't touched by the cuts made here, since the
    /// rectangle is passed by value.
    /// </summary>
    private static void BuildPreview(ClanFormPopupView view, SceneObject root, Rect area)
    {
        root.children.Add(PanelParts.Fill(KitColors.Black.Fade(0.5f), Round.Card).sceneObject.At(area));
        area = area.Inset(Spacing.L, Spacing.Xl);
        // The strip is as wide as the column, so a square of 240 by 240 is set around its centre
        // to keep the emblem from being stretched.
        root.children.Add(view.clanIcon.sceneObject.At(Rect.Around(area.CutTop(EmblemSize, Spacing.L).center, EmblemSize, EmblemSize)));
        view.requestButton.sceneObject.children.Add(view.requestCounter);
        // Cut from the bottom before the texts are placed, so the description ends above the
        // button.
        root.children.Add(view.requestButton.sceneObject.At(area.CutBottom(Spacing.Touch, Spacing.M)));
        root.children.Add(view.clanNameLabel.sceneObject.At(area.CutTop(56, Spacing.M)));
        // Takes the height that is left between the name and the button.
        root.children.Add(view.clanDescLabel.sceneObject.At(area));
    }
}
