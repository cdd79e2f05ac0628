/*
 * Shapes the garments of a vav straight into a BodyMesh, one public Build method per place on the
 * body. The tier picks the cut and the colours, and sex changes only torso and hat. BuildTorso
 * also makes the sleeves, mittens and front through BuildArm and BuildFront, and BuildHat leaves
 * the crown to BuildCrown. Each method chooses its bones before it adds shapes, since the mesh
 * keeps the last choice. The colours that other code dyes over are public, and must stay the ones
 * painted here.
 */
using System.Numerics;
using Vessel.Animation;
using Vessel.Models;

namespace Game.Art.Vavs;

/// <summary>
/// Jackets, trousers, boots and hats. 0 is the long underwear of every vav; then knitted, quilted and plated. Collar and cuffs are
/// the vav's own wool and push out of every garment. Hers are cut differently, but have the colours of the thing that one buys.
/// </summary>
internal static class VavClothes
{
    private const uint Underwear = 0xD8CCB0;
    public const uint Quilt = 0x3F7F8C;
    private const uint QuiltDark = 0x2F5F6C;
    private const uint Padding = 0x8A4A3A;
    private const uint SockHat = 0x3F8FA8;

    public static void BuildTorso(BodyMesh body, Sex sex, int tier)
    {
        // Her hem widens the lowest rings and his shoulders the one at 1.2. In the quilted cut the
        // hem fades upwards: 0.04 at heights 0.6 and 0.69, 0.02 at 0.78, then nothing.
        var hem = sex == Sex.Female ? 0.04f : 0;
        var broad = sex == Sex.Male ? 0.015f : 0;
        var (main, trim) = Colors(tier);
        body.Trunk().Stretch(1.08f, 1, 0.96f).Paint(BodyMesh.Soft(main));
        if (tier == 2)
        {
            // Filled channels, one above the other.
            body.mesh.Lathe(9, (0.25f + hem, 0.6f), (0.305f + hem, 0.69f), (0.265f + hem / 2, 0.78f), (0.29f, 0.88f),
                (0.24f, 0.98f), (0.25f, 1.08f),
                (0.19f + broad, 1.2f), (0.13f, 1.32f));
        }
        else
        {
            body.mesh.Lathe(9, (0.25f + hem, 0.61f), (0.295f + hem, 0.69f), (0.275f, 0.86f), (0.23f, 1.04f), (0.195f + broad, 1.2f),
                (0.13f, 1.32f));
        }

        foreach (var side in Sides.Both)
            BuildArm(body, tier, side);
        // The arms have chosen other bones by now, so BuildFront goes back to the trunk itself,
        // and the chest is held after it for the collar.
        BuildFront(body, tier, trim, hem);
        body.Hold(Bone.Chest);
        body.mesh.Place(new Vector3(0, 1.28f, 0.01f)).Turn(8)
            .Fleece(BodyMesh.Wool(), 7, 0.12f, (0.2f, -0.1f), (0.29f, -0.02f), (0.18f, 0.08f));
        // Otherwise one looks down into the jumper.
        body.mesh.Paint(BodyMesh.Wool(0.7f)).Lathe(6, (0.19f, 0.05f), (0, 0.07f));
    }

    public static void BuildLegs(BodyMesh body, int tier)
    {
        var color = TrousersOf(tier);
        body.Hold(Bone.Hips).Paint(BodyMesh.Soft(color)).Lathe(7, (0.2f, 0.56f), (0.22f, 0.78f));
        foreach (var side in Sides.Both)
        {
            var thigh = side < 0 ? Bone.LeftThigh : Bone.RightThigh;
            body.Bend(thigh, thigh + 1, 0.08f).Part(new Vector3(0.125f * side, 0, 0)).Paint(BodyMesh.Soft(color))
                .Lathe(6, (0.1f, 0.14f), (tier == 2 ? 0.14f : 0.125f, 0.26f), (tier == 2 ? 0.115f : 0.125f, 0.42f), (0.14f, 0.7f));
            if (tier < 2)
                continue;

            // Knee pads, from tier 2 on, belong to the bone below the thigh, so they go with the
            // lower leg when the knee bends.
            body.Hold(thigh + 1);
            body.Detail(mesh => mesh.Paint(tier == 2 ? Palette.Brass : Palette.Iron, tier == 2 ? 1 : 0.8f)
                .Box(new Vector3(0.125f * side, 0.4f, 0.12f), new Vector3(0.14f, 0.15f, 0.05f), 0.75f));
        }
    }

    public static void BuildFeet(BodyMesh body, int tier)
    {
        var color = tier == 0 ? BodyMesh.Wool() : BodyMesh.Soft(BootsOf(tier));
        foreach (var side in Sides.Both)
        {
            var foot = side < 0 ? Bone.LeftFoot : Bone.RightFoot;
            body.Hold(foot).Part(new Vector3(0.13f * side, 0, 0.065f), 0, side * 9).Stretch(1, 1, 1.5f).Paint(color)
                .Lathe(7, (0.125f, 0), (0.13f, 0.07f), (0.08f, 0.15f), (0, 0.165f));
            body.Hard(mesh =>
            {
                mesh.Part(new Vector3(0.125f * side, 0.19f, 0));
                // Linen is for tier 1 only. The others shade the colour of the foot: 0.8 makes it
                // darker for 2, 1.35 lighter for 3, and the wool of 0 stays as it is.
                mesh.Paint(tier == 1 ? BodyMesh.Soft(Palette.Linen) : color * tier switch { 2 => 0.8f, 3 => 1.35f, _ => 1 })
                    .Lathe(6, (0.12f, -0.07f), (0.15f, 0.05f), (0.1f, 0.08f));
            });
        }
    }

    public static void BuildHat(BodyMesh body, Sex sex, int tier)
    {
        var isFemale = sex == Sex.Female;
        // This tilted frame is shared by the shapes below that have no Part of their own; the
        // bobble and the tail do, and count from the model's origin. VavCollars.AddToHat and
        // BuildCrown repeat the same place and angle, so they have to change together.
        body.Hold(Bone.Head).Part(new Vector3(0, 1.77f, -0.07f), -30);
        switch (tier)
        {
            case 1:
                // A sock, pulled over: long for him, with a bobble for her.
                body.mesh.Paint(BodyMesh.Soft(SockHat))
                    .Lathe(9, (0.25f, 0.04f), (0.2f, 0.15f), (isFemale ? 0 : 0.11f, 0.24f));
                body.Hard(mesh => mesh.Fleece(BodyMesh.Soft(Palette.Linen), 6, 0.1f, (0.25f, -0.04f), (0.305f, 0.01f), (0.22f, 0.07f)));
                // Her sock is already closed at radius 0 and needs only the bobble. His ends open
                // at 0.11, and the tail, which starts at 0.115, covers the hole, so those two
                // radii belong together.
                if (isFemale)
                    body.Hard(mesh => mesh.Part(new Vector3(0, 1.97f, -0.15f))
                        .Fleece(BodyMesh.Soft(Palette.Linen), 4, 0.18f, (0.02f, -0.08f), (0.095f, 0), (0, 0.09f)));
                else
                    body.mesh.Part(new Vector3(0, 1.94f, -0.15f), -70, 25).Paint(BodyMesh.Soft(SockHat))
                        .Lathe(6, (0.115f, -0.04f), (0.09f, 0.12f))
                        .Paint(BodyMesh.Soft(Palette.Linen)).Lathe(6, (0.095f, 0.12f), (0.07f, 0.2f), (0, 0.23f));
                break;
            case 2:
                // A tea cosy with flaps.
                body.mesh.Paint(BodyMesh.Soft(Quilt)).Lathe(8, (0.26f, -0.01f), (0.29f, 0.05f), (0.235f, 0.1f), (0.2f, 0.18f), (0, 0.23f));
                body.Hard(mesh => mesh.Paint(Palette.Brass).Lathe(6, (0.05f, 0.21f), (0.06f, 0.25f), (0, 0.28f))
                    .Paint(BodyMesh.Soft(QuiltDark)).Box(new Vector3(0, 0.03f, 0.275f), new Vector3(isFemale ? 0.2f : 0.3f, 0.07f, 0.1f),
                        0.8f));
                break;
            case 4:
                BuildCrown(body);
                break;
            // Takes tier 3 and whatever has no case of its own, 0 included, so a bare head means
            // not calling BuildHat.
            default:
                // A colander, riveted, with an orange thread around it.
                body.Hard(mesh => mesh.Paint(Palette.DarkSteel, 1.25f)
                    .Lathe(8, (0.25f, -0.02f), (0.35f, 0), (0.27f, 0.03f), (0.24f, 0.14f), (0, 0.24f))
                    .Paint(Palette.Thread).Lathe(8, (0.28f, 0.03f), (0.272f, 0.075f)));
                body.Detail(mesh =>
                {
                    mesh.Paint(Palette.Iron, 1.2f).Box(new Vector3(0, 0.17f, 0), new Vector3(0.07f, 0.16f, isFemale ? 0.44f : 0.36f), 0.6f);
                });
                break;
        }
    }

    // Seven gilded pegs in a ring, and a cushion that once was a cosy.
    private static void BuildCrown(BodyMesh body)
    {
        const int pegs = 7;
        body.mesh.Paint(BodyMesh.Soft(0xB23A4A)).Lathe(7, (0.22f, 0.08f), (0.2f, 0.17f), (0, 0.21f));
        body.Hard(mesh =>
        {
            // Twice as many sides as pegs, so that each peg meets the ring at the same spot of a
            // facet.
            mesh.Paint(Palette.Brass, 1.12f).Lathe(pegs * 2, (0.25f, -0.03f), (0.28f, -0.02f), (0.275f, 0.08f), (0.24f, 0.09f));
            // Part comes first in each round, or the turns would add up. 360f keeps the fractions:
            // seven steps of 51.43 degrees close the ring, while whole steps of 51 would fall 3
            // degrees short.
            for (var i = 0; i < pegs; i++)
                mesh.Part(new Vector3(0, 1.77f, -0.07f), -30).Turn(0, i * 360f / pegs).Paint(Palette.Brass, 1.2f)
                    .Box(new Vector3(0, 0.15f, 0.268f), new Vector3(0.11f, 0.2f, 0.05f), 0.45f);
        });
        body.Detail(mesh =>
        {
            for (var i = 0; i < pegs; i++)
                mesh.Part(new Vector3(0, 1.77f, -0.07f), -30).Turn(0, i * 360f / pegs).Paint(i % 2 == 0 ? 0x3F8FA8u : 0xD9573Fu, 1.1f)
                    .Box(new Vector3(0, 0.03f, 0.285f), new Vector3(0.06f, 0.05f, 0.04f));
        });
    }

    private static void BuildArm(BodyMesh body, int tier, int side)
    {
        var arm = side < 0 ? Bone.LeftArm : Bone.RightArm;
        body.Bend(arm, arm + 1, 0.06f).Part(new Vector3(0.262f * side, 0, 0)).Paint(BodyMesh.Soft(Colors(tier).main, 0.9f))
            .Lathe(6, (0.1f, 0.88f), (0.09f, 1.06f), (0.1f, 1.2f), (0, 1.31f));

        body.Hold(arm + 1);
        body.mesh.Part(new Vector3(0.262f * side, 0.875f, 0)).Fleece(BodyMesh.Wool(), 3, 0.12f, (0.08f, -0.06f), (0.14f, 0),
            (0.08f, 0.06f));

        // Mittens of skin: a third too big, so that one sees what they hold.
        body.Hold(arm + 2).Part(new Vector3(0.262f * side, 0.75f, 0.008f)).Paint(BodyMesh.Skin()).Stretch(0.85f, 1, 1)
            .Lathe(6, (0, -0.11f), (0.08f, -0.06f), (0.09f, 0.01f), (0.05f, 0.08f));
        // Without a Paint of its own the thumb keeps the skin of the mitten. At 0.21 against 0.262
        // it sits on the inner side of either hand.
        body.Detail(mesh => mesh.Part(new Vector3(0.21f * side, 0.77f, 0.07f), 50).Lathe(3, (0.036f, -0.04f), (0.036f, 0.03f), (0, 0.07f)));
        if (tier < 3)
            return;

        // The shoulder plates hang on the upper arm and not on the chest, so they lift with it.
        body.Hold(arm);
        body.Hard(mesh => mesh.Part(new Vector3(0.285f * side, 1.17f, 0), 0, 0, side * -14).Paint(Palette.DarkSteel, 1.25f)
            .Lathe(5, (0.15f, -0.02f), (0.12f, 0.09f), (0, 0.13f)));
    }

    private static void BuildFront(BodyMesh body, int tier, uint trim, float hem)
    {
        body.Trunk();
        body.Detail(mesh =>
        {
            switch (tier)
            {
                case 0:
                    // The torso narrows towards the chest, so each button sits 0.11 higher and
                    // 0.022 further back than the last: z is 0.277, 0.255 and 0.233.
                    for (var i = 0; i < 3; i++)
                        mesh.Part(new Vector3(0, 0.84f + i * 0.11f, 0.277f - i * 0.022f), -8).Paint(trim).Disc(0.028f, 0.028f, 5);
                    break;
                case 1:
                    // A knitted zigzag runs around the belly.
                    mesh.Stretch(1.08f, 1, 0.96f).Paint(BodyMesh.Soft(trim));
                    for (var i = 0; i < 9; i++)
                        Zigzag(mesh, i, 0.295f + hem * 0.5f);
                    break;
                case 2:
                    mesh.Paint(BodyMesh.Soft(trim)).Box(new Vector3(0, 0.94f, 0.25f), new Vector3(0.07f, 0.5f, 0.07f));
                    foreach (var y in (ReadOnlySpan<float>)[0.78f, 0.93f, 1.08f])
                        mesh.Part(new Vector3(0, y, 0.29f)).Paint(Palette.Brass, 1.2f).Disc(0.036f, 0.036f, 6);
                    break;
                default:
                    mesh.Part(new Vector3(0, 1.02f, 0.225f), -12).Paint(trim, 1.35f).Box(default, new Vector3(0.3f, 0.26f, 0.08f), 0.9f);
                    mesh.Paint(Palette.Thread).Ribbon(0.03f, new Vector3(-0.12f, -0.04f, 0.042f), new Vector3(0.12f, -0.04f, 0.042f));
                    // Part(default) leaves the slanted frame of the plate, and the stretch repeats
                    // that of BuildTorso, so that the thread follows the oval of the belly.
                    mesh.Part(default).Stretch(1.08f, 1, 0.96f).Paint(Palette.Thread)
                        .Lathe(9, (0.302f + hem * 0.8f, 0.73f), (0.297f + hem * 0.6f, 0.77f));
                    break;
            }
        });
    }

    private static void Zigzag(MeshBuilder mesh, int i, float radius)
    {
        // Nine teeth have 0.698 radians each, and a half width of 0.35 makes them 0.7 wide, so
        // neighbours just meet. Another number of teeth needs another half width here and another
        // count in BuildFront.
        var middle = (i + 0.5f) * MathF.Tau / 9;
        // The order of the corners decides which side is the front; reversed, the teeth would face
        // the belly.
        mesh.Triangle(At(middle - 0.35f, 0.73f), At(middle, 0.85f), At(middle + 0.35f, 0.73f));

        Corner At(float angle, float y) =>
            new(new Vector3(MathF.Cos(angle) * radius, y, MathF.Sin(angle) * radius), new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)));
    }

    /// <summary>
    /// Characters asks here for the colour it dyes over, so BuildLegs has to paint with the same
    /// value.
    /// </summary>
    public static uint TrousersOf(int tier) => tier switch { 0 => Underwear, 1 => 0x6E5A78, 2 => 0x626C88, _ => 0x565E6C };

    /// <summary>
    /// Tier 0 would get dark steel, but BuildFeet takes wool for it and does not ask.
    /// </summary>
    public static uint BootsOf(int tier) => tier switch { 1 => 0xB5533F, 2 => 0x7A5232, _ => Palette.DarkSteel };

    private static (uint main, uint trim) Colors(int tier) => tier switch
    {
        0 => (Underwear, 0xC4553F),
        1 => (0xC9503E, 0xF0D9A0),
        2 => (Quilt, QuiltDark),
        _ => (Padding, Palette.DarkSteel),
    };
}
