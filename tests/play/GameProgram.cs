using System.Diagnostics;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Text.Json;
using Game;

namespace Play.Tests;

/// <summary>The finished program, in a display of its own that nobody sees.</summary>
internal static class GameProgram
{
    private const int Seconds = 120;

    // A story ends by itself when its player is lost.
    private const int MostSeconds = 900;

    private static readonly Random Random = new();
    private static readonly HashSet<int> Given = [];
    private static readonly string Root = FindRoot();
    private static readonly string Program = Directory.GetDirectories(Path.Combine(Root, "artifacts/bin/Tarvex.Desktop"), "release*")
        .Select(built => Path.Combine(built, "Tarvex.Desktop")).First(File.Exists);

    public static string Folder => Path.GetDirectoryName(Program)!;

    /// <summary>One of the <see cref="Stories"/>, on a machine where nobody has played yet.</summary>
    /// <param name="before">Puts something into the data folder all the same.</param>
    public static (int code, string output, string errors) Play(string story, Action<string>? before = null)
    {
        var pictures = Directory.CreateDirectory(Path.Combine(Root, "artifacts/play", story)).FullName;
        foreach (var old in Directory.GetFiles(pictures))
            File.Delete(old);

        var folder = Directory.CreateTempSubdirectory("play").FullName;
        before?.Invoke(folder);
        var ports = FindFreePorts(3);
        var settings = Path.Combine(folder, "settings.json");
        File.WriteAllText(settings, JsonSerializer.Serialize(new Deployment
        {
            dataFolder = folder, localAccountPort = ports[0], localLeaderboardPort = ports[1], localTradePort = ports[2],
        }));

        var result = Run(
            hasDisplay: true, ["--settings", settings],
            (StartupHook.Variable, typeof(StartupHook).Assembly.Location), (StartupHook.Story, story), (StartupHook.Pictures, pictures));
        WaitForServerEnd(ports[0]);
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
        if (!program.WaitForExit(TimeSpan.FromSeconds(environment.Length > 0 ? MostSeconds : Seconds)))
        {
            program.Kill(entireProcessTree: true);
            Assert.Fail($"The program does not end. {output.Result} {errors.Result}");
        }

        return (program.ExitCode, output.Result, errors.Result);
    }

    /// <summary>The game starts it, and it saves and ends after the game.</summary>
    private static void WaitForServerEnd(ushort port)
    {
        for (var end = DateTime.UtcNow.AddSeconds(10); ; Thread.Sleep(50))
        {
            try
            {
                using var client = new TcpClient();
                client.Connect(IPAddress.Loopback, port);
            }
            catch (SocketException)
            {
                return;
            }

            Assert.That(DateTime.UtcNow, Is.LessThan(end), "the server goes on after the game");
        }
    }

    /// <summary>Below those that the system gives away: until the game takes them, another story could get them.</summary>
    private static ushort[] FindFreePorts(int count)
    {
        var taken = IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpListeners().Select(place => place.Port).ToHashSet();
        lock (Random)
        {
            var ports = new List<ushort>();
            while (ports.Count < count)
            {
                var port = Random.Next(12000, 32000);
                if (taken.Add(port) && Given.Add(port))
                    ports.Add((ushort)port);
            }

            return [.. ports];
        }
    }

    private static string FindRoot()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Tarvex.slnx")))
            folder = folder.Parent!;
        return folder.FullName;
    }
}
