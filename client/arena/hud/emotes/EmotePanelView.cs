/*
 * Builds a row of emote buttons beside a toggle button and slides it open or shut. The presenter
 * owns isOpened; OnUpdate moves _openShare towards it frame by frame, and Fold turns that share
 * into scale, place, alpha and what can be clicked. Clicks only tell the presenter, so the row
 * moves once isOpened has changed.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class EmotePanelView : TarvexView<EmotePanelPresenter>
{
    private const float FoldTime = 0.2f;
    private const float SlideWidth = 60;
    private const float ButtonSize = Spacing.Touch;

    /// <summary>
    /// The order matters: Build makes one button for each entry, and OnAttached zips the buttons
    /// with the same entries to give each its activity.
    /// </summary>
    private static readonly (ActivityType type, Sign sign)[] Emotes =
    [
        (ActivityType.EmoteSadness, Sign.Drop), (ActivityType.EmoteHi, Sign.Hand), (ActivityType.EmoteJoy, Sign.Heart),
        (ActivityType.EmoteDance1, Sign.Music), (ActivityType.EmoteDance2, Sign.Star),
    ];

    /// <summary>
    /// From 0, folded, to 1, open. Written only by Fold, so that the looks and the share agree.
    /// </summary>
    private float _openShare;

    public required TarvexButton toggleButton { get; init; }
    public required IReadOnlyList<TarvexButton> emoteButtons { get; init; }
    public required PoopButtonView poopButton { get; init; }
    public required RectTransform moveRoot { get; init; }
    public required CanvasGroup buttonsCanvasGroup { get; init; }

    public static EmotePanelView Build()
    {
        var (row, group, poop) = (new SceneObject("Emotes"), new CanvasGroup(), PoopButtonView.Build());
        row.Add(group);
        var view = new EmotePanelView
        {
            toggleButton = HudParts.RoundButton(Sign.Person), emoteButtons = [.. Emotes.Select(emote => HudParts.RoundButton(emote.sign))], poopButton = poop,
            moveRoot = row.rect, buttonsCanvasGroup = group,
        };
        foreach (var (i, button) in view.emoteButtons.Select(button => button.sceneObject).Append(poop.sceneObject).Index())
            row.children.Add(button.At(new(i * (ButtonSize + Spacing.S), 0, ButtonSize, ButtonSize)));

        // One cell more than there are emotes, for the belly button that is appended after them.
        var width = (Emotes.Length + 1) * (ButtonSize + Spacing.S);
        _ = new SceneObject("Emote panel")
        {
            parts = { view },
            children = { row.At(new(ButtonSize + Spacing.M, 0, width, ButtonSize)), view.toggleButton.sceneObject.At(new(0, 0, ButtonSize, ButtonSize)) },
        };
        return view;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // Goes straight to the end state, so a panel that is already open does not slide in.
        Fold(_presenter.isOpened ? 1 : 0);
        Bind(toggleButton.onClick, _presenter.OnToogleClicked);
        Bind(poopButton, _presenter.poopButtonPresenter);
        foreach (var (button, (type, _)) in emoteButtons.Zip(Emotes))
            Bind(button.onClick, () => _presenter.OnEmoteClicked(type));
    }

    protected override void OnUpdate()
    {
        var goal = _presenter?.isOpened == true ? 1 : 0;
        // The factor (goal - 0.5) * 2 is 1 or -1, the direction. A frame of 0.05 s moves the share
        // by 0.05 / 0.2 = 0.25, so four of them open the row. The clamp makes it land on exactly 0
        // or 1, which this comparison and those in Fold rely on.
        if (_openShare != goal)
            Fold(Math.Clamp(_openShare + (goal - 0.5f) * 2 * Time.deltaTime / FoldTime, 0, 1));
    }

    private void Fold(float openShare)
    {
        _openShare = openShare;
        moveRoot.transform.localScale = new Vector3(openShare > 0 ? 1 : 0);
        // At share 1 the last term is 0; at 0.5 the row is 30 to the left of its open place.
        moveRoot.SetAnchoredPositionX(ButtonSize + Spacing.M + moveRoot.size.X / 2 - (1 - openShare) * SlideWidth);
        buttonsCanvasGroup.alpha = openShare;
        // While it folds, nothing can be hit.
        buttonsCanvasGroup.isInteractable = openShare == 1;
        // Off during the slide, so a click cannot turn it round halfway.
        toggleButton.isEnabled = openShare is 0 or 1;
    }
}

public sealed class PoopButtonView : TarvexSmartButtonView<PoopButtonPresenter>
{
    public required Image barImage { get; init; }

    public static PoopButtonView Build()
    {
        var face = HudParts.Face();
        var view = new PoopButtonView { contentRoot = face, hasScale = true, barImage = HudParts.Ring(ColorProvider.Get(Colors.Default.Orange)) };
        face.children.Add(PanelParts.Sign(Sign.Swirl, KitColors.White).sceneObject.Everywhere(16));
        face.children.Add(view.barImage);
        _ = new SceneObject("Belly") { parts = { view }, children = { face } };
        return view;
    }

    public override void OnChanged()
    {
        base.OnChanged();
        // A count of 2, where 3 is full, fills two thirds of the ring; the presenter caps it at 1.
        barImage.SetFillAmount(_presenter.barNormalizedValue);
    }
}
