/*
 * Models the head of a vav, its hair and its face from simple shapes. VavParts calls BuildHead and
 * BuildHair as separate parts, so that a hat can replace the hair. BuildHead lays down a tilted
 * dome of skin, sets the features on it, then adds the wool around it and the two ears. The
 * features go through OnFace, which treats the dome as an ellipsoid, so Center, FaceSize and Tilt
 * have to suit both the dome and that formula. The face number selects eyes, brows, mouth and
 * hair, while the sex selects lashes and hair.
 */
using System.Numerics;
using Vessel.Animation;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Vavs;

/// <summary>
/// A face in a ring of wool, with ears like turned-up socks. The face looks upwards, since everybody sees vavs from above; they say
/// it is because of the rain.
/// </summary>
internal static class VavHead
{
    public const float Tilt = -20;
    public const int FaceCount = 3;

    private static readonly Vector3 Center = new(0, 1.57f, 0.02f);
    /// <summary>
    /// Half axes of the ellipsoid on which OnFace puts things. They keep close to the lathe in
    /// BuildHead: 0.145 out from Center the ellipsoid is 0.235 * 0.59 = 0.139 wide and the lathe
    /// 0.14. If one changes without the other, features sink into the skin or float.
    /// </summary>
    private static readonly Vector3 FaceSize = new(0.235f, 0.215f, 0.18f);

    public static void BuildHead(BodyMesh body, Sex sex, int face)
    {
        body.Hold(Bone.Head);
        body.Detail(mesh =>
        {
            mesh.isSmooth = true;
            // A lathe stands along y, so the quarter turn lays it down to point along z, out of
            // the face. Its last point has radius 0 at FaceSize.Z, which closes the dome where
            // OnFace expects the foremost point.
            mesh.Place(Center).Turn(Tilt).Turn(90).Stretch(1, 1, 0.93f).Paint(BodyMesh.Skin())
                .Lathe(10, (0.225f, -0.03f), (0.215f, 0.07f), (0.14f, 0.145f), (0, FaceSize.Z));
            mesh.isSmooth = false;
            BuildFace(mesh, sex, face);
        });

        // Set back and up, or the chin would drown in it.
        body.mesh.Place(Center).Part(new Vector3(0, 0.03f, -0.03f)).Turn(Tilt - 4).Turn(90)
            .Fleece(BodyMesh.Wool(), 7, 0.15f, (0, -0.26f), (0.28f, -0.17f), (0.34f, -0.01f), (0.2f, 0.085f));
        foreach (var side in Sides.Both)
            BuildEar(body, side);
    }

    /// <summary>Stands on the wool's crown. A hat takes its place.</summary>
    public static void BuildHair(BodyMesh body, Sex sex, int face)
    {
        body.Hold(Bone.Head);
        var color = BodyMesh.Hair();
        body.Hard(mesh =>
        {
            mesh.Paint(color);
            switch (sex, face)
            {
                case (Sex.Male, 1):
                    // The roll grows with the distance from the middle, so the tufts fan out: x =
                    // -0.09 gives 13.5 degrees to one side, x = 0.13 gives 19.5 to the other.
                    foreach (var (x, z, size) in (ReadOnlySpan<(float, float, float)>)[(-0.09f, 0.05f, 0.1f), (0.02f, 0.07f, 0.13f),
                        (0.13f, 0.03f, 0.09f)])
                        mesh.Part(new Vector3(x, 1.83f, z), -20, 0, x * -150)
                            .Fleece(color, 3, 0.12f, (size, -0.04f), (size, 0.05f), (0, 0.17f));
                    break;
                // VavParts registers no hair for a male with face 0, so through it only face 2
                // gets here.
                case (Sex.Male, _):
                    // A crest of four spikes from front to back. The square makes it follow the
                    // round of the head: the first stands at y 1.84 and leans 12 degrees forward,
                    // the last at 1.84 - 9 * 0.022 = 1.642 and leans 66 back.
                    for (var i = 0; i < 4; i++)
                        mesh.Part(new Vector3(0, 1.84f - i * i * 0.022f, 0.1f - i * 0.11f), 12 - i * 26)
                            .Lathe(5, (0.085f, -0.05f), (0.07f, 0.06f), (0, 0.19f));
                    break;
                case (Sex.Female, 0):
                    foreach (var side in Sides.Both)
                        mesh.Part(new Vector3(side * 0.17f, 1.84f, -0.05f), 0, 0, side * -30)
                            .Fleece(color, 3, 0.14f, (0.06f, -0.06f), (0.13f, 0.03f), (0, 0.14f));
                    break;
                case (Sex.Female, 1):
                    mesh.Part(new Vector3(0, 1.86f, -0.06f), -16)
                        .Fleece(color, 4, 0.13f, (0.08f, -0.05f), (0.15f, 0.03f), (0.13f, 0.12f), (0, 0.19f));
                    // These points are relative to the bun's Part above, not to the body, so the
                    // stick and the box at its end move and tilt with the bun.
                    mesh.Paint(Palette.Wood, 1.1f).Tube(new Vector3(-0.24f, 0.13f, 0.02f), new Vector3(0.24f, 0.01f, 0), 0.016f, 0.016f)
                        .Paint(Palette.Thread).Box(new Vector3(-0.25f, 0.135f, 0.02f), new Vector3(0.06f));
                    break;
                default:
                    mesh.Part(new Vector3(0, 1.83f, 0.03f), -8).Stretch(1.3f, 0.8f, 1)
                        .Fleece(color, 4, 0.14f, (0.13f, -0.06f), (0.16f, 0.02f), (0, 0.13f));
                    // Turned by -125 degrees, the lathe's y axis points backwards and down, so
                    // this second piece hangs behind the head.
                    mesh.Part(new Vector3(0, 1.76f, -0.22f), -125)
                        .Fleece(color, 3, 0.1f, (0.09f, -0.05f), (0.11f, 0.12f), (0.07f, 0.26f), (0, 0.38f));
                    break;
            }
        });
    }

    // Out of the wool and down, with a heel and a coloured toe. No two socks match.
    private static void BuildEar(BodyMesh body, int side)
    {
        var heel = new Vector3(side * 0.39f, 1.7f, -0.05f);
        // Tube draws no end faces, so its end goes a little beyond the heel, into the lathe that
        // begins there, and the bend shows no hole.
        body.mesh.Place(default).Paint(BodyMesh.Wool(0.9f))
            .Tube(new Vector3(side * 0.22f, 1.72f, -0.06f), heel + new Vector3(side * 0.03f, 0.02f, 0), 0.06f, 0.085f, 5);
        // At -152 degrees the foot points outwards and down, mirrored by side. The toe begins at
        // 0.1, where the sock ends, but with radius 0.108 instead of 0.1, so it overlaps the edge.
        // One toe takes the hair slot and thus changes with the look; the other is always linen.
        body.mesh.Part(heel, 0, 0, side * -152).Stretch(1, 1, 0.8f).Lathe(5, (0, -0.09f), (0.09f, -0.02f), (0.1f, 0.1f))
            .Paint(side < 0 ? BodyMesh.Hair() : BodyMesh.Soft(Palette.Linen)).Lathe(5, (0.108f, 0.1f), (0.1f, 0.21f), (0, 0.27f));
    }

    private static void BuildFace(MeshBuilder mesh, Sex sex, int face)
    {
        // One of them is always a bit sceptical.
        var (eyeX, eyeY, eyeSize) = face switch { 0 => (0.088f, 0.025f, 1f), 1 => (0.092f, 0.02f, 0.95f), _ => (0.078f, 0.035f, 1.12f) };
        foreach (var side in Sides.Both)
        {
            // White, iris and glint lie at heights 0.005, 0.009 and 0.016, so that flat shapes on
            // the same spot cover one another in this order instead of flickering.
            OnFace(mesh, side * eyeX, eyeY).Paint(0xF4F0E6).Disc(0.06f * eyeSize, 0.074f * eyeSize, 8);
            OnFace(mesh, side * (eyeX - 0.008f), eyeY + 0.004f, 0.009f).Paint(Palette.Ink).Disc(0.039f * eyeSize, 0.052f * eyeSize, 7);
            // The offset is not multiplied by side, so both glints sit to the same side of their
            // eyes, as from one light.
            OnFace(mesh, side * eyeX + 0.014f, eyeY + 0.028f, 0.016f).Paint(0xFFFFFF, glow: 0.3f).Disc(0.014f, 0.016f, 4);
            BuildBrow(mesh, sex, face, side, eyeX, eyeY, eyeSize);
            OnFace(mesh, side * 0.15f, -0.05f, 0.004f).Paint(BodyMesh.Skin() * new Vector3(1.1f, 0.72f, 0.74f))
                .Disc(0.032f, 0.022f, 5);
        }

        OnFace(mesh, 0, -0.035f, 0.012f).Paint(BodyMesh.Skin(0.62f)).Disc(0.032f, 0.02f, 6);
        BuildMouth(mesh, face);
    }

    private static void BuildBrow(MeshBuilder mesh, Sex sex, int face, int side, float eyeX, float eyeY, float eyeSize)
    {
        // The lid reaches from 0.017 to 0.077 above the middle of the eye, whose white ends at
        // 0.074 * 0.95 = 0.070, so it hides the upper part. Its height of 0.02 puts it over the
        // glint as well.
        if (face == 1)
        {
            // Heavy lids.
            OnFace(mesh, side * eyeX, eyeY + 0.047f, 0.02f).Paint(BodyMesh.Skin(0.8f))
                .Ribbon(0.06f, new Vector3(-0.062f, 0, 0), new Vector3(0.062f, 0, 0));
        }
        else
        {
            // Without lift the brows mirror each other at -10 and 10 degrees. For face 2 they
            // become 4 and 8, so both slope the same way.
            var lift = face == 2 ? side * 8 + 6 : 0;
            OnFace(mesh, side * eyeX, eyeY + 0.088f * eyeSize, 0.012f).Turn(0, 0, side * -10 + lift).Paint(BodyMesh.Hair(0.75f))
                .Ribbon(0.022f, new Vector3(-0.045f, 0, 0), new Vector3(0.045f, 0, 0));
        }

        if (sex == Sex.Female)
        {
            OnFace(mesh, side * (eyeX + 0.06f), eyeY + 0.045f, 0.016f).Turn(0, 0, side * 38).Paint(Palette.Ink)
                .Ribbon(0.018f, new Vector3(-0.024f, 0, 0), new Vector3(0.024f, 0, 0));
        }
    }

    private static void BuildMouth(MeshBuilder mesh, int face)
    {
        // Sets place and colour for whichever mouth follows; the points below are relative to it.
        // Face 1 is moved sideways to go with its crooked smile.
        OnFace(mesh, face == 1 ? 0.02f : 0, -0.095f, 0.01f).Paint(Palette.Ink);
        switch (face)
        {
            case 0:
                mesh.Ribbon(0.015f, new Vector3(-0.05f, 0.018f, -0.006f), new Vector3(-0.02f, 0, 0), new Vector3(0.02f, 0, 0),
                    new Vector3(0.05f, 0.018f, -0.006f));
                break;
            case 1:
                mesh.Ribbon(0.015f, new Vector3(-0.045f, -0.004f, 0), new Vector3(0.01f, -0.002f, 0), new Vector3(0.05f, 0.022f, 0));
                break;
            default:
                mesh.Disc(0.046f, 0.03f, 7);
                mesh.Paint(0xF8F4EA).Ribbon(0.018f, new Vector3(-0.02f, 0.018f, 0.012f), new Vector3(0.012f, 0.018f, 0.012f));
                break;
        }
    }

    /// <summary>Moves to a point of the face, with z pointing out of it.</summary>
    private static MeshBuilder OnFace(MeshBuilder mesh, float x, float y, float height = 0.005f)
    {
        var size = FaceSize;
        // Solves the ellipsoid for z: x = 0.15 and y = -0.05 leave 0.54 under the root, so z is
        // about 0.132. The lower limit of 0.05 keeps the root real for points beyond the oval's
        // edge.
        var z = size.Z * MathF.Sqrt(MathF.Max(0.05f, 1 - x * x / (size.X * size.X) - y * y / (size.Y * size.Y)));
        // Dividing by the squared half axes gives the gradient of the ellipsoid, which is
        // perpendicular to its surface; the direction from the centre would be so only on a
        // sphere.
        var normal = Vector3.Normalize(new Vector3(x, y, z) / (size * size));
        // Part comes before Turn in the chain below, so the offset has to be tilted here by hand
        // to stay on the tilted dome.
        var place = Vector3.Transform(new Vector3(x, y, z) + normal * height, Projection.Euler(Tilt, 0));
        return mesh.Place(Center).Part(place).Turn(Tilt)
            .Turn(float.RadiansToDegrees(-MathF.Asin(normal.Y)), float.RadiansToDegrees(MathF.Atan2(normal.X, normal.Z)));
    }
}
