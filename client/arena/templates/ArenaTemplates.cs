/*
 * Fills AssetCatalogue with the templates of the arena, each under the name by which it is asked
 * for. Add pairs a loader for the shared model with a builder for the single copy; AddAll does
 * this for a list of names, and AddAgent picks sounds and a minimap mark as well. Names that need
 * a special builder are taken out of the general list first.
 */
using Game.Art.Effects;
using Game.Art.Locations;
using Game.Art.Motion;
using Game.Art.Props;
using Game.Art.Vavs;
using TarvexLib;
using Vessel.Assets;
using Vessel.Scene;

namespace Game;

/// <summary>Everything that can stand in a location, by the name of its prefab.</summary>
public static class ArenaTemplates
{
    private const string Toilet = "Teleport_Toilet";
    private static readonly string[] Mines = ["landmine", "dynamite"];

    public static void Add()
    {
        AssetCatalogue.Add(new Template(Const.FetchablesAssets.Scenes.ArenaScene, ArenaSceneView.Build));
        foreach (var name in LocationPlans.Names)
            AssetCatalogue.Add(name, () => LocationModels.Build(LocationPlans.Get(name)), LocationTemplates.Build);

        foreach (var sex in Enum.GetValues<Sex>())
            AddAgent($"Player{sex}", () => VavModel.Build(VavLook.Of(sex, 0, 0, 0, 0), default));
        foreach (var name in Characters.Names)
            AddAgent(name, () => Characters.Build(name));
        ItemTemplates.Add();

        MarkTemplates.Add();
        BadgeTemplates.Add();
        var buildings = PropModels.Names.Where(name => name.StartsWith("Building_")).ToArray();
        // What is taken out here includes the names that get their own builders below. A new
        // special kind must be excluded here too, or its name would be added twice.
        AddAll(
            PropModels.Names.Except(Containers.Builders.Keys).Except(Mines).Except(ItemTemplates.Names).Except(buildings)
                .Except([Const.FetchablesAssets.Templates.TutorMark, Toilet]),
            PropModels.Get, ThingTemplates.Build);
        // A container whose name starts with Building_ is built as a chest, not as a building.
        AddAll(buildings.Except(Containers.Builders.Keys), PropModels.Get, ThingTemplates.BuildBuilding);
        AddAll(Containers.Builders.Keys, PropModels.Get, ThingTemplates.BuildChest);
        AddAll(Mines, PropModels.Get, ThingTemplates.BuildMine);
        AddAll([Toilet], PropModels.Get, ThingTemplates.BuildTeleport);
        // The tier is read back from the last character, so it must be a single digit: Home_Tier3
        // gives 3.
        AddAll(Enumerable.Range(1, HomeModels.Tiers).Select(tier => $"Home_Tier{tier}"), name => HomeModels.Get(name[^1] - '0'), ThingTemplates.BuildHome);
        AssetCatalogue.Add(new Template("GrenadeZone", ThingTemplates.BuildZone));

        foreach (var name in EffectBook.Names.Except([Const.FetchablesAssets.Templates.FXRay]))
            AssetCatalogue.Add(new Template(name, () => EffectTemplates.Build(name)), Const.FetchablesLabels.Arena);
        AssetCatalogue.Add(new Template(Const.FetchablesAssets.Templates.FXRay, EffectTemplates.BuildGlow), Const.FetchablesLabels.Arena);
    }

    /// <summary>
    /// For a boss, the ending is swapped for _Big before the sounds are looked up, and the boss
    /// sprite marks it on the minimap. The others pass an empty name and keep the usual mark.
    /// </summary>
    private static void AddAgent(string name, Func<BodyModel> load) =>
        Add(name, load, model => AgentTemplates.Build(
            model, AgentSoundGroup.Of(name.Replace(Characters.BossEnding, "_Big")), name.EndsWith(Characters.BossEnding) ? Const.Sprites.MinimapBoss : ""));

    private static void AddAll<T>(IEnumerable<string> names, Func<string, T> load, Func<T, SceneObject> build)
    {
        foreach (var name in names)
            Add(name, () => load(name), build);
    }

    /// <param name="load">Makes what all copies share. It goes with the last one who needs the template.</param>
    internal static void Add<T>(string name, Func<T> load, Func<T, SceneObject> build, params string[] labels) => AssetCatalogue.Add(name, () =>
    {
        // Loaded outside the builder, which only captures the result. Inside it, each copy would
        // make a model of its own.
        var model = load();
        return new Template(name, () => build(model)).sample;
    }, labels);
}
