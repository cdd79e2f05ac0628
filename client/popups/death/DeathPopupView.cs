/*
 * Builds and fills the death screen, with the killer's figure on the left, the killer's data and
 * the lost items on the right, and the rebirth button below. Build works by cutting strips off one
 * rectangle, so the order of the cuts is the layout itself. OnAttached binds the button, the doll
 * and the slots, after FitSlots has chosen a cell size for their number. OnChanged then writes the
 * texts from the presenter.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class DeathPopupView : TarvexPopupView<DeathPopupPresenter>
{
    /// <summary>
    /// The least number of columns; with three rows it holds 27 slots, enough for the 25 that the
    /// presenter gives at least.
    /// </summary>
    private const int Columns = 9;
    private static readonly Vector2 Size = new(1450, 940);
    private const float FigureWidth = 386;

    public required RunningTitle title { get; init; }
    public required TextLabel descLabel { get; init; }
    public required TextLabel killedByLabel { get; init; }
    public required TextLabel nickLabel { get; init; }
    public required TextLabel statLabel { get; init; }
    public required TextLabel powerLabel { get; init; }
    public required TextLabel lostItemsLabel { get; init; }
    public required GridLayout grid { get; init; }
    public required ListViewPool<ItemSlotView> slots { get; init; }
    public required TarvexTextButton rebornButton { get; init; }
    public required KillerDollView killerDoll { get; init; }

    public static SceneObject Build()
    {
        var grid = new SceneObject("Lost") { parts = { new GridLayout { spacing = Spacing.S } } };
        var view = new DeathPopupView
        {
            title = RunningTitle.Build(), descLabel = PanelParts.Text(Ink.Body, TextAlign.Center),
            killedByLabel = PanelParts.Text(Ink.Small), nickLabel = PanelParts.Text(Ink.Heading),
            statLabel = PanelParts.Text(Ink.Small, TextAlign.Right),
            powerLabel = PanelParts.Text(Ink.Strong with { color = ColorProvider.Get(Colors.Text.Red) }, TextAlign.Right),
            lostItemsLabel = PanelParts.Text(Ink.Heading), rebornButton = ButtonParts.TextButton(), killerDoll = KillerDollView.Build(),
            grid = grid.Get<GridLayout>()!,
            slots = new ListViewPool<ItemSlotView> { template = ItemSlotView.framedTemplate, parent = grid.transform },
        };

        var rest = new Rect(0, 0, Size.X, Size.Y).Inset(Spacing.Xxl, Spacing.Xl);
        // The button's strip goes first so that it runs under both the figure and the lists; cut
        // after the figure, it would be narrower and off centre.
        var button = rest.CutBottom(88, Spacing.L);
        // The strip is thrown away on purpose: it only moves the title down, to leave room at the
        // top.
        rest.CutTop(Spacing.Xxl);
        var popup = new SceneObject
        {
            parts = { view },
            children =
            {
                PanelParts.Panel().Everywhere(),
                PanelParts.Medal(Sign.Flat, ColorProvider.Get(Colors.Default.Orange)),
                view.title.sceneObject.At(rest.CutTop(84)),
                view.descLabel.sceneObject.At(rest.CutTop(40, Spacing.L)),
            },
        };
        // Title and description are already cut, so they span the full width, and everything cut
        // from here on stands to the right of the figure.
        var figure = rest.CutLeft(FigureWidth, Spacing.L);
        popup.children.Add(PanelParts.Fill(KitColors.Black, Round.Card).sceneObject.At(figure));
        // The doll is a square as high as the frame, while the frame is 386 wide; the mask cuts
        // off what sticks out at the sides.
        popup.children.Add(new SceneObject("Killer")
        {
            parts = { new ClipMask() }, children = { view.killerDoll.sceneObject.Hanging(new Vector2(0.5f), new Vector2(figure.height)) },
        }.At(figure));
        var killer = rest.CutTop(112, Spacing.L);
        popup.children.Add(PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card).sceneObject.At(killer));
        killer = killer.Inset(Spacing.L, Spacing.S);
        popup.children.Add(view.powerLabel.sceneObject.At(killer with { height = 48 }));
        // The offset of 52 is the 48 of the power line above plus a gap of 4.
        popup.children.Add(view.statLabel.sceneObject.At(killer with { y = killer.y + 52, height = 40 }));
        // This cut shrinks killer, so it must follow the two labels on the right, which are
        // measured from its full height. The name then takes what is left below.
        popup.children.Add(view.killedByLabel.sceneObject.At(killer.CutTop(36)));
        popup.children.Add(view.nickLabel.sceneObject.At(killer));
        popup.children.Add(view.lostItemsLabel.sceneObject.At(rest.CutTop(44, Spacing.S)));
        popup.children.Add(grid.At(rest));
        // A quarter of the width off each side leaves a centred button of half the strip.
        popup.children.Add(view.rebornButton.sceneObject.At(button.Inset(button.width / 4, 0)));
        return popup.Hanging(new Vector2(0.5f), Size);
    }

    public override void OnChanged()
    {
        title.Show(Lang.Tr(Terms.UiDeathYouDead));
        descLabel.text = _presenter.isDescVisible ? Lang.Tr(Terms.UiDeathDesc) : "";
        killedByLabel.text = Lang.Tr(Terms.UiDeathKilledBy);
        lostItemsLabel.text = Lang.Tr(Terms.UiDeathLostItems);
        nickLabel.text = $"{_presenter.nickLabel} {_presenter.clanLabel}";
        powerLabel.text = _presenter.powerLabel;
        // The presenter keeps its last stat values when there is no killer record, so the flag
        // decides and not the texts.
        statLabel.text = _presenter.isStatPanelVisible
            ? $"{Lang.Tr(Terms.UiLevel)} {_presenter.statLevelValueLabel}  ·  "
                + $"{Lang.Tr(Terms.UiEquipDamage)} {_presenter.statAttackValueLabel}  ·  "
                + $"{Lang.Tr(Terms.UiEquipArmor)} {_presenter.statArmorValueLabel}"
            : "";
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(rebornButton, _presenter.rebornButton);
        Bind(killerDoll, _presenter.killerDoll);
        // The cell size is set before the slots are put into the grid.
        FitSlots();
        BindList(slots, _presenter.slots, needDetach: false);
    }

    /// <summary>Makes the pictures smaller if much was lost.</summary>
    private void FitSlots()
    {
        const int rows = 3;

        // Rounds up to the columns needed for three rows: 25 slots give 27 / 3 = 9, and 30 slots
        // give 32 / 3 = 10.
        var columns = Math.Max(Columns, (_presenter.slots.Count + rows - 1) / rows);
        // A row of n cells has only n - 1 gaps. Adding one gap to the width makes n equal shares
        // of cell plus gap, and the next line takes the gap off again.
        var room = (grid.sceneObject.rect.size.X + Spacing.S) / columns;
        // Cells are square and only ever shrink; with room to spare they keep the usual slot size.
        grid.cellSize = new Vector2(MathF.Min(Spacing.Slot, room - Spacing.S));
    }
}
