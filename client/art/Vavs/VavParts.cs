/*
 * Keeps a table from part names to the methods that build them, and a cache of the finished
 * meshes. The table is filled once, when the class is first used; a mesh is built when Find is
 * first asked for it. NamesOf translates a look and a dress into names for Find, so its format has
 * to match the keys that CollectBuilders makes.
 */
using System.Collections.Concurrent;
using Vessel.Models;

namespace Game.Art.Vavs;

/// <summary>
/// The parts of a vav by name: {Male|Female}_{Head|Torso|Legs|Feet|Hat}_0{index}, {…}_Head_0{face}_hair, and each of them with
/// _Smooth for outline and shadow. Wool, skin and hair are slots, so one mesh serves everybody.
/// </summary>
public static class VavParts
{
    public const string HullEnding = "_Smooth";

    /// <summary>Modified garments have the index of the plain one plus this.</summary>
    private const int Modified = 10;

    private static readonly Dictionary<string, Action<BodyMesh>> Builders = CollectBuilders();
    private static readonly ConcurrentDictionary<string, MeshData> Meshes = [];

    public static IEnumerable<string> Names => Builders.Keys.SelectMany(name => (string[])[name, name + HullEnding]);

    /// <summary>Null if there is no such part.</summary>
    public static MeshData? Find(string name)
    {
        if (Meshes.TryGetValue(name, out var mesh))
            return mesh;

        var isHull = name.EndsWith(HullEnding);
        // Hulls have no entries of their own: the ending is cut off to find the builder, and
        // BodyMesh is told which kind to make. The cache does use the full name, so the two meshes
        // stay apart.
        if (!Builders.TryGetValue(isHull ? name[..^HullEnding.Length] : name, out var build))
            return null;

        var body = new BodyMesh(isHull);
        build(body);
        // Two threads may build the same part at once; the first to store it wins and both return
        // that mesh.
        return Meshes.GetOrAdd(name, body.mesh.Build());
    }

    public static IEnumerable<string> NamesOf(VavLook look, VavDress dress)
    {
        yield return $"{look.sex}_Head_0{look.face}";
        yield return $"{look.sex}_Torso_0{dress.jacket}";
        yield return $"{look.sex}_Legs_0{dress.pants}";
        yield return $"{look.sex}_Feet_0{dress.boots}";
        // A hat and hair exclude each other. The exception for the male with face 0 matches the
        // loop in CollectBuilders, which registers no hair for him; without it Find would return
        // null for that name.
        if (dress.hat > 0)
            yield return $"{look.sex}_Hat_0{dress.hat}";
        else if (look is not { sex: Sex.Male, face: 0 })
            yield return $"{look.sex}_Head_0{look.face}_hair";
    }

    private static Dictionary<string, Action<BodyMesh>> CollectBuilders()
    {
        Dictionary<string, Action<BodyMesh>> builders = [];
        foreach (var sex in Enum.GetValues<Sex>())
        {
            Add("Head", 0, VavHead.FaceCount, (body, face) => VavHead.BuildHead(body, sex, face));
            Add("Torso", 0, 4, (body, tier) => VavClothes.BuildTorso(body, sex, tier));
            Add("Legs", 0, 4, VavClothes.BuildLegs);
            Add("Feet", 0, 4, VavClothes.BuildFeet);
            Add("Hat", 1, 4, (body, index) => VavClothes.BuildHat(body, sex, index));
            // Has to come after the plain garments, since AddModified looks up their builders in
            // the table at once.
            AddModified("Torso", VavCollars.AddToTorso);
            AddModified("Legs", VavCollars.AddToLegs);
            AddModified("Feet", VavCollars.AddToFeet);
            AddModified("Hat", VavCollars.AddToHat);
            for (var face = sex == Sex.Male ? 1 : 0; face < VavHead.FaceCount; face++)
            {
                // The lambda runs long after the loop. It would share the loop's variable and see
                // its final value, 3, so each round makes its own copy; the local functions below
                // do the same.
                var hair = face;
                builders.Add($"{sex}_Head_0{face}_hair", body => VavHead.BuildHair(body, sex, hair));
            }

            void AddModified(string part, Action<BodyMesh, int> knit)
            {
                for (var tier = 1; tier <= 3; tier++)
                {
                    var (own, plain) = (tier, builders[$"{sex}_{part}_0{tier}"]);
                    // Tier 2 becomes 12, so the key is "Male_Torso_012": the zero belongs to the
                    // pattern, and NamesOf makes the same name from a jacket of 12. The modified
                    // part is the plain one with the knitting added to the same body.
                    builders.Add($"{sex}_{part}_0{Modified + tier}", body =>
                    {
                        plain(body);
                        knit(body, own);
                    });
                }
            }

            void Add(string part, int first, int count, Action<BodyMesh, int> build)
            {
                for (var index = first; index < first + count; index++)
                {
                    var own = index;
                    builders.Add($"{sex}_{part}_0{index}", body => build(body, own));
                }
            }
        }

        return builders;
    }
}
