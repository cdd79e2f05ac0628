/*
 * Builds a furnished two-room house with its yard and two figures in it. Static shapes go into the
 * builder's two meshes, ground, flowers and grass into the flat one and the rest into the other.
 * Plants are scattered after the ground exists as a Terrain, because they ask it where the path
 * runs. Finish then turns the builder into the Place that takes the figures.
 */
using System.Numerics;
using Game.Art.Motion;
using Game.Art.Props;
using Game.Art.Vavs;

namespace Game.Art.Places;

/// <summary>A clan's house: a hall with a radio, a dormitory, and always somebody who has come for the cookies.</summary>
public static class ClanHouse
{
    public static Place Build()
    {
        var place = new PlaceBuilder(seed: 31);
        var (mesh, random) = (place.mesh, place.random);
        var ground = new Terrain(Palette.D1, 0.9f, [new Vector3(-1.5f, 0, -14), new Vector3(-1.5f, 0, -3)]);
        ground.Build(place.flat);
        mesh.Floor(new Vector3(-1.5f, 0, 0), 6, 6, 0xC08E58, isTiled: false, random);
        mesh.Floor(new Vector3(4.5f, 0, 0), 6, 6, 0x9FC4C4, isTiled: true, random);
        // The walls follow the edges of the two floors and leave two gaps of 1.8: the front door
        // round x = -1.5, where the path ends, and the passage between the rooms at x = 1.5, round
        // z = 0. Moving a gap means moving the path or the furniture with it.
        foreach (var (x, z, toX, toZ, paper) in (ReadOnlySpan<(float, float, float, float, uint)>)[
            (-4.5f, -3, -2.4f, -3, 0xE6D9BC), (-0.6f, -3, 1.5f, -3, 0xE6D9BC), (1.5f, -3, 7.5f, -3, 0xB8D2D0), (-4.5f, -3, -4.5f, 3, 0xE6D9BC),
            (-4.5f, 3, 1.5f, 3, 0xE6D9BC), (1.5f, 3, 7.5f, 3, 0xB8D2D0), (7.5f, -3, 7.5f, 3, 0xB8D2D0), (1.5f, -3, 1.5f, -0.9f, 0xE6D9BC),
            (1.5f, 0.9f, 1.5f, 3, 0xE6D9BC)])
            mesh.Wall(new Vector3(x, 0, z), new Vector3(toX, 0, toZ), paper);

        mesh.Rug(new Vector3(-1.5f, 0, -0.4f), 1.6f, 0x7F6BB0);
        foreach (var (name, x, z, yaw) in (ReadOnlySpan<(string, float, float, float)>)[("clan_bed_4", 5.4f, 1.4f, 0),
            ("clan_radio", 0.4f, 2.3f, 0), ("clan_chest", -3.4f, 2.2f, 0), ("home_decor_table", -1.5f, -0.4f, 0), ("home_decor_sofa", -1.3f, 2.2f, 0)])
            mesh.Place(new Vector3(x, 0.08f, z), yaw).Add(PropModels.Get($"Building_{name}").body, Matrix4x4.Identity);

        mesh.Fence(new Vector3(-7, 0, -5.6f), new Vector3(-3, 0, -5.9f), random);
        mesh.ClothesLine(new Vector3(2, 0, -4.8f), new Vector3(7, 0, -4.6f), random);
        mesh.Tree(new Vector3(-6.5f, 0, 5), 1.1f, 0x8FA83E, random);
        // Keeps plants off the path and out of the house, with a margin of about half a metre
        // round the walls.
        bool IsOutside(Vector3 at) => (at.X < -5 || at.Z < -3.6f || at.X > 8 || at.Z > 3.6f) && ground.PathAt(at) < 0.05f;
        place.Scatter(30, 12, IsOutside, at => mesh.Bush(at, random.Between(0.4f, 0.8f), 0x6E9440, random));
        place.Scatter(40, 12, IsOutside, at => place.flat.Flowers(at, random));
        place.Scatter(800, 12, IsOutside, at => place.flat.Grass(at, Palette.SeenAs(Palette.D1.ground), random));

        var finished = place.Finish();
        // Both figures play the same clip, but from different seconds, so they don't stand in the
        // same pose. The height of 0.08 is that of the furniture.
        finished.Add(VavModel.Build(VavLook.Of(Sex.Female, 0, 2, 0, 1), new VavDress(1, 1, 0, 0)), new Vector3(-2.9f, 0.08f, -0.9f), 60, Clips.Open, 0.3f);
        finished.Add(VavModel.Build(VavLook.Of(Sex.Male, 1, 4, 1, 2), new VavDress(2, 1, 1, 0)), new Vector3(3, 0.08f, -1.2f), -40, Clips.Open, 0.7f);
        return finished;
    }
}
