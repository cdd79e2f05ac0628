using Raylib_cs;
using Vessel.Maths;
using Vessel.Ui;

namespace Tarvex.Desktop;

/// <summary>
/// The colour atlas on the graphics card: painted sprites are copied into it, pictures of models are drawn into it. The whole would take
/// 128 MB, so it has only as many rows as are in use.
/// </summary>
internal sealed unsafe class Atlas(SpriteSheet sprites)
{
    private const int RowsAtATime = 512;

    private int _height;

    public uint texture { get; private set; }
    public uint framebuffer { get; private set; }

    /// <summary>Makes room and copies new sprites, and only them: the places between may hold drawn pictures.</summary>
    public void Update()
    {
        if (_height < sprites.usedHeight)
            Grow(Math.Min((sprites.usedHeight / RowsAtATime + 1) * RowsAtATime, SpriteSheet.MaxRows));

        foreach (var (x, y, width, height, pixels) in sprites.painted)
        {
            fixed (Rgba* first = pixels)
                Rlgl.UpdateTexture(texture, x, y, width, height, PixelFormat.UncompressedR8G8B8A8, first);
        }

        sprites.painted.Clear();
    }

    private void Grow(int height)
    {
        var (oldTexture, oldFramebuffer, oldHeight) = (texture, framebuffer, _height);
        _height = height;
        texture = Rlgl.LoadTexture(null, SpriteSheet.Width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(
            framebuffer, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);

        // What nobody has painted yet must not shine through at the sprites' edges.
        Rlgl.EnableFramebuffer(framebuffer);
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        if (oldHeight > 0)
        {
            Rlgl.EnableFramebuffer(oldFramebuffer);
            Rlgl.EnableTexture(texture);
            Gl11.CopyToTexture(SpriteSheet.Width, oldHeight);
            Rlgl.UnloadFramebuffer(oldFramebuffer);
            Rlgl.UnloadTexture(oldTexture);
        }

        Rlgl.DisableFramebuffer();
    }
}
