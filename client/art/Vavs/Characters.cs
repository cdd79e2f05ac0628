/*
 * Makes the models of fixed figures, which are asked for by name. Builders maps a name to a
 * function, so reading Names builds nothing, and Build makes a fresh model at each call. The
 * costumed figures go through Costume, which takes the stock parts of a vav, recolours their cloth
 * with Redye and lets a Dress method add shapes; the mobs go to FeltedModel. Costume works twice,
 * for the surface and for the hull, so a Dress method runs twice per model and must do nothing but
 * add to the body it is given.
 */
using System.Numerics;
using Game.Art.Motion;
using Vessel.Animation;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Vavs;

/// <summary>Everybody who is not put together by a player, by the name of the prefab.</summary>
public static class Characters
{
    /// <summary>Of the names of those who lead the others.</summary>
    public const string BossEnding = "_Boss";

    /// <summary>
    /// Holds 15 names: three costumes, three districts times three kinds, such as Mob_D2_Small, and
    /// one boss per district, who has the same body as that district's Big. The mob names come from
    /// the members of FeltedKind, so renaming a member renames prefabs. Two equal names would throw
    /// while the class initialises.
    /// </summary>
    private static readonly Dictionary<string, Func<BodyModel>> Builders = new([
        Pair("NPC_Guru", () => Costume(VavLook.Of(Sex.Male, 1, 3, 0, 1), default, hasHair: false, DressGuru)),
        Pair("NPC_Astronaut", () => Costume(VavLook.Of(Sex.Female, 2, 0, 0, 3), new VavDress(2, 2, 2, 0), hasHair: false, DressAstronaut,
            (VavClothes.Quilt, 0xE9E7E0), (VavClothes.TrousersOf(2), 0xD9DAD8), (VavClothes.BootsOf(2), 0x9AA4AC))),
        Pair("NPC_Police_01", () => Costume(VavLook.Of(Sex.Male, 0, 1, 3, 0), new VavDress(2, 1, 3, 0), hasHair: false, DressOfficer,
            (VavClothes.Quilt, 0x34558F))),
        .. from district in Enumerable.Range(1, 3)
           from kind in Enum.GetValues<FeltedKind>()
           select Pair($"Mob_D{district}_{kind}", () => FeltedModel.Build(kind, AccentOf(district))),
        .. from district in Enumerable.Range(1, 3)
           select Pair($"Mob_D{district}{BossEnding}", () => FeltedModel.Build(FeltedKind.Big, AccentOf(district))),
    ]);

    public static IReadOnlyCollection<string> Names => Builders.Keys;

    /// <summary>
    /// The match is exact, capitals included, and an unknown name throws a KeyNotFoundException.
    /// </summary>
    public static BodyModel Build(string name) => Builders[name]();

    private static KeyValuePair<string, Func<BodyModel>> Pair(string name, Func<BodyModel> build) => new(name, build);

    private static uint AccentOf(int district) => district switch { 1 => Palette.D1.accent, 2 => Palette.D2.accent,
        _ => Palette.D3.accent };

    /// <summary>
    /// Each dye pairs a colour that VavClothes paints with the one to put in its place. The old
    /// colour has to belong to the tier that dress puts on, or nothing matches. Dyes run in order,
    /// so a later one sees what an earlier one left.
    /// </summary>
    private static BodyModel Costume(VavLook look, VavDress dress, bool hasHair, Action<BodyMesh> add, params (uint old, uint fresh)[] dyes)
    {
        return new BodyModel(Build(isHull: false), Build(isHull: true), size: 1, WeaponStyle.Fists);

        MeshData Build(bool isHull)
        {
            var all = new MeshAssembly();
            // Hair is told by the ending of the plain name, so the test comes before the hull
            // ending is added.
            foreach (var name in VavParts.NamesOf(look, dress).Where(name => hasHair || !name.EndsWith("_hair")))
            {
                var part = VavParts.Find(isHull ? name + VavParts.HullEnding : name)!;
                all.Add(dyes.Aggregate(part, Redye).Dyed(Rgba.Hex(look.wool).rgb, Rgba.Hex(look.skin).rgb, Rgba.Hex(look.hair).rgb));
            }

            var body = new BodyMesh(isHull);
            add(body);
            return all.Add(body.mesh.Build()).Build();
        }
    }

    // Light and dark stay; buttons and patches keep their own colours.
    private static MeshData Redye(MeshData part, (uint old, uint fresh) dye)
    {
        var (old, fresh) = (Rgba.Hex(dye.old).rgb, Rgba.Hex(dye.fresh).rgb);
        // ConvertAll fills a new array, so the stock part from VavParts stays as it was for the
        // next figure. The order of the vertices is kept, which lets the old indices serve again.
        return new MeshData(
            Array.ConvertAll(part.vertices, vertex =>
            {
                var rgb = vertex.color.rgb;
                // Colours are compared by direction, not brightness: a cosine above 0.997 allows
                // about 4.4 degrees, so darker and lighter shades of the old cloth match too. A
                // vertex at half the old brightness gets half of fresh. Black never matches, as 0
                // is not greater than 0, and so a black old colour does not reach the division
                // either.
                var isCloth = vertex.slot == DyeSlot.None && Vector3.Dot(rgb, old) > 0.997f * rgb.Length() * old.Length();
                return isCloth ? vertex with { color = Rgba.From(fresh * (rgb.Length() / old.Length()), 0) } : vertex;
            }),
            part.indices);
    }

    // Forty days in a dryer. The towel stayed on, the robe did not shrink, the beard did the opposite.
    private static void DressGuru(BodyMesh body)
    {
        body.Trunk().Stretch(1.08f, 1, 0.98f).Paint(BodyMesh.Soft(0xE8A648))
            .Lathe(10, (0.41f, 0.2f), (0.36f, 0.5f), (0.315f, 0.75f), (0.27f, 0.96f), (0.235f, 1.14f), (0.15f, 1.3f));
        body.Detail(mesh =>
        {
            mesh.Paint(0xB5483A).Lathe(10, (0.3f, 0.88f), (0.305f, 0.9f), (0.297f, 0.95f));
            mesh.Part(new Vector3(0.1f, 0.78f, 0.3f), -6, 10, 6).Box(default, new Vector3(0.05f, 0.3f, 0.03f)).Paint(0xF4DFA8)
                .Part(new Vector3(0, 0.24f, 0)).Stretch(1.08f, 1, 0.98f).Lathe(10, (0.415f, -0.03f), (0.41f, 0.03f));
        });
        body.Hold(Bone.Head);
        // Each winding is higher, further back and narrower than the one below: heights 1.8, 1.875
        // and 1.95, widest radii 0.3, 0.25 and 0.2.
        body.Hard(mesh =>
        {
            // A towel, wound three times.
            for (var i = 0; i < 3; i++)
                mesh.Part(new Vector3(0, 1.8f + i * 0.075f, -0.08f - i * 0.02f), -22 + i * 4, i * 40, i % 2 * 8 - 4)
                    .Paint(i % 2 == 0 ? 0xF2ECDEu : 0x5FA8B8u)
                    .Lathe(9, (0.2f - i * 0.03f, -0.05f), (0.3f - i * 0.05f, -0.02f), (0.29f - i * 0.05f, 0.05f),
                        (0.14f - i * 0.03f, 0.08f));
            // The last winding stays open at radius 0.14 - 2 * 0.03 = 0.08; this small cone, 0.1
            // wide at its foot, closes it.
            mesh.Part(new Vector3(0, 2, -0.14f)).Paint(0xF2ECDE).Lathe(7, (0.1f, -0.02f), (0, 0.06f));
            mesh.Part(new Vector3(0, 1.42f, 0.23f), -14).Stretch(1, 1, 0.8f).Fleece(BodyMesh.Soft(0xFFFFFF), 3, 0.2f, (0, -0.62f),
                (0.09f, -0.42f), (0.17f, -0.12f), (0.08f, 0.03f));
        });
    }

    // The door of a washing machine makes a fine helmet, if one is sure of the planet.
    private static void DressAstronaut(BodyMesh body)
    {
        body.Hold(Bone.Head);
        body.Hard(mesh =>
        {
            mesh.Part(new Vector3(0, 1.59f, -0.05f), VavHead.Tilt).Paint(BodyMesh.Soft(0xF2F0EA)).Turn(90)
                .Lathe(10, (0, -0.34f), (0.27f, -0.27f), (0.4f, -0.08f), (0.4f, 0.12f));
            // The ring has no Part of its own: it stays in the turned frame of the bowl and begins
            // at 0.1, just behind the rim at 0.12, so that no gap shows.
            mesh.Paint(Palette.Iron, 1.25f).Lathe(12, (0.41f, 0.1f), (0.42f, 0.15f), (0.35f, 0.19f), (0.29f, 0.14f));
        });
        body.Detail(mesh =>
        {
            for (var i = 0; i < 8; i++)
                mesh.Part(new Vector3(0, 1.59f, -0.05f), VavHead.Tilt).Turn(0, 0, i * 45 + 22).Paint(Palette.Thread)
                    .Box(new Vector3(0, 0.37f, 0.18f), new Vector3(0.045f, 0.045f, 0.03f));
        });
        body.mesh.Part(new Vector3(0.12f, 1.95f, -0.2f), -10).Paint(Palette.Iron).Lathe(4, (0.015f, 0), (0.012f, 0.26f)).Paint(0xE4573D)
            .Lathe(6, (0.05f, 0.24f), (0.05f, 0.31f), (0, 0.33f));
        body.Hold(Bone.Chest);
        body.Hard(mesh =>
        {
            // The rest of the machine.
            mesh.Part(new Vector3(0, 1.06f, -0.32f)).Paint(BodyMesh.Soft(0xF2F0EA)).Box(default, new Vector3(0.46f, 0.56f, 0.2f))
                .Paint(Palette.Iron)
                .Box(new Vector3(0, 0.2f, -0.01f), new Vector3(0.47f, 0.06f, 0.2f));
            // The second piece of the hose starts where the first ends, so that point has to be
            // changed in both.
            mesh.Paint(Palette.DarkSteel, 1.3f).Tube(new Vector3(0.2f, 0.1f, 0.05f), new Vector3(0.34f, 0.22f, 0.2f), 0.035f, 0.035f, 5)
                .Tube(new Vector3(0.34f, 0.22f, 0.2f), new Vector3(0.28f, 0.34f, 0.32f), 0.035f, 0.035f, 5);
        });
        body.Detail(mesh =>
        {
            mesh.Part(new Vector3(0, 1.02f, 0.255f), -10).Paint(0xD5D8D8).Box(default, new Vector3(0.26f, 0.18f, 0.06f));
            foreach (var (x, color) in (ReadOnlySpan<(float, uint)>)[(-0.08f, 0xE4573D), (0, 0xE5A93A), (0.08f, 0x6FBF4A)])
                mesh.Paint(color, glow: 0.3f).Box(new Vector3(x, 0.03f, 0.03f), new Vector3(0.05f, 0.05f, 0.03f));
        });
    }

    // The last one. Cap straight, pencil sharp.
    private static void DressOfficer(BodyMesh body)
    {
        body.Hold(Bone.Head);
        body.Hard(mesh =>
        {
            // The ink band has radius 0.262 where the cap has about 0.253, so it lies on the cloth
            // and not in it.
            mesh.Part(new Vector3(0, 1.8f, -0.07f), -26).Paint(BodyMesh.Soft(0x2B4678)).Lathe(9, (0.25f, -0.03f), (0.26f, 0.07f),
                (0.35f, 0.15f), (0.33f, 0.19f), (0, 0.22f))
                .Paint(Palette.Ink, 1.2f).Lathe(9, (0.262f, 0), (0.268f, 0.05f)).Part(new Vector3(0, 1.85f, 0.17f), -8)
                .Box(default, new Vector3(0.36f, 0.035f, 0.16f), 0.9f);
        });
        body.Detail(mesh =>
        {
            mesh.Part(new Vector3(0, 1.97f, 0.17f), -36).Paint(Palette.Brass, 1.2f).Lathe(8, (0.065f, -0.02f), (0.055f, 0.03f), (0, 0.03f));
            // A moustache that has seen things.
            foreach (var side in Sides.Both)
                mesh.Part(new Vector3(side * 0.075f, 1.555f, 0.23f), -20, side * 20, side * -74).Fleece(BodyMesh.Soft(0x66402C), 2, 0.1f,
                    (0, -0.06f), (0.04f, 0), (0, 0.12f));
        });
        body.Hold(Bone.Chest);
        body.Detail(mesh =>
        {
            mesh.Part(new Vector3(-0.13f, 1.06f, 0.235f), -12, -20).Turn(-90).Paint(Palette.Brass, 1.2f)
                .Lathe(6, (0.055f, 0), (0.045f, 0.025f), (0, 0.025f));
            mesh.Part(new Vector3(0, 0.84f, 0)).Stretch(1.08f, 1, 0.96f).Paint(Palette.Ink, 1.3f)
                .Lathe(9, (0.3f, -0.035f), (0.298f, 0.035f)).Part(new Vector3(0, 0.84f, 0.295f))
                .Paint(Palette.Brass).Box(default, new Vector3(0.09f, 0.08f, 0.03f));
        });
    }
}
