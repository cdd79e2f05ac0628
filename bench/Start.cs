/*
 * Starts the built desktop program five times and prints the median time to the first picture and
 * to the map, beside a program that does next to nothing. Measure sees the picture by polling one
 * pixel of the X11 screen and the map by a line in the game's output. Run prepares a data folder
 * with a player past the story and hands it over in a settings file. The runs follow one another,
 * since they share that folder and the screen.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text.Json;
using Game;
using Play.Tests;

namespace Bench;

/// <summary>
/// From the start of the program, as ./play has built it, to the first picture on the screen and to the map, for a player who stands before it.
/// Wanted: 0.6 s and 4 s. Needs a display on which nothing else shows.
/// </summary>
internal static class Start
{
    private const string X11 = "libX11.so.6";
    private const int RunCount = 5;

    public static void Run()
    {
        var program = Path.Combine(FindRoot(), "artifacts/run/desktop/Tarvex.Desktop");
        // A null name makes Xlib take the display from DISPLAY, and 0 means that it could not be
        // opened. The pattern lets only a handle other than 0 through, and then display is set for
        // the code below.
        if (!File.Exists(program) || OpenDisplay(null) is not (not 0 and var display))
        {
            Console.WriteLine("Run ./play once, and set DISPLAY");
            return;
        }

        var folder = Directory.CreateTempSubdirectory("bench").FullName;
        KnownPlayer.Create(folder, (_, player) => player.SkipStory());
        var settings = Path.Combine(folder, "settings.json");
        File.WriteAllText(settings, JsonSerializer.Serialize(new Deployment { dataFolder = folder }));

        // ToList runs the five starts here. Without it, each of the two medians below would start
        // the game five times more.
        var times = Enumerable.Range(0, RunCount).Select(_ => Measure(program, settings, display)).ToList();
        // This one stays lazy: the programs run when Median goes through the sequence, which
        // happens once.
        var bare = Enumerable.Range(0, RunCount).Select(_ => MeasureBare(Path.Combine(Path.GetDirectoryName(program)!, "server", "Tarvex.Server")));
        Console.WriteLine($"first picture after {Median(times.Select(time => time.picture)):0} ms, map after {Median(times.Select(time => time.map)):0} ms; "
            + $"a program that only says its options takes {Median(bare):0} ms");
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Of 5 sorted times this is the one at index 2. It needs more than RunCount / 2 values.
    /// </summary>
    private static double Median(IEnumerable<double> times) => times.Order().ElementAt(RunCount / 2);

    private static (double picture, double map) Measure(string program, string settings, nint display)
    {
        // The clock is read before the process is started, so loading the program counts too.
        var (start, map) = (Stopwatch.GetTimestamp(), new TaskCompletionSource<double>());
        using var game = Process.Start(new ProcessStartInfo(program, ["--settings", settings]) { RedirectStandardOutput = true })!;
        // The lines arrive on another thread, so the time of the map goes through the task. Data
        // is null when the output ends, and a second line of this kind changes nothing.
        game.OutputDataReceived += (_, line) =>
        {
            if (line.Data?.Contains("SwitchScene finished to Map") == true)
                map.TrySetResult(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        };
        game.BeginOutputReadLine();
        // The root window has to be black here before the game draws. Polling every 4 ms makes the
        // time late by about that much.
        while (IsBlack(display))
            Thread.Sleep(4);

        var picture = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        // Result blocks until the line about the map has come.
        var result = (picture, map.Task.Result);
        // kill sends SIGTERM, which a program can handle to end in order; Process.Kill would end
        // it at once.
        Process.Start("kill", [$"{game.Id}"]).WaitForExit();
        game.WaitForExit();
        // The game's server saves and ends only after the game.
        Thread.Sleep(1500);
        return result;
    }

    private static double MeasureBare(string program)
    {
        var start = Stopwatch.GetTimestamp();
        using var process = Process.Start(new ProcessStartInfo(program, ["--help"]) { RedirectStandardOutput = true, RedirectStandardError = true })!;
        process.WaitForExit();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>Whether the first picture is still to come: it fills the window.</summary>
    private static bool IsBlack(nint display)
    {
        const int wholePixels = 2;
        // One pixel at (640, 100) of the root window, which shows what the windows above it have
        // drawn.
        var image = GetImage(display, FindRootWindow(display), 640, 100, 1, 1, nuint.MaxValue, wholePixels);
        var pixel = GetPixel(image, 0, 0);
        // Xlib allocates an image for each call, and the polling makes many, so each is freed once
        // its pixel is read.
        DestroyImage(image);
        // Only the lower 24 bits hold the colour: 0xFF000000 still counts as black.
        return (pixel & 0xFFFFFF) == 0;
    }

    private static string FindRoot()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        // Climbs from the folder of the program until one holds Tarvex.slnx, so the bench has to
        // lie somewhere below it.
        while (!File.Exists(Path.Combine(folder.FullName, "Tarvex.slnx")))
            folder = folder.Parent!;
        return folder.FullName;
    }

    [DllImport(X11, EntryPoint = "XOpenDisplay")]
    private static extern nint OpenDisplay(string? name);

    [DllImport(X11, EntryPoint = "XDefaultRootWindow")]
    private static extern nuint FindRootWindow(nint display);

    [DllImport(X11, EntryPoint = "XGetImage")]
    private static extern nint GetImage(nint display, nuint window, int x, int y, uint width, uint height, nuint planes, int format);

    [DllImport(X11, EntryPoint = "XGetPixel")]
    private static extern nuint GetPixel(nint image, int x, int y);

    [DllImport(X11, EntryPoint = "XDestroyImage")]
    private static extern int DestroyImage(nint image);
}
