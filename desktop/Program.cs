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
        default:
            logger.Log("The game itself is still missing. ./play --gallery shows its parts.");
            break;
    }

    return 0;
}
catch (StartException problem)
{
    logger.LogError(problem.Message);
    return 1;
}
