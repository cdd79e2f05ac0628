/*
 * Asks for a rating in two dialogs, each made of a presenter that closes with a RateAnswer and a
 * view that builds the scene and ties its buttons to that presenter. The first offers two texts,
 * which answer Bad1 or Good; the second offers a row of stars, where a star's position is added to
 * Bad1. Build only makes the objects. The texts come from the presenter in OnAttached, so it has
 * to be in place by then.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Asks whether the player likes the game.</summary>
public sealed class RateFirstPopupPresenter : TarvexPopupPresenter<RateAnswer>
{
    public RateFirstPopupPresenter(ISoundManager sound, IReactiveNodeSystem queue) : base(sound, queue)
    {
        (badButton, goodButton) = (new TarvexTextButtonPresenter(queue), new TarvexTextButtonPresenter(queue));
        badButton.SetText(Lang.Tr(Terms.UiRate1Bad));
        goodButton.SetText(Lang.Tr(Terms.UiRate1Good));
    }

    public string title => Lang.Tr(Terms.UiRate1);
    public TarvexTextButtonPresenter badButton { get; }
    public TarvexTextButtonPresenter goodButton { get; }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(badButton.onClick, () => Answer(RateAnswer.Bad1));
        Bind(goodButton.onClick, () => Answer(RateAnswer.Good));
    }

    private void Answer(RateAnswer answer)
    {
        PlayClickSound();
        Hide(answer);
    }
}

/// <summary>Asks how much, in stars.</summary>
public sealed class RateSecondPopupPresenter(ISoundManager sound, IReactiveNodeSystem queue) : TarvexPopupPresenter<RateAnswer>(sound, queue)
{
    public string title => Lang.Tr(Terms.UiRate2);
    public string desc => Lang.Tr(Terms.UiRate2Text);

    /// <summary>
    /// Takes a finished answer: the view has already turned the star's position into a RateAnswer,
    /// and nothing is checked here.
    /// </summary>
    public void OnRateClicked(RateAnswer answer)
    {
        PlayClickSound();
        Hide(answer);
    }
}

public sealed class RateFirstPopupView : TarvexPopupView<RateFirstPopupPresenter>
{
    public required TextLabel title { get; init; }
    public required TarvexTextButton badButton { get; init; }
    public required TarvexTextButton goodButton { get; init; }

    public static SceneObject Build()
    {
        var view = new RateFirstPopupView { title = DialogParts.Title(), badButton = DialogParts.Button(ButtonKind.Second), goodButton = DialogParts.Button() };
        return DialogParts.Build(view, Sign.Heart, Colors.Default.Pink, [view.title], [view.badButton, view.goodButton]);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        title.text = _presenter.title;
        Bind(badButton, _presenter.badButton);
        Bind(goodButton, _presenter.goodButton);
    }
}

public sealed class RateSecondPopupView : TarvexPopupView<RateSecondPopupPresenter>
{
    private const float StarSize = 76;

    public required TextLabel title { get; init; }
    public required TextLabel desc { get; init; }

    /// <summary>From one star to five.</summary>
    public required TarvexButton[] stars { get; init; }

    public static SceneObject Build()
    {
        // Good is used as a number here and sets the length of the row: at 5, Range(0, 5) makes
        // five stars.
        var view = new RateSecondPopupView
        {
            title = DialogParts.Title(), desc = DialogParts.Message(),
            stars = [.. Enumerable.Range(0, (int)RateAnswer.Good).Select(_ => ButtonParts.IconButton(Sign.Star, ButtonKind.Buy))],
        };
        // A Vector2 made from one number has it on both axes, so a star is 76 by 76.
        foreach (var star in view.stars)
            star.sceneObject.rect.sizeDelta = new Vector2(StarSize);
        return DialogParts.Build(view, Sign.Star, Colors.Default.Yellow, [view.title, view.desc], view.stars);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (title.text, desc.text) = (_presenter.title, _presenter.desc);
        // i is a new variable on each pass, so a handler keeps the number of its own star: the
        // first answers Bad1 + 0, the third Bad1 + 2. The answers rest on the order of the array
        // and on RateAnswer's values running on without a gap from Bad1.
        foreach (var (i, star) in stars.Index())
            Bind(star.onClick, () => _presenter.OnRateClicked(RateAnswer.Bad1 + i));
    }
}
