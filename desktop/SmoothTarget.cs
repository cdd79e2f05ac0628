using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>
/// Where the world is drawn to get smooth edges: each pixel has four samples, which are averaged into the window at the end. The window itself
/// has one, so that low graphics and the UI, whose edges are smooth anyway, don't pay for the others.
/// </summary>
internal sealed unsafe class SmoothTarget
{
    private const int Samples = 4;
    private const int Renderbuffer = 0x8D41;
    private const int Rgba8 = 0x8058;
    private const int Depth24 = 0x81A6;

    private static readonly delegate* unmanaged<int, uint*, void> Generate =
        (delegate* unmanaged<int, uint*, void>)Gl11.Find("glGenRenderbuffers");

    private static readonly delegate* unmanaged<int, uint*, void> Delete =
        (delegate* unmanaged<int, uint*, void>)Gl11.Find("glDeleteRenderbuffers");

    private static readonly delegate* unmanaged<int, uint, void> Bind = (delegate* unmanaged<int, uint, void>)Gl11.Find("glBindRenderbuffer");

    private static readonly delegate* unmanaged<int, int, int, int, int, void> Allocate =
        (delegate* unmanaged<int, int, int, int, int, void>)Gl11.Find("glRenderbufferStorageMultisample");

    private uint _framebuffer;
    private uint _colors;
    private int _width;
    private int _height;

    /// <summary>What is drawn from now on gets smooth edges.</summary>
    public void Begin(int width, int height)
    {
        if ((_width, _height) != (width, height))
        {
            Release();
            Create(width, height);
        }

        Rlgl.EnableFramebuffer(_framebuffer);
    }

    /// <summary>Shows it in the window, into which all else is drawn again.</summary>
    public void End() => Framebuffers.Copy(_framebuffer, _width, _height, 0, _width, _height);

    /// <summary>It is large, and with low graphics nobody needs it.</summary>
    public void Release()
    {
        if (_width == 0)
            return;

        // The depth goes with the framebuffer.
        Rlgl.UnloadFramebuffer(_framebuffer);
        fixed (uint* colors = &_colors)
            Delete(1, colors);
        (_width, _height) = (0, 0);
    }

    private void Create(int width, int height)
    {
        (_width, _height) = (width, height);
        _framebuffer = Rlgl.LoadFramebuffer();
        _colors = Attach(Rgba8, FramebufferAttachType.ColorChannel0);
        Attach(Depth24, FramebufferAttachType.Depth);
    }

    private uint Attach(int format, FramebufferAttachType place)
    {
        uint buffer;
        Generate(1, &buffer);
        Bind(Renderbuffer, buffer);
        Allocate(Renderbuffer, Samples, format, _width, _height);
        Bind(Renderbuffer, 0);
        Rlgl.FramebufferAttach(_framebuffer, buffer, place, FramebufferAttachTextureType.Renderbuffer, 0);
        return buffer;
    }
}
