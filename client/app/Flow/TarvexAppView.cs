/*
 * Holds the assets and registries that views share, and fills them in two stages. Init runs at the
 * end of the GameParts constructor and takes over what exists by then; Load runs after the flow
 * has loaded, and fetches permanent templates, the pool and the shared scene in that order.
 */
using Game.Art.Vavs;
using Ostrel;
using TarvexLib;
using Vessel.Audio;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>What all views share. They reach it through the service container.</summary>
public sealed class TarvexAppView
{
    /// <summary>Templates that stay loaded, by name.</summary>
    public AssetProvider<SceneObject> permanentAssetProvider { get; } = new();

    /// <summary>The parts of characters.</summary>
    public IMeshProvider meshProvider { get; } = new MeshesContainer();

    public LoadManager loadManager { get; } = new();
    public TarvexPool pool { get; } = new();

    /// <summary>
    /// Set in Load, unlike the properties below, which Init sets. Until then the null hides behind
    /// a non-nullable type.
    /// </summary>
    public SharedSceneView sharedSceneView { get; private set; } = null!;
    public IAsyncDelayer delayer { get; private set; } = null!;
    public INotificationManager notificationManager { get; private set; } = null!;
    public IAssetRegistry<SoundClip> musicRegistry { get; private set; } = null!;
    public Camera uiCamera { get; private set; } = null!;
    public TarvexPopupRegistry popupRegistry { get; private set; } = null!;
    public SpriteProvider sprites { get; private set; } = null!;

    public void Init(TarvexAppFlow flow, IAssetRegistry<SoundClip> musicRegistry, Camera uiCamera, IQzLogger logger)
    {
        (this.musicRegistry, this.uiCamera) = (musicRegistry, uiCamera);
        (delayer, notificationManager) = (flow.delayer, flow.notificationManager);
        popupRegistry = new TarvexPopupRegistry(logger);
        sprites = new SpriteProvider(logger);
        // Joins the flow's popup manager to the view's registry. Without it the flow's proxy has
        // no popup animation to run.
        flow.popupAnimationSystemContainer.SetSystem(new PopupAnimationSystem(flow.popup, popupRegistry, logger));
    }

    public async Task Load(TarvexAppFlow flow)
    {
        using (new TarvexStopwatch("permanent assets loading"))
            await new TarvexFetchableGroup<SceneObject>(Const.FetchablesLabels.Permanent, permanentAssetProvider).Load();
        // Takes its templates from the provider that the step above filled, so it cannot be moved
        // before it.
        using (new TarvexStopwatch("pool warming up"))
            pool.AddAllPoolablesFrom(permanentAssetProvider, root: null);
        using (new TarvexStopwatch("shared scene loading"))
        {
            var scene = await FetchablesHelpers.SafeInstantiateAsync(Const.FetchablesAssets.Scenes.SharedScene, parent: null);
            sharedSceneView = scene.go!.Get<SharedSceneView>()!;
            // Follows the assignment, so that code reached from Attach already finds
            // sharedSceneView set.
            sharedSceneView.Attach(flow.sharedScenePresenter);
        }
    }
}
