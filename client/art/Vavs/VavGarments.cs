/*
 * Turns an ident such as "jacket_02" into a mesh that can be shown by itself: its first word picks
 * a male part from VavParts, which is dyed linen, moved to the origin and turned half round.
 */
using System.Numerics;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Vavs;

/// <summary>Clothes as things that lie in a bag: the parts that vavs wear, turned to the viewer.</summary>
public static class VavGarments
{
    private static readonly Dictionary<string, string> Parts = new()
    {
        ["jacket"] = "Torso", ["pants"] = "Legs", ["boots"] = "Feet", ["hat"] = "Hat",
    };

    public static IEnumerable<string> Idents =>
    [
        .. from kind in Parts.Keys from tier in Enumerable.Range(1, 3) select $"{kind}_0{tier}", "hat_02_crown",
    ];

    public static bool Is(string ident) => Parts.ContainsKey(ident.Split('_')[0]);

    public static MeshData Build(string ident)
    {
        var words = ident.Split('_');
        // The crown's second word is 02, which would fetch the plain second hat; its mesh is
        // Male_Hat_04, the last of the four that VavParts registers.
        var index = ident == "hat_02_crown" ? "04" : words[1];
        var linen = Rgba.Hex(Palette.Linen).rgb;
        var model = VavParts.Find($"Male_{Parts[words[0]]}_{index}")!.Dyed(linen, linen, linen);
        var middle = (model.bounds.min + model.bounds.max) / 2;
        return new MeshAssembly().Add(model, Matrix4x4.CreateTranslation(-middle) * Matrix4x4.CreateRotationY(MathF.PI)).Build();
    }
}
