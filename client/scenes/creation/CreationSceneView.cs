using TarvexLib;
using TarvexLib.Kit;
using Vessel.Audio;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class CreationSceneView : TarvexView<CreationScenePresenter>, ISceneView
{
    public required AudioListener audioListener { get; init; }

    public static SceneObject Build()
    {
        var listener = new AudioListener();
        var cloth = PanelParts.Fill(ColorProvider.Get(Colors.Default.GreyDark));
        return new SceneObject
        {
            parts = { new CreationSceneView { audioListener = listener }, listener },
            children = { new SceneObject("Cloth") { parts = { new Canvas() }, children = { cloth.sceneObject.Everywhere() } } },
        };
    }

    public void Init(Camera uiCamera) { }

    Task ISceneView.Attach(IScenePresenter presenter)
    {
        Attach((CreationScenePresenter)presenter);
        return Task.CompletedTask;
    }
}
