using Raylib_cs;

namespace Tarvex.Desktop;

internal static unsafe class Framebuffers
{
    private const uint Source = 0x8CA8;
    private const uint Target = 0x8CA9;
    private const int Colors = 0x4000;
    private const int Nearest = 0x2600;

    private static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void> Blit =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void>)Gl11.Find("glBlitFramebuffer");

    /// <summary>Copies the whole picture. Afterwards the window is drawn into again.</summary>
    /// <param name="from">0 is the window.</param>
    /// <param name="isSoft">Mixes neighbouring points where the sizes differ.</param>
    public static void Copy(uint from, int width, int height, uint to, int toWidth, int toHeight, bool isSoft = false)
    {
        Rlgl.BindFramebuffer(Source, from);
        Rlgl.BindFramebuffer(Target, to);
        Blit(0, 0, width, height, 0, 0, toWidth, toHeight, Colors, isSoft ? Gl11.Linear : Nearest);
        Rlgl.DisableFramebuffer();
    }
}
