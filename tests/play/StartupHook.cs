using Play.Tests;
using System.Reflection;
using System.Runtime.Loader;
using TarvexLib;
using Vessel.Scene;

/// <summary>
/// The runtime calls this inside the game, before the game begins. So a story plays the real program with everything in sight: it awaits
/// frames on the game's own thread, as the game's routines do.
/// </summary>
internal static class StartupHook
{
    public const string Variable = "DOTNET_STARTUP_HOOKS";
    public const string Story = "PLAY_STORY";
    public const string Pictures = "PLAY_PICTURES";

    // On a busy machine a frame may take seconds, but not minutes.
    private static readonly TimeSpan LongestFrame = TimeSpan.FromMinutes(3);

    private static Timer? _watch;
    private static long _lastFrame;

    public static void Initialize()
    {
        // The server, which the game starts, has no story.
        Environment.SetEnvironmentVariable(Variable, null);
        AssemblyLoadContext.Default.Resolving += FindBesideTest;
        _watch = new Timer(_ => EndIfStill(), state: null, LongestFrame, LongestFrame);
        Play().Forget();
    }

    private static async Task Play()
    {
        await Time.NextFrame();
        try
        {
            await Stories.Play(Environment.GetEnvironmentVariable(Story)!, Environment.GetEnvironmentVariable(Pictures)!);
        }
        finally
        {
            // Also after a failure, or the game would wait for its player.
            Loop.End();
        }
    }

    /// <summary>Whoever plays gives up by the game's own time, which would stand still as well.</summary>
    private static void EndIfStill()
    {
        if (Time.frame == _lastFrame)
            Environment.FailFast($"No frame has ended for {LongestFrame.TotalMinutes} minutes.");
        _lastFrame = Time.frame;
    }

    private static Assembly? FindBesideTest(AssemblyLoadContext context, AssemblyName name)
    {
        var file = Path.Combine(Path.GetDirectoryName(typeof(StartupHook).Assembly.Location)!, name.Name + ".dll");
        return File.Exists(file) ? context.LoadFromAssemblyPath(file) : null;
    }
}
