/*
 * Draws one recipe card and passes its clicks to the presenter. Build makes the scene tree once
 * per card as the template's factory; OnAttached then fills in what stays the same for a
 * presenter, and OnChanged redraws what UpdateCard and the player's choice can alter. The picture
 * and name share a face that fades, while the marks and the note lie outside it.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class CraftCardView : TarvexView<CraftCardPresenter>
{
    /// <summary>
    /// The lists that hold these cards take their cell height from here, so the offsets in Build
    /// must fit within it.
    /// </summary>
    public const float Height = 236;

    /// <summary>
    /// For cards that are completed or blocked.
    /// </summary>
    private const float OffAlpha = 0.5f;
    private const float PictureSize = 116;

    public static readonly Template template = new("Recipe card", Build);

    public required TarvexButton button { get; init; }
    public required SceneObject selectedGo { get; init; }
    public required ItemPicture picture { get; init; }
    public required TextLabel nameLabel { get; init; }
    public required TextLabel noteLabel { get; init; }
    public required SceneObject isCompletedGo { get; init; }
    public required SceneObject isBlockedGo { get; init; }
    public required CanvasGroup canvasGroup { get; init; }
    public required TooltipAreaView tooltipArea { get; init; }
    public required TutorElement tutorElement { get; init; }

    public override void OnChanged()
    {
        selectedGo.SetActive(_presenter.isSelected);
        isCompletedGo.SetActive(_presenter.isCompleted);
        isBlockedGo.SetActive(_presenter.isBlocked);
        // Fades only the picture and the name, since the canvas group belongs to the face. The
        // sign and the note keep their full strength and stay readable.
        canvasGroup.alpha = _presenter.isCompleted || _presenter.isBlocked ? OffAlpha : 1;
        (noteLabel.text, noteLabel.color) = (_presenter.noteLabel, ColorProvider.Get(_presenter.isBlocked ? Colors.Text.Red : Colors.Default.GreyLight));
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // Name, recipe, item and icon are set in the presenter's constructor and have no setter,
        // so once per attachment is enough.
        nameLabel.text = _presenter.nameLabel;
        tutorElement.id = TutorElementName.CraftCard(_presenter.craftInfo);
        picture.Show(_presenter.itemInfo, _presenter.iconName);
        Bind(button.onClick, _presenter.OnClicked);
        Bind(tooltipArea, _presenter.tooltipArea);
    }

    private static SceneObject Build()
    {
        var green = ColorProvider.Get(Colors.Default.GreenLight);
        var card = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card);
        // The card's background takes the touches for the button.
        card.isTouchable = true;
        var picture = ItemPicture.template.Create().Get<ItemPicture>()!;
        // The button scales the card object, a child of the root returned below, so the root that
        // a layout places keeps its size. The tooltip area covers just the picture.
        var view = new CraftCardView
        {
            button = new TarvexButton { contentRoot = card.sceneObject, hasScale = true }, picture = picture,
            tooltipArea = new TooltipAreaView { root = picture.transform },
            nameLabel = PanelParts.Text(Ink.Strong, TextAlign.Center), noteLabel = PanelParts.Text(Ink.Small, TextAlign.Center),
            isCompletedGo = PanelParts.Sign(Sign.Check, green).sceneObject, isBlockedGo = PanelParts.Sign(Sign.Lock, KitColors.White).sceneObject,
            canvasGroup = new CanvasGroup(), tutorElement = new TutorElement(),
            selectedGo = new SceneObject("Selected")
            {
                children =
                {
                    PanelParts.Fill(green.Fade(0.16f), Round.Card).sceneObject.Everywhere(), PanelParts.Outline(green, Round.Card).sceneObject.Everywhere(),
                },
            }.Everywhere(),
        };
        // Centres a 64-unit sign on the picture. Half the picture is 58 and half the sign is 32,
        // so the sign's top lies 26 below the picture's top.
        var (top, middle) = (new Vector2(0.5f, 1), new Vector2(0, -Spacing.M - PictureSize / 2 + 32));
        var face = new SceneObject("Face")
        {
            parts = { view.canvasGroup },
            children = { view.picture.sceneObject.Hanging(top, new Vector2(PictureSize), new Vector2(0, -Spacing.M)), view.nameLabel },
        }.Everywhere();
        view.nameLabel.sceneObject.Hanging(top, new Vector2(340, 36), new Vector2(0, -Spacing.M - PictureSize - Spacing.S));
        // The selection goes in before the face, and the two signs after it. Both signs share one
        // place, which works because a card is never completed and blocked at once.
        card.sceneObject.children.Add(view.selectedGo);
        card.sceneObject.children.Add(face);
        card.sceneObject.children.Add(view.isCompletedGo.Hanging(top, new Vector2(64), middle));
        card.sceneObject.children.Add(view.isBlockedGo.Hanging(top, new Vector2(64), middle));
        card.sceneObject.children.Add(view.noteLabel.sceneObject.Hanging(new Vector2(0.5f, 0), new Vector2(340, 32), new Vector2(0, Spacing.M)));
        return new SceneObject { parts = { view, view.button, view.tooltipArea, view.tutorElement }, children = { card.sceneObject.Everywhere() } };
    }
}
