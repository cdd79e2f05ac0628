/*
 * Draws a counter presenter's number as a badge, which the caller adds to the button it belongs
 * to.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>The red number on a button. Nothing waits: nothing shows.</summary>
public sealed class CounterView : TarvexView<BaseCounterPresenter>
{
    private const float Size = 36;

    public required SceneObject counterRoot { get; init; }
    public required TextLabel counterLabel { get; init; }

    /// <summary>Sits on the upper right corner of its parent.</summary>
    public static CounterView Build()
    {
        var badge = PanelParts.Picture("circle", ColorProvider.Get(Colors.Default.Red)).sceneObject;
        var view = new CounterView { counterRoot = badge, counterLabel = PanelParts.Text(Ink.SmallStrong, TextAlign.Center) };
        badge.children.Add(view.counterLabel.sceneObject.Everywhere());
        // The view sits on the outer object and the badge is its child, so hiding counterRoot
        // leaves the view itself active.
        var counter = new SceneObject("Counter") { parts = { view }, children = { badge.Everywhere() } };
        // Anchored to the parent's corner with the pivot at 0.7: of the 36 units, 25.2 lie inside
        // the parent and 10.8 stick out, both ways.
        counter.Hanging(Vector2.One, new Vector2(Size)).rect.pivot = new Vector2(0.7f);
        return view;
    }

    public override void OnChanged()
    {
        counterRoot.SetActive(_presenter.isCounterVisible);
        counterLabel.text = _presenter.counterText;
    }
}
