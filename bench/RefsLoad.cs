/*
 * Times how long the reference files take to become a ready TarvexRefsWorld, once cold and then
 * repeatedly through Measure. Run reads the bytes into memory before the clock starts, so the disk
 * is not in the figures.
 */
using System.Diagnostics;
using Ostrel;
using Tarvex.Core;

namespace Bench;

/// <summary>Reads all reference data as the game does when it starts, also the first time, before anything is compiled. Wanted: under 50 ms.</summary>
internal static class RefsLoad
{
    public static void Run()
    {
        var folder = Path.Combine(AppContext.BaseDirectory, "assets");
        var files = File.ReadAllLines(Path.Combine(folder, "refs.txt")).Select(file => File.ReadAllBytes(Path.Combine(folder, file))).ToArray();

        var start = Stopwatch.GetTimestamp();
        Load(files);
        Console.WriteLine($"first time {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0.0} ms");
        Console.WriteLine($"later      {Measure.Of(1, () => Load(files))}, {files.Sum(file => file.Length)} bytes in {files.Length} files");
    }

    private static void Load(byte[][] files)
    {
        // A new world for each call, so that later calls do the full work again. Init comes after
        // the last file.
        var refs = new TarvexRefsWorld();
        foreach (var file in files)
            refs.Load(file, new Silence());
        refs.Init();
    }

    private sealed class Silence : IQzLogger
    {
        public void Log(string message) { }
        /// <summary>
        /// An error ends the measurement, as the time of a failed load would mean nothing.
        /// </summary>
        public void LogError(string message) => throw new InvalidDataException(message);
    }
}
