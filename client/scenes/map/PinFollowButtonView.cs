/*
 * Draws a round button with a small arrow that sits at a point on the map and turns to face a
 * direction, with a sign for the player or for the clan. Build nests the parts as root, arrow,
 * touch disc and upright, so moving the root carries all of them. OnChanged copies position, angle
 * and visibility from the presenter, and a click goes straight back to it.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class PinFollowButtonView : TarvexView<PinFollowButtonPresenter>
{
    private const float Size = 84;

    public required TarvexButton button { get; init; }
    public required Transform rotationRoot { get; init; }

    /// <summary>What it shows stays upright.</summary>
    public required Transform upright { get; init; }

    public required SceneObject mePointerRoot { get; init; }
    public required SceneObject clanPointerRoot { get; init; }

    public static SceneObject Build()
    {
        // Lies within the screen while its point is at the edge.
        var center = new Vector2(0, PinFollowButtonPresenter.Length);
        var touch = Disc(Size, center, ColorProvider.Get(Colors.Default.GreyDark).Fade(0.85f));
        touch.Get<Image>()!.isTouchable = true;
        var view = new PinFollowButtonView
        {
            button = new TarvexButton { contentRoot = touch, hasScale = true }, rotationRoot = new SceneObject("Arrow").transform,
            upright = new SceneObject("Who").transform, mePointerRoot = Who(Sign.Person, Colors.Minimap.Me),
            clanPointerRoot = Who(Sign.People, Colors.Minimap.Friend),
        };
        // Both signs lie on the same spot, and OnChanged switches each one by its own flag of the
        // presenter.
        view.upright.children.Add(view.mePointerRoot);
        view.upright.children.Add(view.clanPointerRoot);
        touch.children.Add(view.upright.sceneObject.Hanging(new Vector2(0.5f), new Vector2(Size)));

        // The arrow has no size and turns about the root's point. The discs hang at Length from
        // it, so they swing around that point when it turns.
        var arrow = view.rotationRoot.sceneObject.Hanging(new Vector2(0.5f), Vector2.Zero);
        arrow.Add(view.button);
        arrow.children.Add(Disc(2 * PinFollowButtonPresenter.Radius, center, ColorProvider.Get(Colors.Default.GreyLight).Fade(0.55f)));
        arrow.children.Add(touch);
        arrow.children.Add(Disc(36, new Vector2(0, 26), ColorProvider.Get(Colors.Default.Orange)));
        arrow.children.Add(PanelParts.Sign(Sign.Down, KitColors.Black).sceneObject.Hanging(new Vector2(0.5f), new Vector2(28), new Vector2(0, 25)));
        return new SceneObject { parts = { view }, children = { arrow } }.Hanging(new Vector2(0.5f), Vector2.Zero);
    }

    public override void OnChanged()
    {
        sceneObject.SetActive(_presenter.isVisible);
        // A hidden button keeps its last place and angle, and they are written again at the next
        // change that finds it visible.
        if (!_presenter.isVisible)
            return;

        transform.localPosition = _presenter.position;
        rotationRoot.localRotation = Projection.Euler(0, 0, _presenter.rotation);
        // Cancels the turn of the arrow above it: at 90 degrees the arrow has 90 and this has -90,
        // so the sign stands at 0.
        upright.localRotation = Projection.Euler(0, 0, -_presenter.rotation);
        mePointerRoot.SetActive(_presenter.isMePointerVisible);
        clanPointerRoot.SetActive(_presenter.isClanPointerVisible);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(button.onClick, _presenter.OnButtonClicked);
    }

    private static SceneObject Disc(float size, Vector2 center, Rgba color) =>
        PanelParts.Picture("circle", color).sceneObject.Hanging(new Vector2(0.5f), new Vector2(size), center);

    private static SceneObject Who(Sign sign, string color) =>
        PanelParts.Sign(sign, ColorProvider.Get(color)).sceneObject.Hanging(new Vector2(0.5f), new Vector2(Size / 2));
}
