namespace Tarvex.Testing;

/// <summary>The game's own reference data, for test projects that import the content.</summary>
public static class RealWorld
{
    public static TarvexRefsWorld Create() => Content.Load(Path.Combine(AppContext.BaseDirectory, "assets"), new TestLogger());
}
