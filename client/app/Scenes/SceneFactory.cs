using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The list of scenes. Each also needs its template in <see cref="GameAssets"/>.</summary>
public sealed class SceneFactory(ITarvexCore core, TarvexAppFlow flow) : ISceneFactory
{
    private static readonly Dictionary<SceneType, Func<ITarvexCore, TarvexAppFlow, IScenePresenter>> Scenes = new()
    {
        [SceneType.Creation] = (core, flow) => new CreationScenePresenter(core, flow),
        [SceneType.Arena] = (core, flow) => new ArenaScenePresenter(core, flow),
        [SceneType.Map] = (core, flow) => new MapScenePresenter(core, flow),
    };

    public IScenePresenter GetScenePresenter(SceneType sceneType) => Scenes.TryGetValue(sceneType, out var create)
        ? create(core, flow)
        : throw new ArgumentOutOfRangeException(nameof(sceneType), sceneType, null);
}
