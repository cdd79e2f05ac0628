/*
 * Draws the health number and the buff signs over a thin bar, and passes pressing and releasing on
 * to the presenter, which shows and hides the tip. Build assembles the objects and returns the
 * view, through which the caller reaches the whole tree. OnAttached binds the buff panel to its
 * own presenter; OnChanged refreshes only the number and the bar.
 */
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class UserHealthPanelView : TarvexView<UserHealthPanelPresenter>, IPointerDown, IPointerUp
{
    private const float SignSize = 24;

    public required TextLabel hpLabel { get; init; }
    public required Image barMask { get; init; }

    public required ArenaBuffPanelView arenaBuffPanel { get; init; }

    /// <summary>A number over a bar, with the signs of what works on the player.</summary>
    public static UserHealthPanelView Build()
    {
        var bar = HudParts.Bar(ColorProvider.Get(Colors.Rare.Second), out var barMask);
        var view = new UserHealthPanelView
        {
            hpLabel = PanelParts.Text(Ink.SmallStrong.onPicture, fit: TextFit.Free),
            barMask = barMask, arenaBuffPanel = ArenaBuffPanelView.Build(Frame, Spacing.Xs),
        };
        var row = new SceneObject("State")
        {
            parts = { new StackLayout { isHorizontal = true, spacing = Spacing.S, align = new(0.5f) } }, children = { view.arenaBuffPanel, view.hpLabel },
        };
        _ = new SceneObject("Health") { parts = { view, new Image { color = default } }, children = { row.Everywhere(), bar } };
        // Fill comes first, and the next line then pulls the top edge down, which leaves a strip
        // 18 high along the bottom.
        bar.rect.Fill();
        (bar.rect.anchorMax, bar.rect.offsetMax) = (new(1, 0), new(0, 18));
        // Keeps 22 free below, so that 4 remain between the row and the bar of 18.
        row.rect.Fill(bottom: 22);
        return view;

        static SceneObject Frame(Image sign)
        {
            sign.rect.sizeDelta = new(SignSize);
            return sign.sceneObject;
        }
    }

    /// <summary>
    /// The tip is placed by the panel's own position, not by the finger's. Without a presenter, the
    /// press is ignored.
    /// </summary>
    public void OnPointerDown(Pointer pointer) => _presenter?.OnPointerDown(transform.position);

    public void OnPointerUp(Pointer pointer) => _presenter?.OnPointerUp();

    public override void OnChanged()
    {
        hpLabel.text = _presenter.hpLabel;
        barMask.SetFillAmount(_presenter.barValue);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(arenaBuffPanel, _presenter.arenaBuffPanel);
    }
}
