using TarvexLib;
using Vessel.Audio;
using Vessel.Render;

namespace Game;

/// <summary>Stands at the top of a scene's template.</summary>
public interface ISceneView
{
    /// <summary>Where the player hears from while the scene is up.</summary>
    AudioListener audioListener { get; }

    void Init(Camera uiCamera);

    /// <summary>Ends when the scene can be shown.</summary>
    Task Attach(IScenePresenter presenter);

    void Detach();
}
