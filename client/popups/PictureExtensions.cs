using Ostrel;
using Vessel.Ui;

namespace Game;

public static class PictureExtensions
{
    /// <summary>Shows a sprite that data name, in the size that the image has.</summary>
    public static void Show(this Image image, string sprite) => image.sprite = QzInject.Resolve<TarvexAppView>()!.sprites.Get(sprite);
}
