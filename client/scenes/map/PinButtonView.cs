/*
 * Draws one pin of the map and reports taps on it to its PinButtonPresenter. Build makes the
 * object tree; Init must then supply the canvas and the camera before a presenter is bound.
 * OnAttached fills in what stays the same, OnChanged copies what varies, and OnLateUpdate moves
 * and scales the pin in each frame to follow the map's camera.
 */
using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class PinButtonView : TarvexView<PinButtonPresenter>, IPinButtonView
{
    private const float NormalScaleFactor = 1;
    private const float PressedScaleFactor = 0.95f;

    // As painted; the map draws pins a little smaller.
    private const float Size = 100;
    /// <summary>
    /// Height of the round part's middle above the point where the pin stands: 100 / 2 + 17 = 67.
    /// Its lower edge is thus 17 units up, which leaves room for the dot.
    /// </summary>
    private const float Rise = Size / 2 + 17;
    private const float PlateHeight = 44;
    /// <summary>
    /// Build makes this many labels, and OnChanged leaves out any nicks beyond them.
    /// </summary>
    private const int MostNicks = 4;

    private QzInject.Lazy<TarvexAppView> _lazyView;
    private Canvas _canvas = null!;
    private Camera _cam = null!;
    /// <summary>
    /// True from a PointerDown until the next touch event of another type; it only affects the
    /// scale.
    /// </summary>
    private bool _isPressed;

    public required Image image { get; init; }
    public required SceneObject mePointerRoot { get; init; }
    public required SceneObject clanPointerRoot { get; init; }
    public required TextLabel pinLabel { get; init; }
    public required TouchBroadcaster touchBroadcaster { get; init; }
    public required TutorElement tutorElement { get; init; }
    public required SceneObject timerRoot { get; init; }
    public required TextLabel timerLabel { get; init; }

    /// <summary>Grows with the map.</summary>
    public required Transform pinScaleTr { get; init; }

    public required SceneObject trackBacklight { get; init; }
    public required SceneObject nicksRoot { get; init; }
    public required TextLabel playerNick { get; init; }

    /// <summary>As many as fit over the pin.</summary>
    public required TextLabel[] clanNicks { get; init; }

    public static SceneObject Build()
    {
        // This inner object takes the scale, and the outer one returned at the end takes the
        // position. The pin therefore grows around the point where it stands and does not drift
        // from its place.
        var pin = new SceneObject("Pin");
        var clock = PanelParts.Sign(Sign.Clock, KitColors.Black);
        clock.rect.sizeDelta = new Vector2(28);
        var timer = PanelParts.Text(Ink.Strong with { color = KitColors.Black }, fit: TextFit.Free);
        var nicks = new SceneObject("Nicks") { parts = { new StackLayout { align = new Vector2(0.5f, 0) }, new SizeFitter { fitsWidth = true } } };
        var view = new PinButtonView
        {
            nicksRoot = nicks,
            image = PanelParts.Picture(Const.Sprites.MapHome, KitColors.White), pinLabel = PanelParts.Text(Ink.Strong, fit: TextFit.Free),
            timerLabel = timer, timerRoot = PanelParts.Badge(ColorProvider.Get(Colors.Default.Orange), clock, timer),
            mePointerRoot = Ring(Colors.Minimap.Me), clanPointerRoot = Ring(Colors.Minimap.Friend),
            trackBacklight = Disc(Size + 32, Rise, ColorProvider.Get(Colors.Default.Orange).Fade(0.7f)),
            playerNick = Nick(Colors.Minimap.Me), clanNicks = [.. Enumerable.Range(0, MostNicks).Select(_ => Nick(Colors.Minimap.Friend))],
            touchBroadcaster = new TouchBroadcaster(), tutorElement = new TutorElement(), pinScaleTr = pin.transform,
        };
        pin.Add(view.touchBroadcaster);

        // Height and scale sit on a wrapper, apart from the image whose sprite and pivot
        // OnAttached sets.
        var icon = new SceneObject("Icon") { children = { view.image } }.Hanging(new Vector2(0.5f), Vector2.Zero, new Vector2(0, Rise));
        icon.transform.localScale = new Vector3(0.54f);
        // 86 units across inside a ring of 100, so 7 units of the ring's colour show all around.
        var body = Disc(Size - 14, Rise, ColorProvider.Get(Colors.Default.GreyDark));
        body.Get<Image>()!.isTouchable = true;
        body.Add(view.tutorElement);
        var plate = PanelParts.Badge(KitColors.Black.Fade(0.85f), view.pinLabel);
        plate.GetBelow<Image>()!.isTouchable = true;
        nicks.children.Add(view.playerNick);
        foreach (var nick in view.clanNicks)
            nicks.children.Add(nick);

        // Listed from back to front. The white ring and the two coloured ones have the same size,
        // so a coloured ring covers the white one when it is active. The plate's top is 14 units
        // below the standing point and the timer's is 54, so the timer overlaps the lower 4 units
        // of the 44 high plate.
        foreach (var part in (ReadOnlySpan<SceneObject>)
        [
            view.trackBacklight, Disc(Size + 8, Rise - 6, KitColors.Black.Fade(0.45f)), Ring(Colors.Default.White), view.clanPointerRoot,
            view.mePointerRoot, body, icon, Below(plate, 14), Below(view.timerRoot, 10 + PlateHeight), nicks,
        ])
            pin.children.Add(part);
        // With the pivot at the bottom, the stack of nicks grows upwards from just above the round
        // part and does not cover it.
        nicks.rect.pivot = new Vector2(0.5f, 0);
        nicks.rect.anchoredPosition = new Vector2(0, Rise + Size / 2 + Spacing.S);
        return new SceneObject { parts = { view }, children = { pin } }.Hanging(new Vector2(0.5f), Vector2.Zero);
    }

    public void Init(Canvas canvas, Camera cam) => (_canvas, _cam) = (canvas, cam);

    public override void OnChanged()
    {
        // A hidden pin keeps its old texts. Becoming visible marks the presenter dirty, and the
        // lines below then bring them up to date.
        sceneObject.SetActive(_presenter.isVisible);
        if (!_presenter.isVisible)
            return;

        mePointerRoot.SetActive(_presenter.isMePointerVisible && _presenter.isPointerRootVisible);
        nicksRoot.SetActive(_presenter.isPointerRootVisible);
        // Labels are switched as well as filled, since they are reused. With two nicks, labels 0
        // and 1 show and the other two are hidden; with six, only the first four nicks appear.
        for (var i = 0; i < clanNicks.Length; i++)
        {
            clanNicks[i].SetSafeActive(i < _presenter.clanNicks.Count);
            if (i < _presenter.clanNicks.Count)
                clanNicks[i].text = _presenter.clanNicks[i];
        }

        // The presenter never sets this flag where the player is, so this ring and the player's
        // are not shown together. Both disappear while the menu is open.
        clanPointerRoot.SetActive(_presenter.isClanPointerVisible && _presenter.isPointerRootVisible);
        pinLabel.text = _presenter.pinLabel;
        timerRoot.SetActive(_presenter.isTimerVisible);
        trackBacklight.SetActive(_presenter.isTrackBacklightVisible);
    }

    public void UpdateTimer() => timerLabel.text = _presenter.timerLabel;

    protected override void OnAttached()
    {
        base.OnAttached();
        image.ApplySprite(_lazyView.instance!.sprites.Get(_presenter.imageName), needToNormalizePivot: true);
        Bind(touchBroadcaster.onBroadcastedSignal, OnInputBroadcasted);
        tutorElement.id = TutorElementName.PinButton(_presenter.info);
        // Like the flag itself, the player's nick is settled once here; opening the menu hides it
        // through nicksRoot.
        playerNick.SetSafeActive(_presenter.isMePointerVisible);
        playerNick.text = _presenter.myNick;
    }

    protected override void OnLateUpdate()
    {
        // Late updates can come before a presenter is bound, and then there is no position to
        // read.
        if (_presenter is null)
            return;

        transform.position = _canvas.PositionFromTransfToRectTransf(_presenter.position, _cam);
        // At the smallest map scale this is 5/3 × 1/3, about 0.56 of the painted size, and at the
        // largest 2.5 × 1/3, about 0.83. A press takes 5 percent off, which makes the latter about
        // 0.79.
        pinScaleTr.localScale = new Vector3((_isPressed ? PressedScaleFactor : NormalScaleFactor) * _presenter.scale * MapWorld.PinSize);
    }

    /// <summary>
    /// The height is that of the disc's middle above the pin's standing point.
    /// </summary>
    private static SceneObject Disc(float size, float height, Rgba color) =>
        PanelParts.Picture("circle", color).sceneObject.Hanging(new Vector2(0.5f), new Vector2(size), new Vector2(0, height));

    /// <summary>Around the pin, with the dot that it stands on.</summary>
    private static SceneObject Ring(string color) => new SceneObject("Ring")
    {
        children = { Disc(17, 5, ColorProvider.Get(color)), Disc(Size, Rise, ColorProvider.Get(color)) },
    }.Hanging(new Vector2(0.5f), Vector2.Zero);

    private static TextLabel Nick(string color) =>
        PanelParts.Text(Ink.Strong.onPicture with { color = ColorProvider.Get(color) }, TextAlign.Center, fit: TextFit.Free);

    private static SceneObject Below(SceneObject thing, float distance)
    {
        // The pivot goes to the top edge, so the distance is measured from the standing point down
        // to the top of the thing, whatever its height.
        thing.Hanging(new Vector2(0.5f), new Vector2(0, PlateHeight), new Vector2(0, -distance)).rect.pivot = new Vector2(0.5f, 1);
        return thing;
    }

    /// <summary>
    /// Any event other than PointerDown ends the pressed look, so a Click restores the size before
    /// the presenter is told.
    /// </summary>
    private void OnInputBroadcasted(Touch touch)
    {
        _isPressed = touch.type == TouchType.PointerDown;
        if (touch.type == TouchType.Click)
            _presenter.OnButtonClicked();
    }
}
