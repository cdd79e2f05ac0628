using System.Numerics;
using Game.Art.Locations;
using Game.Art.Motion;
using Game.Art.Places;
using Game.Art.Props;
using Vessel.Animation;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Pictures;

/// <summary>Somebody in a picture. Places are seen from its middle: metres to the right and away from the viewer.</summary>
/// <param name="towards">Where to they look.</param>
public sealed record Extra(Func<BodyModel> body, (float right, float away) at, (float right, float away) towards, Clip clip, float seconds)
{
    /// <summary>How high up they stand.</summary>
    public float above { get; init; }
}

/// <summary>A picture of a place, taken in the place itself. So it cannot promise what is not there.</summary>
/// <param name="x">Its middle, as the location counts.</param>
public sealed record View(string prefab, float x, float y, params Extra[] cast)
{
    // All that the camera sees, and whatever throws a shadow on it.
    private const float Reach = 34;
    private const float Ahead = 3;

    public float distance { get; init; } = 13;

    /// <summary>Of the house that stands there; 0 for none.</summary>
    public int homeTier { get; init; }

    /// <summary>What people have put up there by themselves.</summary>
    public IReadOnlyList<(string name, float x, float y, float yaw)> buildings { get; init; } = [];

    public Vector3 middle => new(x, 0, y);

    public Place Build()
    {
        var location = LocationModels.Build(LocationPlans.Get(prefab), Rect.Around(new Vector2(x + Ahead, y + Ahead), Reach, Reach));
        var (place, things) = (location.scenery, new MeshAssembly());
        foreach (var (_, prop, at, yaw) in location.placed)
            Add(prop, at, yaw);
        foreach (var (name, right, ahead, yaw) in buildings)
            Add(PropModels.Get($"Building_{name}"), new Vector3(right, 0, ahead), yaw);
        if (homeTier > 0)
            things.Add(HomeModels.Get(homeTier).body).Add(HomeModels.Get(homeTier).newest);
        if (!things.isEmpty)
            place.objects.Add(things.Build());

        foreach (var extra in cast)
        {
            var (at, towards) = (middle + GameView.Seen(extra.at.right, extra.at.away), middle + GameView.Seen(extra.towards.right, extra.towards.away));
            place.Add(extra.body(), at with { Y = extra.above }, GameView.YawTo(at, towards), extra.clip, extra.seconds);
        }

        return place;

        void Add(Prop prop, Vector3 at, float yaw) => things.Add(
            prop.Assemble(), Matrix4x4.CreateFromQuaternion(Projection.Euler(0, yaw)) * Matrix4x4.CreateTranslation(at));
    }
}
