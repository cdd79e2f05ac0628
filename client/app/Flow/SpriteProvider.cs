using Ostrel;
using TarvexLib;
using Vessel.Ui;

namespace Game;

/// <summary>The pictures of the interface by name. Each is made when it is first asked for.</summary>
public sealed class SpriteProvider(IQzLogger logger)
{
    private readonly HashSet<string> _missing = [];

    /// <summary>An unknown name gives the sprite for tasks.</summary>
    public Sprite Get(string? spriteName)
    {
        if (spriteName is null or "")
            return UiWorld.FindSprite(Const.Sprites.UiTasks);
        if (UiWorld.TryFindSprite(spriteName, out var sprite))
            return sprite;

        // Logged once for each name: screens ask again in each redraw.
        if (_missing.Add(spriteName))
            logger.LogError($"Sprite {spriteName} not found");
        return UiWorld.FindSprite(Const.Sprites.UiTasks);
    }
}
