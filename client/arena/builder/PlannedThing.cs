using Vessel.Scene;

namespace Game;

/// <summary>Shows what the player is about to build. What comes after they have changed their mind is not shown.</summary>
public sealed class PlannedThing(ArenaWorld world)
{
    private int _request;

    /// <summary>None while it is on its way.</summary>
    public SceneObject? thing { get; private set; }

    /// <summary>Answers whether it is there and still wanted.</summary>
    public async Task<bool> Show(string prefab)
    {
        Hide();
        var request = _request;
        var loaded = await world.GetAssetAsync(prefab);
        if (request != _request || world.parent is null)
        {
            loaded.Destroy();
            return false;
        }

        loaded.transform.SetParent(world.parent, keepsWorldPlace: false);
        thing = loaded;
        return true;
    }

    public void Hide()
    {
        _request++;
        thing?.Destroy();
        thing = null;
    }
}
