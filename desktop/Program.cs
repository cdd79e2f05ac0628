using System.Globalization;
using Ostrel;
using Tarvex.Desktop;
using Tarvex.Desktop.Gallery;

var logger = new ConsoleLogger();
QzInject.StaticContainer.Bind<IQzLogger>(logger);

try
{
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
    logger.LogError(problem.Message);
    return 1;
}
