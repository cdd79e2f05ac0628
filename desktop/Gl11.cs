using System.Runtime.InteropServices;

namespace Tarvex.Desktop;

/// <summary>The few calls that rlgl does not pass on. All belong to the oldest part of GL, which its library exports by name.</summary>
internal static unsafe class Gl11
{
    public const int Texture2D = 0x0DE1;
    public const int TextureBorderColor = 0x1004;
    public const int TextureMagFilter = 0x2800;
    public const int TextureMinFilter = 0x2801;
    public const int TextureWrapS = 0x2802;
    public const int TextureWrapT = 0x2803;
    public const int TextureCompareMode = 0x884C;
    public const int Linear = 0x2601;
    public const int ClampToBorder = 0x812D;
    public const int CompareRefToTexture = 0x884E;

    public const int Byte = 0x1400;
    public const int UnsignedByte = 0x1401;
    public const int UnsignedShort = 0x1403;
    public const int UnsignedInt = 0x1405;
    public const int Float = 0x1406;

    public const int Equal = 0x0202;
    public const int LessOrEqual = 0x0203;
    public const int Greater = 0x0204;

    private const int None = 0;
    private const int Triangles = 4;
    private const int RendererName = 0x1F01;

    // Programs that draw in place of a graphics card.
    private static readonly string[] Substitutes = ["llvmpipe", "softpipe", "swrast", "Software", "SwiftShader", "GDI Generic"];

    private static readonly nint Library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "opengl32.dll"
        : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL"
        : "libGL.so.1");

    private static readonly delegate* unmanaged<int, byte*> GetStringCall = (delegate* unmanaged<int, byte*>)NativeLibrary.GetExport(Library, "glGetString");

    private static readonly delegate* unmanaged<int, int, int, nint, void> DrawElementsCall =
        (delegate* unmanaged<int, int, int, nint, void>)NativeLibrary.GetExport(Library, "glDrawElements");

    private static readonly delegate* unmanaged<int, int, int, void> TexParameterCall =
        (delegate* unmanaged<int, int, int, void>)NativeLibrary.GetExport(Library, "glTexParameteri");

    private static readonly delegate* unmanaged<int, int, float*, void> TexParametersCall =
        (delegate* unmanaged<int, int, float*, void>)NativeLibrary.GetExport(Library, "glTexParameterfv");

    private static readonly delegate* unmanaged<int, void> DepthFuncCall =
        (delegate* unmanaged<int, void>)NativeLibrary.GetExport(Library, "glDepthFunc");

    private static readonly delegate* unmanaged<int, void> DrawBufferCall =
        (delegate* unmanaged<int, void>)NativeLibrary.GetExport(Library, "glDrawBuffer");

    private static readonly delegate* unmanaged<int, void> ReadBufferCall =
        (delegate* unmanaged<int, void>)NativeLibrary.GetExport(Library, "glReadBuffer");

    private static readonly delegate* unmanaged<void> FinishCall =
        (delegate* unmanaged<void>)NativeLibrary.GetExport(Library, "glFinish");

    private static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void> CopyTexSubImageCall =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, void>)NativeLibrary.GetExport(Library, "glCopyTexSubImage2D");

    /// <summary>Whether a graphics card draws, and not the processor.</summary>
    public static bool HasCard()
    {
        var name = Marshal.PtrToStringUTF8((nint)GetStringCall(RendererName)) ?? "";
        return !Substitutes.Any(name.Contains);
    }

    /// <summary>Draws from the bound vertex array; unlike rlgl's call also with 32-bit indices.</summary>
    public static void DrawTriangles(int indexCount, int indexType) => DrawElementsCall(Triangles, indexCount, indexType, 0);

    public static void SetTexture(int parameter, int value) => TexParameterCall(Texture2D, parameter, value);

    public static void SetTexture(int parameter, float red, float green, float blue, float alpha)
    {
        var values = stackalloc[] { red, green, blue, alpha };
        TexParametersCall(Texture2D, parameter, values);
    }

    /// <summary>From the lower left of the bound framebuffer to that of the bound texture.</summary>
    public static void CopyToTexture(int width, int height) => CopyTexSubImageCall(Texture2D, 0, 0, 0, 0, 0, width, height);

    /// <param name="comparison">How far away something must be, compared with what is there, to be drawn. Usual is <see cref="LessOrEqual"/>.</param>
    public static void SetDepthTest(int comparison) => DepthFuncCall(comparison);

    /// <summary>Strict drivers refuse the bound framebuffer when it has no colours and doesn't say so.</summary>
    public static void UseNoColors()
    {
        DrawBufferCall(None);
        ReadBufferCall(None);
    }

    /// <summary>Waits until everything is drawn. Only for measuring.</summary>
    public static void Finish() => FinishCall();

    /// <summary>Finds a call of a newer part of GL. On Windows the library itself doesn't know it, but the driver behind the open window does.</summary>
    public static nint Find(string name)
    {
        if (NativeLibrary.TryGetExport(Library, name, out var call))
            return call;

        var text = Marshal.StringToCoTaskMemUTF8(name);
        var find = (delegate* unmanaged<nint, nint>)NativeLibrary.GetExport(Library, "wglGetProcAddress");
        call = find(text);
        Marshal.FreeCoTaskMem(text);
        return call;
    }
}
