using Ostrel;
using Vessel.Ui;

namespace TarvexLib;

public static class ImageExtensions
{
    /// <summary>Shows the sprite as large as it was painted.</summary>
    /// <param name="needToNormalizePivot">Places the image by the sprite's own pivot from now on.</param>
    public static void ApplySprite(this Image image, Sprite sprite, bool needToNormalizePivot)
    {
        image.sprite = sprite;
        image.SetNativeSize();
        if (needToNormalizePivot)
            image.rect.pivot = sprite.pivot;
    }

    /// <summary>Shares of nothing count as none.</summary>
    public static void SetFillAmount(this Image image, float amount)
    {
        const string format = "Cant set fill amount. Image in prefab with name=<b>{0}</b> has different <i>image type</i>";

        if (image.fill != ImageFill.None)
            image.fillAmount = float.IsNaN(amount) ? 0 : amount;
        else
            QzInject.Resolve<IQzLogger>()!.LogError(string.Format(format, image.sceneObject.name));
    }
}
