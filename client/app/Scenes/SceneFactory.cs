/*
 * Makes a scene's presenter by looking its type up in a table of constructors. Arena and map
 * presenters are built at each call. A creation presenter is kept with the account id and handed
 * out again while that id stays the same.
 */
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

    // Kept so that a new player's choices survive a lost connection.
    private (Guid? account, IScenePresenter? scene) _creation;

    public IScenePresenter GetScenePresenter(SceneType sceneType)
    {
        // None has no entry and throws, so callers must deal with it first.
        if (!Scenes.TryGetValue(sceneType, out var create))
            throw new ArgumentOutOfRangeException(nameof(sceneType), sceneType, null);

        var account = core.world.me.auth?.id;
        // At first both accounts can be null and thus equal; the check on the scene is what then
        // lets a new one be built.
        if (sceneType == SceneType.Creation && _creation.account == account && _creation.scene is { } begun)
            return begun;

        var scene = create(core, flow);
        // Asking for the arena or the map forgets the creation scene that was begun.
        _creation = sceneType == SceneType.Creation ? (account, scene) : default;
        return scene;
    }
}
