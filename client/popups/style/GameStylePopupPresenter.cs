/*
 * Offers the player two cards and returns the chosen one with its group as the popup's answer. The
 * group given to the constructor decides what the cards show. A click on a card goes through the
 * card's presenter to OnCardClicked, which keeps the choice in selected; the confirm button then
 * closes the popup with it. The cards hold no choice of their own: they compare themselves with
 * selected, so Validate marks them dirty along with the popup.
 */
using TarvexLib;

namespace Game;

public enum GameStyleGroup { None, A, B, C }

public enum GameStyleCardType { None, First, Second }

public readonly record struct GameStyleAnswer(GameStyleGroup group, GameStyleCardType cardType);

/// <summary>Asks new players which of two ways to play is theirs. Chance decides which two it offers, and only an answer closes it.</summary>
public sealed class GameStylePopupPresenter : TarvexPopupPresenter<GameStyleAnswer>
{
    public GameStylePopupPresenter(ISoundManager sound, IReactiveNodeSystem queue, GameStyleGroup group) : base(sound, queue)
    {
        // Must be set before the cards are made, because each card reads owner.group while it is
        // being constructed.
        this.group = group;
        button = new TarvexTextButtonPresenter(queue);
        cards = [new GameStyleCardPresenter(this, GameStyleCardType.First, queue), new GameStyleCardPresenter(this, GameStyleCardType.Second, queue)];
        SetImportant();
    }

    public GameStyleGroup group { get; }
    public IReadOnlyList<GameStyleCardPresenter> cards { get; }
    /// <summary>
    /// Null until a card is first clicked; after that it can change but does not become null again.
    /// </summary>
    public GameStyleCardPresenter? selected { get; private set; }

    /// <summary>Confirms the choice.</summary>
    public TarvexTextButtonPresenter button { get; }

    public string titleLabel => Lang.Tr(Terms.UiGameStyle);

    public void OnCardClicked(GameStyleCardPresenter card)
    {
        // A second click on the same card makes no sound and no redraw.
        if (card == selected)
            return;

        PlayClickSound();
        selected = card;
        SetDirty();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        button.SetText(Lang.Tr(Terms.UiContinueButton));
        Bind(button.onClick, OnConfirmClicked);
    }

    protected override void Validate()
    {
        base.Validate();
        button.SetEnabled(selected is not null);
        foreach (var card in cards)
            card.SetDirty();
    }

    private void OnConfirmClicked()
    {
        // Lets no answer through without a choice, even if a click should arrive while the button
        // is disabled.
        if (selected is null)
            return;

        PlayClickSound();
        Hide(new GameStyleAnswer(group, selected.type));
    }
}

public sealed class GameStyleCardPresenter(GameStylePopupPresenter owner, GameStyleCardType type, IReactiveNodeSystem queue)
    : TarvexSingleReactivePresenter(queue)
{
    /// <summary>
    /// The arms are tried from the top. A group of None falls through to the texts of C, and within
    /// a group a type other than First counts as the second.
    /// </summary>
    private readonly (string title, string desc, string sprite) _content = (owner.group, type) switch
    {
        (GameStyleGroup.A, GameStyleCardType.First) => (Terms.UiGameStyleGroupAFirst, Terms.UiGameStyleGroupAFirstDesc, Const.Sprites.QvrCoopR),
        (GameStyleGroup.A, _) => (Terms.UiGameStyleGroupASecond, Terms.UiGameStyleGroupASecondDesc, Const.Sprites.QvrPvpR),
        (GameStyleGroup.B, GameStyleCardType.First) => (Terms.UiGameStyleGroupBFirst, Terms.UiGameStyleGroupBFirstDesc, Const.Sprites.QvrSurvivalR),
        (GameStyleGroup.B, _) => (Terms.UiGameStyleGroupBSecond, Terms.UiGameStyleGroupBSecondDesc, Const.Sprites.QvrActionR),
        (_, GameStyleCardType.First) => (Terms.UiGameStyleGroupCFirst, Terms.UiGameStyleGroupCFirstDesc, Const.Sprites.QvrActionR),
        _ => (Terms.UiGameStyleGroupCSecond, Terms.UiGameStyleGroupCSecondDesc, Const.Sprites.QvrCoopR),
    };

    public GameStyleCardType type { get; } = type;
    public string titleLabel => Lang.Tr(_content.title);
    public string descLabel => Lang.Tr(_content.desc);
    public string spriteName => _content.sprite;
    public bool isSelected => owner.selected == this;
    public string choiceLabel => Lang.Tr(isSelected ? Terms.UiGameStyleSelected : Terms.UiGameStyleUnselected);

    public void OnClicked() => owner.OnCardClicked(this);
}
