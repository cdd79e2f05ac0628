using System.Numerics;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib.Kit;

public static class PlaceExtensions
{
    /// <summary>Lets a part be added as a child by the component that a view's field holds.</summary>
    public static void Add(this ChildList children, Component part) => children.Add(part.sceneObject);

    /// <summary>Places it in its parent, counted from the upper left corner as in the pictures of the screens.</summary>
    public static SceneObject At(this SceneObject thing, Rect place)
    {
        thing.rect.anchorMin = thing.rect.anchorMax = new Vector2(0, 1);
        thing.rect.sizeDelta = new Vector2(place.width, place.height);
        thing.rect.anchoredPosition = new Vector2(place.center.X, -place.center.Y);
        return thing;
    }

    /// <summary>Covers its parent, whatever size that has.</summary>
    public static SceneObject Everywhere(this SceneObject thing, float margin = 0)
    {
        thing.rect.Fill(margin, margin, margin, margin);
        return thing;
    }

    /// <summary>Lets it lie where it says, also in an object that arranges its children.</summary>
    public static SceneObject Unarranged(this SceneObject thing)
    {
        thing.Add(new LayoutElement { isIgnored = true });
        return thing;
    }

    /// <summary>Keeps its size and hangs from a corner, an edge or the middle of its parent.</summary>
    /// <param name="anchor">From (0, 0) at the lower left to (1, 1) at the upper right.</param>
    /// <param name="offset">Upwards and to the right.</param>
    public static SceneObject Hanging(this SceneObject thing, Vector2 anchor, Vector2 size, Vector2 offset = default)
    {
        thing.rect.anchor = anchor;
        (thing.rect.sizeDelta, thing.rect.anchoredPosition) = (size, offset);
        return thing;
    }
}
