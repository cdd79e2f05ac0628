using TarvexLib;

namespace Game;

/// <summary>The scene switch as screens see it.</summary>
public interface ISceneManager
{
    /// <summary>None while a switch runs.</summary>
    IScenePresenter? currentScene { get; }

    /// <summary>What is up or on its way.</summary>
    SceneType currentSceneType { get; }

    bool isLoading { get; }

    /// <summary>Builds the scene that is up anew, in a later frame.</summary>
    void ReloadScene();
}
