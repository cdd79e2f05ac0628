using TarvexLib;

namespace Game;

public interface ISceneFactory
{
    /// <summary>A new one each time, but a character that the player has begun to make goes on.</summary>
    IScenePresenter GetScenePresenter(SceneType sceneType);
}
