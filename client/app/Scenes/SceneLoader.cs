/*
 * Loads a scene's template under a holder object kept per scene type, and takes it down again. The
 * view and its asset are remembered between the two calls, so UnloadScene must run before the next
 * LoadScene, as SceneChangeSystem does.
 */
using Ostrel;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <inheritdoc cref="ISceneLoader"/>
public sealed class SceneLoader(TarvexAppView view, ISoundManager audio, IQzLogger logger) : ISceneLoader
{
    private readonly Dictionary<SceneType, SceneObject> _sceneDummies = [];
    private ISceneView? _currentView;
    private TarvexFetchableAsset _currentSceneAsset;

    public async Task LoadScene(SceneType sceneType, IScenePresenter presenter)
    {
        logger.Log($"loading scene {sceneType}");
        if (!_sceneDummies.TryGetValue(sceneType, out var holder))
            _sceneDummies[sceneType] = holder = new SceneObject(sceneType.ToString());

        // Inactive while the template is made, so that Init has given the view its camera before
        // the scene becomes active.
        holder.SetActive(false);
        _currentSceneAsset = await FetchablesHelpers.SafeInstantiateAsync($"{sceneType}Scene", holder.transform);
        if (_currentSceneAsset.go!.Get<ISceneView>() is not { } scene)
        {
            // Destroyed here because UnloadScene does nothing while no view is remembered.
            _currentSceneAsset.Destroy();
            throw new InvalidOperationException($"The template of {sceneType} is no scene.");
        }

        // Remembered before Init and Attach: if either throws, the next UnloadScene still detaches
        // and destroys the scene.
        _currentView = scene;
        scene.Init(view.uiCamera);
        holder.SetActive(true);
        audio.SetListener(scene.audioListener);
        await scene.Attach(presenter);

        // Building a place leaves up to 200 MB of scraps, and behind the loading screen nobody sees the pause.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
    }

    public Task UnloadScene()
    {
        if (_currentView is not { } scene)
            return Task.CompletedTask;

        // Cleared first: the scene must go even if detaching it fails.
        _currentView = null;
        try
        {
            scene.Detach();
        }
        finally
        {
            _currentSceneAsset.Destroy();
            // Null brings back the sound manager's default listener.
            audio.SetListener(null);
        }

        return Task.CompletedTask;
    }
}
