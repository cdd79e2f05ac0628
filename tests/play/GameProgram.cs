using System.Diagnostics;

namespace Play.Tests;

/// <summary>The finished program, in a display of its own that nobody sees.</summary>
internal static class GameProgram
{
    private const int Seconds = 120;

    private static readonly string Path = Find();

    public static (int code, string output, string errors) Run(bool hasDisplay, params string[] arguments)
    {
        var start = new ProcessStartInfo(hasDisplay ? "xvfb-run" : Path) { RedirectStandardOutput = true, RedirectStandardError = true };
        if (hasDisplay)
        {
            foreach (var part in (ReadOnlySpan<string>)["-a", "-s", "-screen 0 1280x720x24", Path])
                start.ArgumentList.Add(part);
        }

        foreach (var argument in arguments)
            start.ArgumentList.Add(argument);
        start.Environment.Remove("DISPLAY");

        using var program = Process.Start(start)!;
        var (output, errors) = (program.StandardOutput.ReadToEndAsync(), program.StandardError.ReadToEndAsync());
        if (!program.WaitForExit(TimeSpan.FromSeconds(Seconds)))
        {
            program.Kill(entireProcessTree: true);
            Assert.Fail("The program does not end.");
        }

        return (program.ExitCode, output.Result, errors.Result);
    }

    private static string Find()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (folder is not null && !File.Exists(System.IO.Path.Combine(folder.FullName, "Tarvex.slnx")))
            folder = folder.Parent;
        return Directory.GetDirectories(System.IO.Path.Combine(folder!.FullName, "artifacts/bin/Tarvex.Desktop"), "release*")
            .Select(built => System.IO.Path.Combine(built, "Tarvex.Desktop")).First(File.Exists);
    }
}
