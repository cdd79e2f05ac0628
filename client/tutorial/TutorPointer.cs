/*
 * Draws one hint: a frame around the target, words beside it and, for a drag, a hand that travels
 * from the source. Build makes the objects and leaves them switched off; Show switches them on and
 * places them for the rectangles it is given. The movement takes its phase from the clock and goes
 * on only while Show is called again in each frame. Rectangles count y downwards from the top.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>A frame that breathes around something, with a word beside it, and a hand that shows what to drag there.</summary>
public sealed class TutorPointer : Component
{
    private const float Distance = 8;
    private const float Breath = 10;
    private const float BreathsASecond = 1.5f;
    private const float DragSeconds = 2;
    private const float HandSize = 72;

    public required SceneObject frame { get; init; }
    public required SceneObject hand { get; init; }
    public required SceneObject labelRoot { get; init; }
    public required TextLabel label { get; init; }

    public static TutorPointer Build()
    {
        var green = ColorProvider.Get(Colors.Default.GreenLight);
        var (text, back) = (PanelParts.Text(Ink.Strong with { color = KitColors.Black }, fit: TextFit.Free), PanelParts.Fill(green, Round.Slot));
        var pointer = new TutorPointer
        {
            frame = new SceneObject("Frame")
            {
                children = { PanelParts.Outline(green, Round.Card).sceneObject.Everywhere(), PanelParts.Outline(green, Round.Card).sceneObject.Everywhere(2) },
            },
            hand = new SceneObject("Hand")
            {
                children =
                {
                    PanelParts.Sign(Sign.Hand, KitColors.Black.Fade(0.5f)).sceneObject.Everywhere(-3),
                    PanelParts.Sign(Sign.Hand, KitColors.White).sceneObject.Everywhere(),
                },
            },
            labelRoot = new SceneObject("Label")
            {
                parts =
                {
                    new StackLayout { isHorizontal = true, padding = new Margins(20, 10, 20, 10) }, new SizeFitter { fitsWidth = true },
                },
                children = { back.sceneObject.Everywhere().Unarranged(), text },
            },
            label = text,
        };
        var root = new SceneObject("Pointer") { parts = { pointer }, children = { pointer.frame, pointer.labelRoot, pointer.hand } }.Everywhere();
        root.SetActive(false);
        return pointer;
    }

    /// <param name="place">Counted from the upper left corner of the screen.</param>
    /// <param name="from">Where the hand begins, if something is to be dragged.</param>
    /// <param name="isAboutSource">The words stand there.</param>
    public void Show(Rect place, Rect? from, string words, bool isAboutSource)
    {
        sceneObject.SetActive(true);
        // The sine is brought from -1..1 to 0..1, so breath runs from 0 to 10 and the frame stands
        // 8 to 18 units outside the element.
        var breath = Breath * (0.5f + 0.5f * MathF.Sin((float)Time.time * BreathsASecond * MathF.Tau));
        frame.At(place.Inset(-Distance - breath));

        hand.SetActive(from is not null);
        if (from is { } start)
        {
            // The input to the curve runs from 0 to 1.25 in two seconds and then begins again:
            // after one second it is 0.625, and it passes 1 after 1.6 seconds.
            var way = Curve.EaseInOut.At((float)(Time.time / DragSeconds % 1) * 1.25f);
            // Y grows downwards here, so the middle of the hand lies 24 units below the point on
            // the way.
            hand.At(Rect.Around(Vector2.Lerp(start.center, place.center, way) + new Vector2(0, HandSize / 3), HandSize, HandSize));
        }

        labelRoot.SetActive(words != "");
        label.text = words;
        var isAtSource = isAboutSource && from is not null;
        // The end that does not carry the words is passed as the one they must not cover.
        PlaceLabel(isAtSource ? from!.Value : place, isAtSource ? place : from, sceneObject.rect.size);
    }

    /// <summary>On the side where the screen has more room, unless it would cover the other end of a drag.</summary>
    private void PlaceLabel(Rect target, Rect? other, Vector2 screen)
    {
        // Leaves room for the frame at its widest, so the words do not move with its breath.
        var place = target.Inset(-Distance - Breath - Spacing.M);
        // On a screen 1000 wide, a centre left of 300 or right of 700 gets the words beside it,
        // the rest above or below.
        var isAside = MathF.Abs(place.center.X - screen.X / 2) > screen.X * 0.2f;
        var isCovering = other is { } thing && Locate(isAside).Intersect(thing) is { width: > 0, height: > 0 };
        // Covering the other end flips the choice, from beside to above or below, or the other way
        // round. The second place is not tested again.
        var (side, point) = Find(isAside != isCovering);
        labelRoot.rect.anchorMin = labelRoot.rect.anchorMax = new Vector2(0, 1);
        (labelRoot.rect.pivot, labelRoot.rect.anchoredPosition) = (side, point with { Y = -point.Y });

        (Vector2 side, Vector2 point) Find(bool isBeside) => (isBeside, place.center.X > screen.X / 2, place.center.Y > screen.Y / 2) switch
        {
            (true, true, _) => (new Vector2(1, 0.5f), new Vector2(place.x, place.center.Y)),
            (true, false, _) => (new Vector2(0, 0.5f), new Vector2(place.right, place.center.Y)),
            (false, _, true) => (new Vector2(0.5f, 0), new Vector2(place.center.X, place.y)),
            _ => (new Vector2(0.5f, 1), new Vector2(place.center.X, place.bottom)),
        };

        Rect Locate(bool isBeside)
        {
            var ((side, point), size) = (Find(isBeside), labelRoot.rect.size);
            // The pivot counts y from the bottom, the rectangle from the top: with pivot y 0 at
            // point y 200, a label 40 high begins at 160 and ends at 200.
            return new Rect(point.X - side.X * size.X, point.Y - (1 - side.Y) * size.Y, size.X, size.Y);
        }
    }
}
