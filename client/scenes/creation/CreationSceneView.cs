using TarvexLib;
using Vessel.Audio;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

public sealed class CreationSceneView : TarvexView<CreationScenePresenter>, ISceneView
{
    public required AudioListener audioListener { get; init; }

    public static SceneObject Build()
    {
        var listener = new AudioListener();
        return new SceneObject { parts = { new CreationSceneView { audioListener = listener }, listener } };
    }

    public void Init(Camera uiCamera) { }

    Task ISceneView.Attach(IScenePresenter presenter)
    {
        Attach((CreationScenePresenter)presenter);
        return Task.CompletedTask;
    }
}
