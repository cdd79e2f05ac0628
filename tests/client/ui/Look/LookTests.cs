/*
 * Checks the way from a user's body and clothes to a drawn character. FromUser gathers a MeshInfo,
 * Fill turns it into part names and colours, and the mesh extensions join those parts into one
 * mesh and an outline.
 */
using Game.Art.Vavs;
using Tarvex.Core;
using TarvexLib;
using Vessel.Render;
using Vessel.Scene;

namespace Game.Tests.ui.Look;

public sealed class LookTests : ToolkitTests
{
    /// <summary>
    /// NUnit by default uses one instance for all tests, so these lists carry over between cases
    /// and the exact comparisons need Fill to empty them first.
    /// </summary>
    private readonly List<string> _parts = [];
    private readonly List<string> _colors = [];

    /// <summary>
    /// Hair appears only when the hat is 0 and the head has hair, which Male_Head_00 has not. A
    /// single 0 goes before the number whatever its length, so 12 becomes 012.
    /// </summary>
    [TestCase(Gender.Male, 3u, 1u, "Male_Head_03 Male_Torso_05 Male_Legs_06 Male_Feet_07 Male_Hat_01")]
    [TestCase(Gender.Male, 12u, 0u, "Male_Head_012 Male_Torso_05 Male_Legs_06 Male_Feet_07 Male_Head_012_hair")]
    [TestCase(Gender.Male, 0u, 0u, "Male_Head_00 Male_Torso_05 Male_Legs_06 Male_Feet_07")]
    [TestCase(Gender.Female, 0u, 0u, "Female_Head_00 Female_Torso_05 Female_Legs_06 Female_Feet_07 Female_Head_00_hair")]
    public void HatTakesTheHairsPlace(Gender gender, uint head, uint hat, string parts)
    {
        new MeshInfo(gender, head, 5, 6, 7, hat, 1, 2, 3).Fill(_parts, _colors);
        Assert.That(string.Join(' ', _parts), Is.EqualTo(parts));
        Assert.That(_colors, Is.EqualTo(new[] { Colors.Player.Body1_1, Colors.Player.Body2_2, Colors.Player.Hair_3 }));
    }

    [Test]
    public void LookComesFromBodyAndClothes()
    {
        var realm = new TestRealm();
        // Item 9 is worn as pants with look 2, so the result must show 2 and not the item's
        // number.
        realm.refs.itemInfoSpace.EnsureEntity(9).SetDress(DressPart.Pants, 2);
        var user = new UserSpace(realm, realm).CreateEntity();
        Assert.That(user.FromUser(), Is.EqualTo(default(MeshInfo)), "nothing is known yet");

        // The wool colour becomes bodyColor1 and the skin colour bodyColor2; different numbers
        // expose a swap.
        user.SetLook(Gender.Female, face: 1, skinColor: 2, woolColor: 3, hairColor: 4);
        // Slots are found by the number of the dress part, so the container needs its size before
        // GetSlot.
        user.EnsureEquipmentComp().container.SetSize(10);
        user.equipmentComp!.GetSlot((uint)DressPart.Pants)!.Set(new InventoryStack(9, 1, 0, 0));
        Assert.That(user.FromUser(), Is.EqualTo(new MeshInfo(
            Gender.Female, head: 1, jacket: 0, pants: 2, boots: 0, hat: 0, bodyColor1: 3, bodyColor2: 2, hairColor: 4)));
    }

    [Test]
    public void CharacterIsOneMeshWithAnOutline()
    {
        var (main, outline) = (new SkinnedMeshRenderer(), new SkinnedMeshRenderer());
        _ = new SceneObject { parts = { main, outline } };
        var meshes = new MeshesContainer();
        new MeshInfo(Gender.Female, 1, 1, 1, 1, 1, 0, 0, 0).Fill(_parts, _colors);
        // A part without a mesh adds no vertices and is logged once for the body and once, as
        // Tail_Smooth, for the outline.
        _parts.Add("Tail");

        MeshExtensions.BuildAndSetMeshWithOutline(main, outline, meshes, _parts, _colors);
        Assert.That(main.mesh!.vertices, Has.Length.EqualTo(_parts.Sum(part => meshes.Get(part)?.vertices.Length ?? 0)));
        Assert.That(outline.mesh!.vertices.Length, Is.Not.EqualTo(main.mesh.vertices.Length).And.GreaterThan(0));
        Assert.That(logger.messages, Is.EqualTo(new[] { "Tail not found", "Tail_Smooth not found" }));

        // With no usable part left, the earlier mesh is taken away rather than kept.
        main.BuildAndSetMesh(meshes, ["Tail"], _colors);
        Assert.That(main.mesh, Is.Null);
    }
}
