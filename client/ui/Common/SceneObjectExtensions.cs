using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib;

public static class SceneObjectExtensions
{
    /// <summary>Leaves out what a template does not have.</summary>
    public static void SetSafeActive(this SceneObject? thing, bool isActive) => thing?.SetActive(isActive);

    /// <inheritdoc cref="SetSafeActive(SceneObject?,bool)"/>
    public static void SetSafeActive(this Component? component, bool isActive) => component?.sceneObject.SetActive(isActive);

    /// <summary>Hides what only developers may see, whatever is asked for.</summary>
    public static void SetDevActive(this SceneObject thing, bool isActive) => thing.SetActive(false);

    /// <summary>Shows as many images as there can be items, and paints those that are there.</summary>
    public static void FillItemBar(this Image[] images, int current, int maximum, Rgba activeColor, Rgba inactiveColor)
    {
        for (var i = 0; i < images.Length; i++)
        {
            images[i].SetSafeActive(i < maximum);
            images[i].color = i < current ? activeColor : inactiveColor;
        }
    }
}
