/*
 * Draws one inventory cell and hands clicks, hovering and drags to its SlotPresenter. A cell
 * starts out locked: Build leaves the padlock visible, OnAttached hides it, and OnDetached brings
 * it back. In between, OnChanged copies the presenter's state to the picture, frames and icons.
 * What selecting or dropping means is decided by the presenter and the SlotsManager, not here.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>A cell that shows a padlock while no slot belongs to it.</summary>
public sealed class SlotView : ReadOnlySlotView<SlotPresenter>, IPointerClick, IPointerEnter, IPointerExit, IDrag, IDrop
{
    private const float UnusableAlpha = 0.3f;
    private const float GhostAlpha = 0.3f;

    public static readonly Template template = new("Slot", Build);

    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required CanvasGroup canvasGroup { get; init; }
    public required CanvasGroup pictureGroup { get; init; }
    public required Image backIcon { get; init; }
    public required TextLabel emptyLabel { get; init; }
    public required SceneObject lockedIcon { get; init; }
    public required SceneObject safePocketGO { get; init; }
    public required SceneObject selectedFrame { get; init; }
    public required SceneObject highlightFrame { get; init; }
    public required TutorElement tutorElement { get; init; }

    /// <summary>
    /// The press time is a pair of earliest and latest moments, from which the presenter tells a
    /// double click from two single ones.
    /// </summary>
    public void OnPointerClick(Pointer pointer) => _presenter?.OnClicked(pointer.pressTime);

    /// <summary>
    /// This also comes when nothing is being dragged. The presenter only remembers it, and
    /// highlights the cell if a drag from another slot is under way and the stack would fit.
    /// </summary>
    public void OnPointerEnter(Pointer pointer) => _presenter?.SetUnderDrag(true);

    public void OnPointerExit(Pointer pointer) => _presenter?.SetUnderDrag(false);

    public void OnBeginDrag(Pointer pointer)
    {
        // Otherwise the press that began the drag would still become a long tap and open a tooltip
        // over it.
        ForgetTap();
        _presenter?.OnDragStarted();
    }

    public void OnDrag(Pointer pointer) => ForgetTap();

    /// <summary>
    /// Goes to the cell under the pointer, whereas OnEndDrag belongs to the cell where the drag
    /// began. The drop has to come first, because ending the drag switches off the drag mode that
    /// OnDropped checks.
    /// </summary>
    public void OnDrop(Pointer pointer) => _presenter?.OnDropped();

    public void OnEndDrag(Pointer pointer) => _presenter?.OnDragEnded();

    public override void OnChanged()
    {
        base.OnChanged();
        canvasGroup.alpha = _presenter.isInteractive ? 1 : UnusableAlpha;
        // An unusable cell is dimmed and takes no touches. Empty cells count as interactive, so
        // they can still receive a drop.
        canvasGroup.catchesTouches = _presenter.isInteractive;
        // Fades only the picture, so the cell stays in place while its item is held.
        pictureGroup.alpha = _presenter.isDragged ? GhostAlpha : 1;
        // A dragged slot is also the selected one, so the frame has to be switched off explicitly
        // during a drag.
        selectedFrame.SetActive(_presenter is { isSelected: true, isDragged: false });
        highlightFrame.SetActive(_presenter.isHighlightVisible);
        safePocketGO.SetActive(_presenter.isSafePocketVisible);
        emptyLabel.text = _presenter.item is null ? _presenter.emptyLabel : "";
        backIcon.sceneObject.SetActive(_presenter.item is null && _presenter.backIcon != "");
        // The sprite is looked up only while the icon is shown, so an empty name never gets that
        // far.
        if (backIcon.sceneObject.isActive)
            backIcon.sprite = _lazyView.instance!.sprites.Get(_presenter.backIcon);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        lockedIcon.SetActive(false);
        // Ties the tutorial's element to the slot shown now. OnDetached clears it, so that a
        // locked cell does not keep the id of its former slot.
        tutorElement.id = TutorElementName.OfSlot(_presenter.slot);
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        tutorElement.id = "";
        // From here on, everything that OnChanged may have set is put back by hand. A new visual
        // state added there needs its reset here too, or a locked cell would keep showing it.
        picture.Show(null, "", null);
        (canvasGroup.alpha, canvasGroup.catchesTouches, pictureGroup.alpha) = (1, true, 1);
        // No slot belongs to the cell any more, so it looks as it did when it was built.
        lockedIcon.SetActive(true);
        emptyLabel.text = "";
        foreach (var mark in (ReadOnlySpan<SceneObject>)[selectedFrame, highlightFrame, safePocketGO, backIcon.sceneObject])
            mark.SetActive(false);
    }

    private static SceneObject Build()
    {
        var green = ColorProvider.Get(Colors.Default.GreenLight);
        var picture = ItemPicture.template.Create();
        var (group, surface) = (new CanvasGroup(), new Image { color = default });
        // There are two groups: one on the whole cell for dimming and touches, and one on the
        // picture alone for the ghost of a dragged item.
        var view = new SlotView
        {
            picture = picture.Get<ItemPicture>()!, pictureGroup = picture.Add(new CanvasGroup()), canvasGroup = group,
            tutorElement = new TutorElement(),
            backIcon = PanelParts.Sign(Sign.Plus, ColorProvider.Get(Colors.Slot.Empty).Fade(0.35f)),
            emptyLabel = PanelParts.Text(Ink.Small, TextAlign.Center),
            safePocketGO = new SceneObject("Safe")
            {
                children =
                {
                    PanelParts.Fill(KitColors.Black.Fade(0.7f), Round.Small).sceneObject.Everywhere(),
                    PanelParts.Sign(Sign.Shield, KitColors.White).sceneObject.Everywhere(5),
                },
            },
            lockedIcon = new SceneObject("Locked")
            {
                children =
                {
                    PanelParts.Fill(KitColors.Black.Fade(0.55f), Round.Slot).sceneObject.Everywhere(),
                    PanelParts.Sign(Sign.Lock, ColorProvider.Get(Colors.Default.Ashe)).sceneObject.Everywhere(31),
                },
            },
            selectedFrame = new SceneObject("Selected")
            {
                children =
                {
                    PanelParts.Outline(green, Round.Slot).sceneObject.Everywhere(), PanelParts.Outline(green, Round.Slot).sceneObject.Everywhere(-3),
                    PanelParts.Outline(green, Round.Card).sceneObject.Everywhere(-5),
                },
            },
            highlightFrame = new SceneObject("Target")
            {
                children =
                {
                    PanelParts.Fill(green.Fade(0.16f), Round.Slot).sceneObject.Everywhere(), PanelParts.Outline(green, Round.Slot).sceneObject.Everywhere(),
                },
            },
        };
        view.safePocketGO.Hanging(Vector2.Zero, new Vector2(32), new Vector2(Spacing.Xs, Spacing.L));
        // These marks wait for OnChanged to show them. The padlock is left on, since a new cell
        // has no slot yet.
        view.safePocketGO.SetActive(false);
        view.selectedFrame.SetActive(false);
        view.highlightFrame.SetActive(false);
        view.backIcon.sceneObject.SetActive(false);
        // The view changes these objects through its properties, so the ones added here must be
        // the same instances that it holds.
        return new SceneObject
        {
            parts = { view, surface, group, view.tutorElement },
            children =
            {
                picture.Everywhere(), view.emptyLabel.sceneObject.Everywhere(Spacing.Xs), view.backIcon.sceneObject.Everywhere(24),
                view.lockedIcon.Everywhere(), view.safePocketGO, view.highlightFrame.Everywhere(),
                view.selectedFrame.Everywhere(),
            },
        };
    }
}
