using System.Globalization;
using Game;
using Game.Gallery;
using Ostrel;
using Tarvex.Desktop;
using Tarvex.Desktop.Gallery;
using Vessel.Scene;

// Before anything awaits, or the start of the game would go on beside its first frames.
MainThread.Enter();
if (OperatingSystem.IsWindows())
    ConsoleLogger.WriteTo(Deployment.current.dataFolder);
var logger = new ConsoleLogger();
QzInject.StaticContainer.Bind<IQzLogger>(logger);

// Where the servers are, if not on this machine.
var settings = Path.Combine(AppContext.BaseDirectory, "settings.json");
if (args is ["--settings", var given, .. var others])
    (settings, args) = (given, others);
else if (!File.Exists(settings))
    settings = null;

if (args is ["--gallery", "--lang", var lang, .. var rest])
    (GalleryGame.lang, args) = (lang, ["--gallery", .. rest]);
if (args is ["--gallery", "--size", var width, var height, .. var afterSize])
    (GalleryWindow.size, args) = ((int.Parse(width, CultureInfo.InvariantCulture), int.Parse(height, CultureInfo.InvariantCulture)),
        ["--gallery", .. afterSize]);
logger.tellsNews = args is not ["--gallery", "--shots" or "--cost", ..];

try
{
    if (settings is not null)
        Deployment.current = Deployment.TryRead(settings, out var problem) ?? throw new StartException(problem);

    switch (args)
    {
        case ["--gallery", "--shots", var folder, .. var names]:
            using (var gallery = new GalleryWindow(logger))
                gallery.TakeShots(folder, names);
            break;
        case ["--gallery", "--cost", .. var names]:
            using (var gallery = new GalleryWindow(logger))
                gallery.Measure(names);
            break;
        case ["--gallery"]:
            using (var gallery = new GalleryWindow(logger))
                gallery.Run();
            break;
        case ["--shots", var folder, var every, var count]:
            using (var play = new PlayWindow(logger))
                play.TakeShots(folder, float.Parse(every, CultureInfo.InvariantCulture), int.Parse(count, CultureInfo.InvariantCulture));
            break;
        default:
            using (var play = new PlayWindow(logger))
                play.Run();
            break;
    }

    return 0;
}
catch (StartException problem)
{
    problem.Tell(logger);
    return 1;
}
