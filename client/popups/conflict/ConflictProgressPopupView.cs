/*
 * Draws the choice between two accounts as a dialog with two cards side by side. Build creates the
 * labels, groups them into cards and hands everything to DialogParts. OnAttached then fills both
 * cards through Fill and connects the two buttons to the presenter.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class ConflictProgressPopupView : TarvexPopupView<ConflictProgressPopupPresenter>
{
    /// <summary>One of the two accounts, side by side with the other.</summary>
    public sealed record Account(
        TextLabel titleLabel, TextLabel nameLabel, TextLabel nameValueLabel, TextLabel levelLabel, TextLabel levelValueLabel);

    public required TextLabel title { get; init; }
    public required TextLabel progressLabel { get; init; }
    public required TextLabel warningLabel { get; init; }
    public required Account current { get; init; }
    public required Account saved { get; init; }
    public required TarvexTextButton cancelButton { get; init; }
    public required TarvexTextButton applyButton { get; init; }

    public static SceneObject Build()
    {
        var view = new ConflictProgressPopupView
        {
            title = DialogParts.Title(), progressLabel = DialogParts.Message(), warningLabel = DialogParts.Message(),
            current = CreateAccount(), saved = CreateAccount(),
            cancelButton = DialogParts.Button(ButtonKind.Second), applyButton = DialogParts.Button(),
        };
        view.warningLabel.color = ColorProvider.Get(Colors.Text.Red);
        // The dialog is given this layout as one of its parts, and through it comes the scene
        // object with both cards, which is therefore not kept in a variable.
        var accounts = new StackLayout { isHorizontal = true, spacing = Spacing.M, align = new Vector2(0.5f, 1) };
        _ = new SceneObject("Accounts") { parts = { accounts }, children = { CreateCard(view.current), CreateCard(view.saved) } };
        // The parts are listed in reading order, with the warning after the cards. Two cards of
        // 440 take 880 plus the gap between them, which is why the dialog is wide.
        return DialogParts.Build(
            view, Sign.People, Colors.Default.Orange, [view.title, view.progressLabel, accounts, view.warningLabel],
            [view.cancelButton, view.applyButton], isWide: true);
    }

    /// <summary>
    /// The texts are copied once, as there is no OnChanged here: a later change in the presenter
    /// would not show.
    /// </summary>
    protected override void OnAttached()
    {
        base.OnAttached();
        (title.text, progressLabel.text, warningLabel.text) = (_presenter.title, _presenter.progressLabel, _presenter.warningLabel);
        Fill(current, Terms.UiProgressCurrent, _presenter.currentNameValueLabel, _presenter.currentLevelValueLabel);
        Fill(saved, Terms.UiProgressSave, _presenter.savedNameValueLabel, _presenter.savedLevelValueLabel);
        Bind(cancelButton, _presenter.cancelButton);
        Bind(applyButton, _presenter.applyButton);
    }

    /// <summary>
    /// The title arrives as a term and is translated here, while name and level are ready to show.
    /// The captions are the same on both cards.
    /// </summary>
    private static void Fill(Account account, string title, string name, string level)
    {
        account.titleLabel.text = Lang.Tr(title);
        (account.nameLabel.text, account.nameValueLabel.text) = (Lang.Tr(Terms.UiProgressName), name);
        (account.levelLabel.text, account.levelValueLabel.text) = (Lang.Tr(Terms.UiProgressLevel), level);
    }

    /// <summary>
    /// The arguments go by position: title, name caption, name, level caption, level. They all have
    /// one type, so the compiler would not notice a swap.
    /// </summary>
    private static Account CreateAccount() => new(
        PanelParts.Text(Ink.Heading, TextAlign.Center), PanelParts.Text(Ink.Small), PanelParts.Text(Ink.Strong, TextAlign.Right),
        PanelParts.Text(Ink.Small), PanelParts.Text(Ink.Strong, TextAlign.Right));

    /// <summary>
    /// Caption and value share one rectangle in each line, and the value is aligned right so that
    /// they stand at opposite ends. A very long name can therefore reach the caption.
    /// </summary>
    private static SceneObject CreateCard(Account account)
    {
        const float width = 440;
        // The space is taken off twice, for the left and the right edge.
        const float inner = width - 2 * Spacing.L;

        var card = new SceneObject("Account")
        {
            children =
            {
                PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card).sceneObject.Everywhere(),
                account.titleLabel.sceneObject.At(new(Spacing.L, Spacing.M, inner, 44)),
                account.nameLabel.sceneObject.At(new(Spacing.L, 72, inner, 40)),
                account.nameValueLabel.sceneObject.At(new(Spacing.L, 72, inner, 40)),
                account.levelLabel.sceneObject.At(new(Spacing.L, 112, inner, 40)),
                account.levelValueLabel.sceneObject.At(new(Spacing.L, 112, inner, 40)),
            },
        };
        // The lines begin at 72 and 112 and are 40 high, so the last one ends at 152 and leaves 16
        // below it. A further line needs a greater height here.
        card.rect.sizeDelta = new Vector2(width, 168);
        return card;
    }
}
