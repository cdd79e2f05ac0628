using System.Numerics;
using Vessel.Animation;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Vavs;

/// <summary>
/// Builds parts of a body in the rest pose and binds them to bones. The hull is the same body without small details: it gives the
/// outline and the shadow, so that an eye is not drawn three times.
/// </summary>
public sealed class BodyMesh(bool isHull)
{
    public MeshBuilder mesh { get; } = new() { isSmooth = true };

    /// <summary>Everything that follows turns with one bone.</summary>
    public MeshBuilder Hold(Bone bone)
    {
        mesh.bind = _ => new BoneBlend((byte)bone);
        return mesh.Place(default);
    }

    /// <summary>Spreads a limb's bend over some length around the lower bone's joint.</summary>
    public MeshBuilder Bend(Bone upper, Bone lower, float softness)
    {
        var joint = Skeleton.JointOf(lower).Y;
        mesh.bind = place => Blend(lower, upper, (place.Y - joint + softness) / (2 * softness));
        return mesh.Place(default);
    }

    /// <summary>The trunk: hips below, chest above.</summary>
    public MeshBuilder Trunk()
    {
        mesh.bind = place => Blend(Bone.Hips, Bone.Chest, (place.Y - 0.84f) / 0.22f);
        return mesh.Place(default);
    }

    /// <summary>Flat faces, for wool, plates and everything with edges.</summary>
    public void Hard(Action<MeshBuilder> build)
    {
        mesh.isSmooth = false;
        build(mesh);
        mesh.isSmooth = true;
    }

    /// <summary>Too small for outline and shadow.</summary>
    public void Detail(Action<MeshBuilder> build)
    {
        if (!isHull)
            Hard(build);
    }

    /// <summary>White wool and light cloth need room for the light that falls on them.</summary>
    public static Vector3 Soft(uint rgb, float brightness = 1) => Rgba.Hex(rgb).rgb * 0.86f * brightness;

    /// <summary>The three colours that a player chooses are filled in when the parts are put together.</summary>
    public static Dye Wool(float brightness = 1) => new(new Vector3(0.86f * brightness), DyeSlot.First);

    public static Dye Skin(float brightness = 1) => new(new Vector3(0.86f * brightness), DyeSlot.Second);

    public static Dye Hair(float brightness = 1) => new(new Vector3(0.86f * brightness), DyeSlot.Third);

    private static BoneBlend Blend(Bone first, Bone second, float share) =>
        new((byte)first, (byte)second, (byte)(Math.Clamp(share, 0, 1) * byte.MaxValue));
}
