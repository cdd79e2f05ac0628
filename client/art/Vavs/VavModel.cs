/*
 * Assembles the mesh of a vav twice, as a surface and as a hull from the parts with
 * VavParts.HullEnding, and puts the same weapon and bag on both. The part names come from
 * VavParts.NamesOf, and the look's three colours fill the slots of each part.
 */
using System.Numerics;
using Game.Art.Items;
using Game.Art.Motion;
using Vessel.Animation;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Vavs;

/// <summary>Puts a whole vav together: parts, weapon in the right hand, bag on the back.</summary>
public static class VavModel
{
    public static BodyModel Build(VavLook look, VavDress dress, string? weapon = null, string? bag = null)
    {
        var (surface, hull) = (new MeshAssembly(), new MeshAssembly());
        foreach (var name in VavParts.NamesOf(look, dress))
        {
            surface.Add(Dressed(name));
            hull.Add(Dressed(name + VavParts.HullEnding));
        }

        foreach (var assembly in (ReadOnlySpan<MeshAssembly>)[surface, hull])
            Equip(assembly, weapon, bag);
        return new BodyModel(surface.Build(), hull.Build(), size: 1, weapon is null ? WeaponStyle.Fists : Weapons.StyleOf(weapon));

        // Every name has to be registered in VavParts, so an index in the dress that has no part
        // fails here.
        MeshData Dressed(string name) => VavParts.Find(name)!.Dyed(Rgba.Hex(look.wool).rgb, Rgba.Hex(look.skin).rgb,
            Rgba.Hex(look.hair).rgb);
    }

    internal static void Equip(MeshAssembly assembly, string? weapon, string? bag, float size = 1)
    {
        if (weapon is not null)
        {
            var grip = Quaternion.Concatenate(WeaponFit.Ahead, WeaponFit.Of(weapon).grip);
            var hand = Skeleton.JointOf(Bone.RightHand) + new Vector3(0, -0.04f, 0.02f);
            // Matrices apply from left to right: scale and grip act around the weapon's own
            // origin, and the move to the hand comes last, or it would be scaled and turned too.
            assembly.Add(ItemModels.Build(weapon),
                Matrix4x4.CreateScale(size) * Matrix4x4.CreateFromQuaternion(grip) * Matrix4x4.CreateTranslation(hand), Bone.RightHand);
        }

        if (bag is not null)
            assembly.Add(ItemModels.Build(bag), Matrix4x4.CreateTranslation(0, 1.06f, -0.33f), Bone.Chest);
    }
}
