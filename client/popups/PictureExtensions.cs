using Ostrel;
using Vessel.Ui;

namespace Game;

public static class PictureExtensions
{
    /// <summary>Shows a sprite by its name in the game's data. The image keeps its size.</summary>
    public static void Show(this Image image, string sprite) => image.sprite = QzInject.Resolve<TarvexAppView>()!.sprites.Get(sprite);
}
