/*
 * Turns a character's equipment and look into a MeshInfo, and that into the names by which meshes
 * and colours are found. FromUser and FromAgent both go through FromComps, which reads clothes
 * with GetDressTier. Fill then writes the two name lists that MeshExtensions takes.
 */
using Tarvex.Core;

namespace TarvexLib;

public static class MeshInfoExtensions
{
    public static MeshInfo FromUser(this ITarvexUserEntity user) => FromComps(user.equipment, user.look);

    public static MeshInfo FromAgent(this ITarvexFieldEntity agent) => FromComps(agent.equipment, agent.look);

    /// <summary>What is not there yet counts as 0.</summary>
    public static MeshInfo FromComps(ITarvexInventory? equipment, ITarvexLook? look) => new(
        look?.gender ?? Gender.Male,
        look?.face ?? 0,
        equipment.GetDressTier(DressPart.Jacket),
        equipment.GetDressTier(DressPart.Pants),
        equipment.GetDressTier(DressPart.Boots),
        equipment.GetDressTier(DressPart.Hat),
        look?.woolColor ?? 0,
        look?.skinColor ?? 0,
        look?.hairColor ?? 0);

    /// <summary>
    /// The part's numeric value is the slot number. A missing inventory, an empty slot, an unknown
    /// item and an item without dress data all give 0.
    /// </summary>
    public static uint GetDressTier(this ITarvexInventory? inventory, DressPart part) =>
        inventory?.GetSlot((uint)part) is { isEmpty: false } slot ? inventory.GetRefs().itemInfo[slot.stack.itemId]?.dress?.index ?? 0 : 0;

    /// <summary>Puts the names of its parts and of its colours into two lists that can be used again.</summary>
    public static void Fill(this MeshInfo meshInfo, List<string> partNames, List<string> colorNames)
    {
        var gender = meshInfo.gender == Gender.Male ? "Male" : "Female";
        // The 0 before the index is fixed text, not padding: 3 gives "_03" and 12 gives "_012".
        var head = $"{gender}_Head_0{meshInfo.head}";

        partNames.Clear();
        partNames.Add(head);
        partNames.Add($"{gender}_Torso_0{meshInfo.jacket}");
        partNames.Add($"{gender}_Legs_0{meshInfo.pants}");
        partNames.Add($"{gender}_Feet_0{meshInfo.boots}");
        // A hat takes the place of the hair. Without one, female head 2 adds
        // "Female_Head_02_hair", while male head 0 adds nothing.
        if (meshInfo.hat != 0)
            partNames.Add($"{gender}_Hat_0{meshInfo.hat}");
        else if (meshInfo is not { gender: Gender.Male, head: 0 })
            partNames.Add($"{head}_hair");

        // The order must stay, since BuildAndSetMesh pairs these names with its shader properties
        // by index.
        colorNames.Clear();
        colorNames.Add($"Player.Body1_{meshInfo.bodyColor1}");
        colorNames.Add($"Player.Body2_{meshInfo.bodyColor2}");
        colorNames.Add($"Player.Hair_{meshInfo.hairColor}");
    }
}
