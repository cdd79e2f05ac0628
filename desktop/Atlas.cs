using Raylib_cs;
using Vessel.Maths;
using Vessel.Ui;

namespace Tarvex.Desktop;

/// <summary>The colour atlas on the graphics card: painted sprites are copied into it, pictures of models are drawn into it.</summary>
internal sealed unsafe class Atlas
{
    private readonly SpriteSheet _sprites;
    private readonly RenderTexture2D _target = Raylib.LoadRenderTexture(SpriteSheet.Width, SpriteSheet.Height);
    private Rgba[] _block = [];

    public Atlas(SpriteSheet sprites)
    {
        _sprites = sprites;
        Raylib.SetTextureFilter(_target.Texture, TextureFilter.Bilinear);
        // What nobody has painted yet must not shine through at the sprites' edges.
        Rlgl.EnableFramebuffer(_target.Id);
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableFramebuffer();
    }

    public uint texture => _target.Texture.Id;
    public uint framebuffer => _target.Id;

    /// <summary>Copies new sprites, and only them: the places between may hold drawn pictures.</summary>
    public void Update()
    {
        foreach (var area in _sprites.changes)
        {
            var (x, y, width, height) = ((int)area.x, (int)area.y, (int)area.width, (int)area.height);
            if (_block.Length < width * height)
                _block = new Rgba[width * height];
            for (var row = 0; row < height; row++)
                _sprites.pixels.AsSpan((y + row) * SpriteSheet.Width + x, width).CopyTo(_block.AsSpan(row * width));
            fixed (Rgba* pixels = _block)
                Rlgl.UpdateTexture(texture, x, y, width, height, PixelFormat.UncompressedR8G8B8A8, pixels);
        }

        _sprites.changes.Clear();
    }
}
