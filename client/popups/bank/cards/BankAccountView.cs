/*
 * Draws the savings as an amount row, a bar and a row with the time left. Build creates the parts,
 * the titles are set once on attach, and OnChanged copies the changing values from the presenter.
 * The whole block hides without an account, and the time row hides once the savings are full.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class BankAccountView : TarvexView<BankAccountPresenter>
{
    public required TextLabel currentAmountLabel { get; init; }
    public required TextLabel currentAmount { get; init; }
    public required Image bar { get; init; }
    /// <summary>
    /// Holds both the title and the value of the timer, so that one switch hides the pair.
    /// </summary>
    public required SceneObject timerRoot { get; init; }
    public required TextLabel timerLabel { get; init; }
    public required TextLabel timer { get; init; }

    public static BankAccountView Build()
    {
        var orange = ColorProvider.Get(Colors.Default.Orange);
        var bar = PanelParts.Fill(orange, Round.Small);
        // Set so that fillAmount, which OnChanged writes, decides how much of the bar is drawn.
        bar.fill = ImageFill.Right;
        var view = new BankAccountView
        {
            currentAmountLabel = PanelParts.Text(Ink.Small, fit: TextFit.Free), currentAmount = PanelParts.Text(Ink.SmallStrong, fit: TextFit.Free),
            bar = bar, timerRoot = new SceneObject("Time"), timerLabel = PanelParts.Text(Ink.Small, fit: TextFit.Free),
            timer = PanelParts.Text(Ink.SmallStrong with { color = orange }, fit: TextFit.Free),
        };
        // The black fill comes first and the bar second over the same area, so black shows where
        // the bar is not filled.
        var track = new SceneObject("Bar")
        {
            parts = { new LayoutElement { preferredHeight = 12 } },
            children = { PanelParts.Fill(KitColors.Black, Round.Small).sceneObject.Everywhere(), bar.sceneObject.Everywhere() },
        };
        // The view is a part of this object, so the caller gets at the whole block through the
        // returned view.
        _ = new SceneObject("Savings")
        {
            parts = { view, new StackLayout { stretches = true, spacing = Spacing.Xs } },
            children = { Row(new SceneObject("Amount"), view.currentAmountLabel, view.currentAmount), track, Row(view.timerRoot, view.timerLabel, view.timer) },
        };
        return view;

        // Takes the row from the caller, because timerRoot has to be kept in the view while the
        // amount's row does not.
        static SceneObject Row(SceneObject row, TextLabel label, TextLabel value)
        {
            row.Add(new StackLayout { isHorizontal = true, spacing = Spacing.S, align = new Vector2(0.5f) });
            row.children.Add(label);
            row.children.Add(value);
            return row;
        }
    }

    public override void OnChanged()
    {
        // Hiding the whole object matters, because the values below are outdated when there is no
        // account.
        sceneObject.SetActive(_presenter.isActive);
        currentAmount.text = _presenter.currentAmount;
        // A share of the capacity: 250 out of 1000 gives 0.25.
        bar.fillAmount = _presenter.barValue;
        // The presenter stops updating the timer once the savings are full, so the row has to go
        // or it would show an old time.
        timerRoot.SetActive(!_presenter.isFull);
        timer.text = _presenter.timer;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (currentAmountLabel.text, timerLabel.text) = (_presenter.currentAmountLabel, _presenter.timerLabel);
    }
}
