using TarvexLib;

namespace Game;

public interface ISceneLoader
{
    /// <summary>Makes the scene of its template and attaches its view to the presenter.</summary>
    Task LoadScene(SceneType sceneType, IScenePresenter presenter);

    Task UnloadScene();
}
