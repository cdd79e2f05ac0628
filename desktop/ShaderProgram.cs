using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tarvex.Desktop;

/// <summary>A shader from the embedded files. Setting a uniform that the compiler removed does nothing.</summary>
internal sealed unsafe class ShaderProgram
{
    private enum UniformType { Float, Vector2, Vector3, Vector4, Int }

    private readonly Dictionary<string, int> _locations = [];
    private readonly uint _id;

    public ShaderProgram(string vertexFile, string fragmentFile, params string[] defines)
    {
        var head = "#version 330\n" + string.Concat(defines.Select(define => $"#define {define}\n")) + ReadFile("common.glsl");
        var vertex = Marshal.StringToCoTaskMemUTF8(head + ReadFile(vertexFile));
        var fragment = Marshal.StringToCoTaskMemUTF8(head + ReadFile(fragmentFile));
        RaylibLog.Forget();
        _id = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
        Marshal.FreeCoTaskMem(vertex);
        Marshal.FreeCoTaskMem(fragment);

        // A broken shader is only a line in the log and the number 0 or that of a substitute, and later an empty picture.
        if (_id == 0 || _id == Rlgl.GetShaderIdDefault())
            throw new StartException($"The shader {vertexFile}, {fragmentFile} does not compile. {RaylibLog.last}");
    }

    public void Use() => Rlgl.EnableShader(_id);

    // raylib reads matrices column by column. Without the transposition the picture stays empty, and nothing reports an error.
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(LocationOf(name), Matrix4x4.Transpose(value));

    public void Set(string name, int value) => Set(name, &value, UniformType.Int);

    public void Set(string name, float value) => Set(name, &value, UniformType.Float);

    public void Set(string name, Vector2 value) => Set(name, &value, UniformType.Vector2);

    public void Set(string name, Vector3 value) => Set(name, &value, UniformType.Vector3);

    public void Set(string name, Vector4 value) => Set(name, &value, UniformType.Vector4);

    public void Set(string name, Vector3[] values)
    {
        fixed (Vector3* first = values)
            Set(name, first, UniformType.Vector3, values.Length);
    }

    private void Set(string name, void* value, UniformType type, int count = 1) =>
        Rlgl.SetUniform(LocationOf(name), value, (int)type, count);

    private int LocationOf(string name)
    {
        if (_locations.TryGetValue(name, out var location))
            return location;

        var text = Marshal.StringToCoTaskMemUTF8(name);
        location = Rlgl.GetLocationUniform(_id, (sbyte*)text);
        Marshal.FreeCoTaskMem(text);
        _locations.Add(name, location);
        return location;
    }

    private static string ReadFile(string name)
    {
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream(name)
            ?? throw new FileNotFoundException("There is no such shader.", name);
        return new StreamReader(stream).ReadToEnd();
    }
}
