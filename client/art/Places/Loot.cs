using System.Numerics;
using Game.Art.Items;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;

namespace Game.Art.Places;

/// <summary>An item that lies around; it floats and turns so that nobody overlooks it.</summary>
internal sealed class Loot(Vector3 place) : Component
{
    // A hat is as easy to see as a bottle, and not larger.
    private const float Size = 0.75f;

    public static SceneObject Create(string item, Vector3 place)
    {
        var mesh = ItemModels.Build(item);
        var shape = new MeshRenderer { mesh = mesh, parts = DrawParts.Shadow | DrawParts.Outline };
        var loot = new SceneObject(item) { parts = { shape, new Loot(place) } };
        loot.transform.localScale = new Vector3(Size / (mesh.bounds.max - mesh.bounds.min).Length());
        return loot;
    }

    protected override void OnUpdate()
    {
        var seconds = (float)Time.time + place.X;
        transform.localPosition = place + new Vector3(0, 0.5f + 0.06f * MathF.Sin(seconds * 3), 0);
        transform.localRotation = Projection.Euler(0, seconds * 86);
    }
}
