using Vessel.Models;

namespace Game.Art.Vavs;

/// <summary>
/// The parts of a vav by name: {Male|Female}_{Head|Torso|Legs|Feet|Hat}_0{index}, {…}_Head_0{face}_hair, and each of them with
/// _Smooth for outline and shadow.
/// </summary>
public static class VavParts
{
    public const string HullEnding = "_Smooth";

    public static IEnumerable<string> NamesOf(VavLook look, VavDress dress)
    {
        yield return $"{look.sex}_Head_0{look.face}";
        yield return $"{look.sex}_Torso_0{dress.jacket}";
        yield return $"{look.sex}_Legs_0{dress.pants}";
        yield return $"{look.sex}_Feet_0{dress.boots}";
        if (dress.hat > 0)
            yield return $"{look.sex}_Hat_0{dress.hat}";
        else if (look is not { sex: Sex.Male, face: 0 })
            yield return $"{look.sex}_Head_0{look.face}_hair";
    }

    /// <summary>Sex and index come from the name, the colours from the look.</summary>
    public static MeshData Build(string name, VavLook look)
    {
        var body = new BodyMesh(isHull: name.EndsWith(HullEnding));
        var words = name.Split('_');
        var index = int.Parse(words[2]);
        var wearer = look with { sex = Enum.Parse<Sex>(words[0]) };
        switch (words[1])
        {
            case "Head" when words.Contains("hair"): VavHead.BuildHair(body, wearer with { face = index }); break;
            case "Head": VavHead.BuildHead(body, wearer with { face = index }); break;
            case "Torso": VavClothes.BuildTorso(body, wearer, index); break;
            case "Legs": VavClothes.BuildLegs(body, wearer, index); break;
            case "Feet": VavClothes.BuildFeet(body, wearer, index); break;
            case "Hat": VavClothes.BuildHat(body, wearer, index); break;
            default: throw new ArgumentException($"No such part: {name}");
        }

        return body.mesh.Build();
    }
}
