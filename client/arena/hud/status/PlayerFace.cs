using Game.Art.Motion;
using Game.Art.Vavs;
using TarvexLib;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Ui;

namespace Game;

/// <summary>The picture that shows the player as they look at the moment.</summary>
internal static class PlayerFace
{
    private const string Name = "me_face";
    private const int Size = 128;

    /// <param name="weapon">The ident of what the player holds.</param>
    public static BodyModel BuildBody(this MeshInfo info, string? weapon = null, string? bag = null) => VavModel.Build(
        VavLook.Of((Sex)info.gender, (int)info.head, (int)info.bodyColor1, (int)info.bodyColor2, (int)info.hairColor),
        new VavDress((int)info.jacket, (int)info.pants, (int)info.boots, (int)info.hat), weapon, bag);

    /// <summary>Has a new picture taken of the player's head.</summary>
    public static Sprite GetFace(this MeshInfo info)
    {
        var sprites = UiWorld.sprites;
        if (!sprites.TryFind(Name, out _))
            sprites.Reserve(Name, Size, Size);

        var vav = info.BuildBody();
        var sprite = sprites[Name];
        var area = new Rect(sprite.uv.x * SpriteSheet.Width, sprite.uv.y * SpriteSheet.Height, Size, Size);
        RenderWorld.pictures.Add(PictureStudio.OfHead(vav.surface, area));
        return sprite;
    }
}
