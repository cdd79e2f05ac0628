using System.Numerics;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <param name="size">The camera's distance from what it looks at.</param>
/// <param name="angle">How steeply it looks down, in degrees.</param>
public readonly record struct CameraParams(float size = 17, float angle = 50);

/// <summary>Stands at the top of a location.</summary>
public sealed class LocationView : TarvexAsset
{
    private readonly Dictionary<string, CameraShotView?> _shotViews = [];

    public WeatherConfig? weatherConfig;
    public Vector2 size;
    public CameraParams cameraParams = new(size: 17);

    public List<ArenaOnlyAssetView> arenaOnlyAssets = [];

    /// <summary>The sound of steps here; null for that of each agent.</summary>
    public string? step;

    /// <summary>Where the winners of the last week are named; none in most places.</summary>
    public Vector3? winnersPlace;
    public List<DowntownConversationView> conversationViews = [];

    /// <summary>Above the places from which the camera watches dialogs, each named like its dialog.</summary>
    public SceneObject? shotViews;

    public CameraShotView? GetShotView(string name) => _shotViews.GetValueOrDefault(name);

    protected override void OnCreated()
    {
        base.OnCreated();
        if (shotViews is null)
            return;

        foreach (var shot in shotViews.children)
            _shotViews[shot.name] = shot.Get<CameraShotView>();
    }
}

/// <summary>A place for the camera, and the seconds that it takes to fly there and back.</summary>
public sealed class CameraShotView : Component
{
    public float inTime = 1;
    public float outTime = 1;
}

/// <summary>Things of the location that wait unseen for an entity of the field with the name of their object.</summary>
public interface ILocalAssetProvider
{
    IReadOnlyList<ArenaAssetView> localAssets { get; }
}

public sealed class LocalAssetProvider : Component, ILocalAssetProvider
{
    public List<ArenaAssetView> localAssets = [];

    IReadOnlyList<ArenaAssetView> ILocalAssetProvider.localAssets => localAssets;
}
