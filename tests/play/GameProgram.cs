using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text.Json;
using Game;
using Tarvex.Core;

namespace Play.Tests;

/// <summary>The finished program, in a display of its own that nobody sees.</summary>
internal static class GameProgram
{
    /// <summary>Far more than a busy machine needs to start or to end a program.</summary>
    public const int Seconds = 120;

    // The last resort: a story ends by itself when its player gets stuck, or the game stands still.
    private const int MostSeconds = 3600;

    private static readonly string Root = FindRoot();
    private static readonly string Program =
        Path.Combine(Root, "artifacts/bin/Tarvex.Desktop", $"release_{RuntimeInformation.RuntimeIdentifier}", "Tarvex.Desktop");

    public static string Folder => Path.GetDirectoryName(Program)!;

    /// <summary>One of the <see cref="Stories"/>, on a machine where nobody has played yet.</summary>
    /// <param name="before">Prepares the new data folder.</param>
    public static (int code, string output, string errors) Play(string story, Action<string>? before = null)
    {
        var pictures = Directory.CreateDirectory(Path.Combine(Root, "artifacts/play", story)).FullName;
        foreach (var old in Directory.GetFiles(pictures))
            File.Delete(old);

        var folder = Directory.CreateTempSubdirectory("play").FullName;
        before?.Invoke(folder);
        var settings = Path.Combine(folder, "settings.json");
        File.WriteAllText(settings, JsonSerializer.Serialize(new Deployment { dataFolder = folder }));

        var result = Run(
            hasDisplay: true, ["--settings", settings],
            (StartupHook.Variable, typeof(StartupHook).Assembly.Location), (StartupHook.Story, story), (StartupHook.Pictures, pictures));
        using (var free = ServerFolder.TryTake(Path.Combine(folder, "server"), TimeSpan.FromSeconds(Seconds)))
            Assert.That(free, Is.Not.Null, () => $"The server goes on after the game. {result.output} {result.errors}");
        Directory.Delete(folder, recursive: true);
        return result;
    }

    public static (int code, string output, string errors) Run(
        bool hasDisplay, string[] arguments, params (string name, string value)[] environment)
    {
        var start = new ProcessStartInfo(hasDisplay ? "xvfb-run" : Program) { RedirectStandardOutput = true, RedirectStandardError = true };
        if (hasDisplay)
        {
            foreach (var part in (ReadOnlySpan<string>)["-a", "-s", "-screen 0 1280x720x24", Program])
                start.ArgumentList.Add(part);
        }

        foreach (var argument in arguments)
            start.ArgumentList.Add(argument);
        start.Environment.Remove("DISPLAY");
        foreach (var (name, value) in environment)
            start.Environment[name] = value;

        using var program = Process.Start(start)!;
        var (output, errors) = (program.StandardOutput.ReadToEndAsync(), program.StandardError.ReadToEndAsync());
        if (!program.WaitForExit(TimeSpan.FromSeconds(environment is [(StartupHook.Variable, _), ..] ? MostSeconds : Seconds)))
        {
            program.Kill(entireProcessTree: true);
            Assert.Fail($"The program does not end. {output.Result} {errors.Result}");
        }

        return (program.ExitCode, output.Result, errors.Result);
    }

    /// <summary>Starts a server without a game. With port 0, the system chooses its ports.</summary>
    public static Process StartServer(string folder, int port = 0) => Process.Start(new ProcessStartInfo(Path.Combine(Folder, "server/Tarvex.Server"), [
        "--data", folder, "--account-port", $"{port}", "--leaderboard-port", $"{port}", "--trade-port", $"{port}",
    ]) { RedirectStandardOutput = true })!;

    private static string FindRoot()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Tarvex.slnx")))
            folder = folder.Parent!;
        return folder.FullName;
    }
}
