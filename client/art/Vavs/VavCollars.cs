/*
 * Puts a ring of fleece around a garment to mark it. Each AddTo method chooses the bone and the
 * place, and Knit then adds the ring to the bone that is held, so that choice has to come first.
 * Places and radii follow the shapes in VavClothes and must move with them.
 */
using System.Numerics;
using Game.Art.Items;
using Vessel.Animation;

namespace Game.Art.Vavs;

/// <summary>The knitted rings that tell modified garments from plain ones, also while they are worn.</summary>
internal static class VavCollars
{
    public static void AddToTorso(BodyMesh body, int tier)
    {
        body.Trunk();
        Knit(body, new Vector3(0, 0.83f, 0), tier == 2 ? 0.29f : 0.28f, curls: 9);
    }

    public static void AddToLegs(BodyMesh body, int tier)
    {
        foreach (var side in Sides.Both)
        {
            body.Hold(side < 0 ? Bone.LeftThigh : Bone.RightThigh);
            Knit(body, new Vector3(0.125f * side, 0.5f, 0), 0.128f, curls: 5);
        }
    }

    public static void AddToFeet(BodyMesh body, int tier)
    {
        foreach (var side in Sides.Both)
        {
            body.Hold(side < 0 ? Bone.LeftFoot : Bone.RightFoot);
            Knit(body, new Vector3(0.125f * side, 0.2f, 0), 0.135f, curls: 5);
        }
    }

    public static void AddToHat(BodyMesh body, int tier)
    {
        body.Hold(Bone.Head);
        // The ring sits 0.1 up the axis of the hat, which leans back 30 degrees, so the offset is
        // about (0, 0.087, -0.05). The angle here and pitch have to agree.
        Knit(body, new Vector3(0, 1.77f, -0.07f) + Vector3.Transform(new Vector3(0, 0.1f, 0), Matrix4x4.CreateRotationX(-MathF.PI / 6)),
            0.24f, curls: 7, pitch: -30);
    }

    /// <summary>
    /// The edges lie 0.01 inside the radius and sink into the garment, while the middle stands out
    /// by 0.035: for a leg 0.118 and 0.163.
    /// </summary>
    private static void Knit(BodyMesh body, Vector3 place, float radius, int curls, float pitch = 0) => body.Hard(mesh => mesh.Part(place, pitch)
        .Fleece(BodyMesh.Soft(Collars.Armor), curls, 0.08f, (radius - 0.01f, -0.04f),
            (radius + 0.035f, -0.015f), (radius + 0.035f, 0.015f), (radius - 0.01f, 0.04f)));
}
