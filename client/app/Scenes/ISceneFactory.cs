using TarvexLib;

namespace Game;

public interface ISceneFactory
{
    /// <summary>A new one each time.</summary>
    IScenePresenter GetScenePresenter(SceneType sceneType);
}
