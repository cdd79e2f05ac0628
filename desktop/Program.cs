/*
 * Starts the desktop game: it turns the command line into a played game or the gallery, which can
 * be shown, photographed or measured. Logging is set up first, then leading options are taken off
 * args one after another, and the switch matches only what remains. Whatever prevents the start
 * travels as a StartException to the catch at the end, which tells the player and returns 1; a
 * normal end returns 0.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using Game;
using Game.Gallery;
using Ostrel;
using Raylib_cs;
using Tarvex.Desktop;
using Tarvex.Desktop.Gallery;
using Vessel.Scene;

const string help = """
    The game takes no options, or these:
    --settings FILE                        where the servers are; others may follow
    --shots FOLDER SECONDS COUNT           takes pictures while somebody plays
    --gallery                              shows single parts of the game
    --gallery --shots FOLDER [NAME ...]    writes a picture of each part
    --gallery --cost [NAME ...]            says what a frame of each part takes
    --gallery --lang CODE ...              begins in another language
    --gallery --size WIDTH HEIGHT ...      has a window of that many pixels
    """;

// Before anything awaits, or the start of the game would go on beside its first frames.
MainThread.Enter();
if (OperatingSystem.IsWindows())
    ConsoleLogger.WriteTo(Deployment.current.dataFolder);
LastingWriter.Install();
var logger = new ConsoleLogger();
QzInject.StaticContainer.Bind<IQzLogger>(logger);

// Where the servers are, if not on this machine.
var settings = Path.Combine(AppContext.BaseDirectory, "settings.json");
// A file named here is not looked for first: if it cannot be read, the start fails below. Only the
// default file may be absent.
if (args is ["--settings", var given, .. var others])
    (settings, args) = (given, others);
else if (!File.Exists(settings))
    settings = null;

// Each option is cut out behind --gallery, so --lang has to stand before --size. For example,
// --gallery --lang de --size 800 600 --cost ends as --gallery --cost.
if (args is ["--gallery", "--lang", var lang, .. var rest])
    (GalleryGame.lang, args) = (lang, ["--gallery", .. rest]);
// If either number does not parse, args stays as it is, matches no case below and so brings up the
// help.
if (args is ["--gallery", "--size", var givenWidth, var givenHeight, .. var afterSize]
    && int.TryParse(givenWidth, out var width) && int.TryParse(givenHeight, out var height))
    (GalleryWindow.size, args) = ((width, height), ["--gallery", .. afterSize]);
// Asked only after the options are gone, so that --gallery --lang de --cost counts too.
logger.tellsNews = args is not ["--gallery", "--shots" or "--cost", ..];

try
{
    if (settings is not null)
        Deployment.current = Deployment.TryRead(settings, out var problem) ?? throw new StartException(problem);

    // raylib comes for some processors only.
    if (!NativeLibrary.TryLoad("raylib", typeof(Raylib).Assembly, searchPath: null, out _))
        throw new StartException($"The game's window does not open on {RuntimeInformation.RuntimeIdentifier}: it needs an x64 processor, or a Mac.");

    switch (args)
    {
        case ["--gallery", "--shots", var folder, .. var names]:
            using (var gallery = new GalleryWindow(logger, names))
                gallery.TakeShots(folder);
            break;
        case ["--gallery", "--cost", .. var names]:
            using (var gallery = new GalleryWindow(logger, names))
                gallery.Measure();
            break;
        case ["--gallery"]:
            using (var gallery = new GalleryWindow(logger))
                gallery.Run();
            break;
        // The invariant culture reads 0.5 as a half even where the system writes a decimal comma.
        // Numbers that do not parse lead to the default case.
        case ["--shots", var folder, var every, var most]
            when float.TryParse(every, CultureInfo.InvariantCulture, out var seconds) && int.TryParse(most, out var count):
            using (var play = new PlayWindow(logger))
                play.TakeShots(folder, seconds, count);
            break;
        case []:
            using (var play = new PlayWindow(logger))
                play.Run();
            break;
        default:
            throw new StartException(help);
    }

    return 0;
}
catch (StartException problem)
{
    problem.Tell(logger);
    return 1;
}
