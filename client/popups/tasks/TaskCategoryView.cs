/*
 * Shows a task category as a touchable heading with a list of cards that folds away below it.
 * Build joins both in a stack, OnAttached binds the cards and the click, and OnChanged shows the
 * folded state. The click only flips isOpen in the presenter, whose dirty mark leads back to
 * OnChanged. When the set of cards changes, the presenter calls Reattach through
 * ITaskCategoryView, since OnChanged does not touch the list.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class TaskCategoryView : TarvexView<TaskCategoryPresenter>, ITaskCategoryView
{
    private const float HeadHeight = 64;

    public required TarvexButton openButton { get; init; }
    public required SceneObject openButtonIcon { get; init; }
    public required TextLabel titleLabel { get; init; }
    public required SceneObject cardsRoot { get; init; }
    public required ListViewPool<TaskCardView> cards { get; init; }

    public static TaskCategoryView Build()
    {
        var (touch, icon) = (PanelParts.Fill(default), PanelParts.Sign(Sign.Next, ColorProvider.Get(Colors.Default.GreyLight)));
        touch.isTouchable = true;
        var cards = new SceneObject("Cards") { parts = { new StackLayout { spacing = Spacing.S, stretches = true } } };
        var view = new TaskCategoryView
        {
            openButton = touch.sceneObject.Add<TarvexButton>(), openButtonIcon = icon.sceneObject, titleLabel = PanelParts.Text(Ink.Heading),
            cardsRoot = cards, cards = new ListViewPool<TaskCardView> { template = TaskCardView.template, parent = cards.transform },
        };
        touch.sceneObject.Add(new LayoutElement { preferredHeight = HeadHeight });
        touch.sceneObject.children.Add(view.titleLabel.sceneObject.Everywhere());
        touch.sceneObject.children.Add(icon.sceneObject.Hanging(new(1, 0.5f), new(32), new(-Spacing.M, 0)));
        // OnChanged rotates the icon, and the centred pivot lets it turn in place.
        icon.rect.pivot = new(0.5f);
        _ = new SceneObject("Category")
        {
            parts = { view, new StackLayout { stretches = true } }, children = { touch, cards },
        };
        return view;
    }

    public void Reattach() => BindList(cards, _presenter.cards, needDetach: true);

    public override void OnChanged()
    {
        titleLabel.text = _presenter.titleLabel;
        // An empty category shows no icon and cannot be clicked; isOpen keeps its value, so cards
        // that arrive later appear folded or unfolded as before.
        openButtonIcon.SetActive(_presenter.isOpenButtonVisible);
        openButtonIcon.transform.localRotation = Projection.Euler(0, 0, _presenter.isOpen ? -90 : 0);
        openButton.isEnabled = _presenter.isOpenButtonVisible;
        cardsRoot.SetActive(_presenter.isOpen && _presenter.isOpenButtonVisible);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Reattach();
        Bind(openButton.onClick, _presenter.OnOpenClick);
        titleLabel.color = ColorProvider.Get(Const.GetColorByTaskCategory(_presenter.category));
    }
}
