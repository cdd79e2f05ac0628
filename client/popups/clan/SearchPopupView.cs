/*
 * Builds and runs the search window that serves clans and players alike, depending on the
 * presenter it gets. Build lays out the field, button, status line and result list. Submitting the
 * field or clicking the button leads through Search to the presenter, and what it finds comes back
 * through OnChanged.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class SearchPopupView : TarvexPopupView<SearchPopupPresenter>
{
    private const float FieldHeight = 72;

    private static readonly Vector2 Size = new(1000, 880);

    public required TextLabel titleLabel { get; init; }
    public required InputField inputField { get; init; }
    public required TextLabel placeholderLabel { get; init; }
    public required TarvexButton searchButton { get; init; }
    public required TextLabel statusLabel { get; init; }
    public required ClanListView found { get; init; }
    public required TextLabel nothingLabel { get; init; }

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Search);
        var view = new SearchPopupView
        {
            closeButton = window.closeButton, titleLabel = window.title, placeholderLabel = InputParts.Placeholder(),
            inputField = new InputField { limit = (int)TextValidation.ClanName.charLimit, label = PanelParts.Text(Ink.Body with { color = KitColors.White }) },
            searchButton = ButtonParts.IconButton(Sign.Search), statusLabel = PanelParts.Text(Ink.Small), found = ClanListView.Build(),
            nothingLabel = PanelParts.Text(Ink.Body with { color = ColorProvider.Get(Colors.Default.Grey) }, TextAlign.Center, fit: TextFit.Wrap),
        };

        // Each cut takes a strip off the area and leaves the rest, so the order of the calls is
        // the layout: the head of 72, the status of 32, then the list in what remains.
        var area = window.content;
        var head = area.CutTop(FieldHeight, Spacing.M);
        var parts = window.root.children;
        // The button takes its square of 72 by 72 from the head first, and the field fills what is
        // left.
        parts.Add(view.searchButton.sceneObject.At(head.CutRight(FieldHeight, Spacing.S)));
        parts.Add(InputParts.Field(view.inputField, view.placeholderLabel).At(head));
        parts.Add(view.statusLabel.sceneObject.At(area.CutTop(32, Spacing.S)));
        parts.Add(view.found.sceneObject.At(area));
        // The hint lies over the list's area. They do not collide, because OnChanged shows it when
        // there are no rows.
        parts.Add(view.nothingLabel.sceneObject.At(area.Inset(Spacing.Xxl, 0)));
        window.root.Add(new InputArea(view.inputField));
        window.root.Add(view);
        return window.root;
    }

    public override void OnChanged()
    {
        statusLabel.text = _presenter.statusText;
        nothingLabel.SetSafeActive(_presenter.found.Count == 0);
        found.Show(_presenter.found);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        titleLabel.text = _presenter.titleLabel;
        placeholderLabel.text = _presenter.placeholderLabel;
        nothingLabel.text = _presenter.hintLabel;
        // The field starts empty to match the presenter, which begins with a search for an empty
        // name.
        inputField.SetSilently("");
        inputField.isAwaited = inputField.keepsOnSubmit = true;
        Bind(inputField.onSubmit, Search);
        Bind(searchButton.onClick, () => Search(inputField.text));
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        // Forgets the shown list, so that the same one is bound again at the next attach.
        found.Show([]);
    }

    /// <summary>
    /// The call is not awaited. A name sent while a search is running is remembered by the
    /// presenter and looked up afterwards.
    /// </summary>
    private void Search(string name)
    {
        // The next letter begins another name.
        inputField.isProposed = true;
        _presenter.Search(name).Forget();
    }
}
