using Ostrel;
using Vessel.Gallery;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib.Gallery;

/// <summary>An empty screen for one entry of the gallery, with a queue that draws its presenters.</summary>
public sealed class GalleryScreen : Component
{
    private readonly ReactiveNodeSystem _queue = new(QzInject.StaticContainer.ResolveOrDefault<IQzLogger>() ?? new Logger());

    public IReactiveNodeSystem queue => _queue;

    public static GalleryScreen Open(GalleryStage stage)
    {
        var screen = new GalleryScreen();
        stage.root.children.Add(new SceneObject("Screen") { parts = { new Canvas(), screen } });
        return screen;
    }

    protected override void OnLateUpdate() => _queue.Execute();
}
