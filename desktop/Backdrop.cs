using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>
/// What is left of the world behind a window that covers it: its last picture, out of focus. It is drawn once, halved again and again, and doubled
/// on the way back, so that no point keeps its edges.
/// </summary>
internal sealed class Backdrop
{
    private const int Halvings = 4;

    private readonly (uint framebuffer, uint texture)[] _levels = new (uint framebuffer, uint texture)[Halvings];
    private int _width;
    private int _height;

    public bool isTaken => _width > 0;

    /// <summary>Keeps what the window shows now.</summary>
    public void Take(int width, int height)
    {
        Release();
        (_width, _height) = (width, height);
        for (var i = 0; i < Halvings; i++)
            _levels[i] = Create(width >> i + 1, height >> i + 1);
        for (var i = 0; i < Halvings; i++)
            Copy(i, i + 1);
        for (var i = Halvings; i > 1; i--)
            Copy(i, i - 1);
    }

    public void Show(int width, int height) =>
        Framebuffers.Copy(_levels[0].framebuffer, _width >> 1, _height >> 1, 0, width, height, isSoft: true);

    public void Release()
    {
        if (!isTaken)
            return;

        foreach (var (framebuffer, texture) in _levels)
        {
            Rlgl.UnloadFramebuffer(framebuffer);
            Rlgl.UnloadTexture(texture);
        }

        (_width, _height) = (0, 0);
    }

    private static unsafe (uint framebuffer, uint texture) Create(int width, int height)
    {
        var texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        var framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(framebuffer, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        return (framebuffer, texture);
    }

    /// <param name="from">0 is the window, 1 half of it.</param>
    private void Copy(int from, int to) => Framebuffers.Copy(Find(from), _width >> from, _height >> from, Find(to), _width >> to, _height >> to, isSoft: true);

    private uint Find(int level) => level == 0 ? 0 : _levels[level - 1].framebuffer;
}
