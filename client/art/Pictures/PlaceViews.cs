/*
 * Maps the picture name of a pin to a View: which location to build, where its middle lies, and
 * who stands there doing what. The table holds recipes rather than models, since each Extra
 * carries a function that View.Build calls when the picture is made. Vav and Foe decide how a body
 * looks, while Citizen, Hero, Rivals and Ambush fix the places, directions and clip times of
 * scenes that recur. Figures are placed in metres right and away from the middle, but buildings in
 * the location's own coordinates.
 */
using Game.Art.Motion;
using Game.Art.Vavs;
using Vessel.Animation;

namespace Game.Art.Pictures;

/// <summary>Where each place looks its best, and what goes on there. The map and the loading screen show it.</summary>
public static class PlaceViews
{
    /// <summary>
    /// Must stay above All: static fields are filled from top to bottom, and All hands this array
    /// to the city and the arena, so further down it would still be null there. Citizens 0 and 1
    /// each look at the spot where the other stands, so move them together. The idle clips are
    /// picked right here, so an index past the end of the list breaks the whole class on first use.
    /// </summary>
    private static readonly Extra[] Crowd =
    [
        Citizen(0, (-0.7f, -1.7f), (0.9f, -2), Clips.Wave), Citizen(1, (0.9f, -2), (-0.7f, -1.7f), CitizenClips.Idles[4]),
        Citizen(2, (-3.4f, -1.9f), (-1, -2), Clips.Walk), Citizen(3, (3.4f, -2.6f), (0, -4), Clips.Walk), Citizen(4, (2.6f, 0.9f), (3, -4), Clips.Dance),
        Citizen(5, (-2.2f, 1.4f), (0, 2), CitizenClips.Idles[14]), Citizen(6, (4.8f, 1.2f), (3, 1), CitizenClips.Idles[3]),
    ];

    /// <summary>By the name that a pin has for its picture.</summary>
    public static readonly IReadOnlyDictionary<string, View> All = new Dictionary<string, View>
    {
        ["loc_home"] = new("Loc_Home", 28.5f, 21, new Extra(() => Vav(0, 1, null), (-1, -1.4f), (3, -2), Clips.Wave, 0.9f))
        {
            // A building at 26.2, 22.6 stands at that point of the location, not that far from the
            // middle at 28.5, 21. View.Build puts "Building_" before each name to find the prop.
            // The distance replaces the usual 13, and a home tier above 0 adds the house itself.
            distance = 17, homeTier = 4, buildings =
            [
                ("home_decor_sofa", 26.2f, 22.6f, 0), ("home_chest_1", 31.6f, 22.8f, 0), ("home_decor_table", 30, 18.2f, 0), ("home_metal_2", 28.4f, 31.6f, 0),
                ("home_decor_toilet", 40.4f, 22.4f, 0), ("home_decor_closet", 36, 22.8f, 0),
                ("home_weapon_1", 31.4f, 31.6f, 0), ("home_workbench_1", 18, 22.4f, 0),
            ],
        },
        ["loc_clan"] = new("Loc_Clan", 32, 20, new Extra(() => Vav(1, 1, null), (-2, -0.6f), (1, -1), Clips.Wave, 0.9f),
            new Extra(() => Vav(4, 2, null), (0.4f, -1), (-2, -1), Clips.Eat, 0.7f))
        {
            // Clan furniture goes by the same rules as that at home: location coordinates, and
            // names without their "Building_".
            distance = 15, homeTier = 2,
            buildings = [("clan_bed_4", 37.5f, 22.3f, 0), ("clan_chest", 25.5f, 23, 0), ("clan_cupboard_0", 40.7f, 23.3f, 0), ("clan_radio", 31.8f, 22.9f, 0)],
        },
        ["loc_city"] = new("Loc_City", 46.5f, 30, Crowd),
        ["loc_task01_stage1"] = new("Loc_Task_1_Stage1", 8, 7.4f,
            new Extra(() => VavModel.Build(VavLook.Of(Sex.Female, 0, 3, 0, 3), new VavDress(0, 1, 0, 0), "bat_0"), (-0.6f, -1.2f), (2, 0), Clips.Walk, 0.1f),
            Foe(FeltedKind.Small, 1, null, (2.2f, 0.9f), Clips.Sneak, 0), Foe(FeltedKind.Small, 1, null, (0.6f, 2.8f), Clips.Idle, 0.8f)),
        ["loc_task01_stage2"] = new("Loc_Task_1_Stage2", 32, 20, Hero(1, "bat_0", Blows.Of(WeaponStyle.Bat, 0), 0.42f),
            Foe(FeltedKind.Middle, 1, "golf_1", (2, -0.9f), Clips.Hit, 0.1f),
            Foe(FeltedKind.Small, 1, null, (4.2f, -1.8f), Clips.Run, 0.2f),
            new Extra(() => Characters.Build("NPC_Guru"), (-3.2f, 0.6f), (0, -1), Clips.Joy, 0.5f),
            new Extra(() => Characters.Build("NPC_Police_01"), (-3.4f, -2.2f), (0, -1), Clips.Wave, 0.9f)),
        ["loc_task03_farm1"] = new("Loc_Task_3", 29, 24, Hero(1, "golf_1", Clips.Run, 0.1f),
            Foe(FeltedKind.Middle, 1, "bat_0", (4.6f, 1.2f), Clips.Run, 0.8f), Foe(FeltedKind.Small, 1, null, (2, -2.4f), Clips.Run, 0.2f)),
        ["loc_task04_caravan"] = new("Loc_Task_4", 29.3f, 22.3f, new Extra(() => Vav(0, 1, null), (-0.4f, -2.8f), (-1.4f, 1), Clips.Idle, 0.1f),
            new Extra(() => Characters.Build("NPC_Astronaut"), (-1.4f, 1), (-1, -3), Clips.Wave, 0.8f) { above = 2.78f },
            Foe(FeltedKind.Small, 1, null, (4.2f, -2), Clips.Gather, 0.8f)),
        ["loc_farm_1"] = new("Loc_Farm_1", 88, 10, Hero(1, "pistol_1", Blows.Of(WeaponStyle.Pistol, 0), 0.04f),
            Foe(FeltedKind.Small, 1, null, (1.5f, -1.6f), Clips.Hit, 0.1f),
            Foe(FeltedKind.Middle, 1, "golf_1", (3.4f, -0.2f), Clips.Run, 0.3f), Foe(FeltedKind.Big, 1, null, (5.2f, 1.4f), Clips.Walk, 0.2f)),
        ["loc_farm_2"] = new("Loc_Farm_2", 62.5f, 11, Hero(2, "shotgun_1", Blows.Of(WeaponStyle.Shotgun, 0), 0.1f),
            Foe(FeltedKind.Middle, 1, "golf_1", (2, -1.5f), Clips.Hit, 0.1f),
            Foe(FeltedKind.Small, 2, "knife_2", (-3.6f, -1.2f), Clips.Run, 0.1f)),
        ["loc_farm_2_pvp"] = new("Loc_Farm_2_Late", 84, 64, Rivals(2)),
        ["loc_farm_3"] = new("Loc_Farm_3", 43, 56, Hero(2, "shotgun_2", Blows.Of(WeaponStyle.Shotgun, 0), 0.1f),
            Foe(FeltedKind.Small, 2, "knife_2", (1.4f, -0.9f), Clips.Hit, 0.1f),
            Foe(FeltedKind.Middle, 2, "rifle_2", (4.2f, 0.4f), Blows.Of(WeaponStyle.Rifle, 0), 0.1f)),
        ["loc_farm_4"] = new("Loc_Farm_4", 58, 51, Hero(3, "rifle_3", Blows.Of(WeaponStyle.Rifle, 0), 0.08f),
            Foe(FeltedKind.Big, 3, "axe_3", (3, -1.2f), Blows.Of(WeaponStyle.Bat, 0), 0.3f),
            Foe(FeltedKind.Small, 3, "pistol_3", (-3.4f, 0.4f), Clips.Run, 0.1f)),
        ["loc_farm_8"] = new("Loc_Farm_8", 8.5f, 70, Hero(3, "shotgun_3", Blows.Of(WeaponStyle.Shotgun, 0), 0.1f),
            Foe(FeltedKind.Big, 3, "axe_3", (2.6f, -1), Clips.Hit, 0.1f),
            Foe(FeltedKind.Small, 3, "pistol_3", (-3.4f, 0.2f), Clips.Run, 0.2f)),
        ["loc_arena"] = new("Loc_Arena", 19, 27, Crowd),
        ["loc_arena_tier_1"] = new("Loc_Arena_Tier_1", 30, 30, Rivals(1)), ["loc_arena_tier_2"] = new("Loc_Arena_Tier_2", 30, 30, Rivals(2)),
        ["loc_arena_tier_3"] = new("Loc_Arena_Tier_3", 30, 30, Rivals(3)),
        ["loc_event_d1_solo_killall"] = new("Loc_Event_D1_Mobs", 16, 34, Ambush(1)),
        ["loc_event_d1_solo_killboss"] = new("Loc_Event_D1_Boss", 26.5f, 26.5f, Ambush(1)),
        ["loc_event_d2_solo_killall"] = new("Loc_Event_D2_Mobs", 28, 21, Ambush(2)),
        ["loc_event_d2_solo_killboss"] = new("Loc_Event_D2_Boss", 25.5f, 24, Ambush(2)),
        ["loc_event_d3_solo_killall"] = new("Loc_Event_D3_Mobs", 17, 15, Ambush(3)),
        ["loc_event_d3_solo_killboss"] = new("Loc_Event_D3_Boss", 34, 34, Ambush(3)),
        // For news that belong to no place.
        ["image_event_popup"] = new("Loc_Farm_1", 84, 50),
    };

    /// <summary>
    /// Gives the same body for the same number, so a scene picks its people by number and need not
    /// spell out looks. Numbers start at 0; a negative one would fall outside the list of looks.
    /// </summary>
    private static BodyModel Vav(int number, int tier, string? weapon)
    {
        // Colours that go well together; players choose what they like.
        ReadOnlySpan<(int wool, int skin, int hair)> looks =
            [(3, 0, 3), (0, 3, 1), (2, 0, 1), (1, 0, 3), (3, 3, 0), (2, 2, 3), (0, 0, 0), (1, 3, 1), (4, 0, 1)];
        // Nine looks, then they start over: number 9 gets the colours of number 0.
        var (wool, skin, hair) = looks[number % looks.Length];
        // The remainders vary sex, the second choice of the look, suit and bag separately, so
        // neighbours differ in several ways. Number 4 at tier 2 has sex 1, second choice 1, the
        // suit for even numbers and "bag_2". Numbers 2, 5 and 8 go without a bag.
        return VavModel.Build(VavLook.Of((Sex)((number + 1) % 2), number % 3, wool, skin, hair),
            VavDress.Suit(tier, number % 2 == 1), weapon, number % 3 == 2 ? null : $"bag_{tier}");
    }

    /// <summary>
    /// Tier and clip time follow from the number: citizen 4 wears tier 2 and starts at 4 * 0.37 +
    /// 0.5 = 1.98 seconds. So citizens 2 and 3, who both walk, are at 1.24 and 1.61 seconds and not
    /// in step.
    /// </summary>
    private static Extra Citizen(int number, (float, float) at, (float, float) towards, Clip clip) =>
        new(() => Vav(number, number % 3 + 1, null), at, towards, clip, number * 0.37f + 0.5f);

    /// <summary>
    /// The fixed place is also the point that Foe looks at, so change both together or the enemies
    /// stare past the hero.
    /// </summary>
    private static Extra Hero(int tier, string weapon, Clip clip, float seconds) => new(() => Vav(0, tier, weapon), (-1.2f, -1.4f), (2, -1.4f), clip, seconds);

    /// <summary>
    /// The district only picks the accent colour: 1 and 2 have their own, and whatever else gets
    /// that of the third.
    /// </summary>
    private static Extra Foe(FeltedKind kind, int district, string? weapon, (float, float) at, Clip clip, float seconds) =>
        new(() => FeltedModel.Build(kind, (district switch { 1 => Palette.D1, 2 => Palette.D2, _ => Palette.D3 }).accent, weapon),
            at, (-1.2f, -1.4f), clip, seconds);

    /// <summary>
    /// The tier becomes part of the weapon names, as in "rifle_2", so all three weapons must exist
    /// for each tier asked for. The first and the third aim at about where the second stands, and
    /// he runs at the first. Number 5 is the one without a bag.
    /// </summary>
    private static Extra[] Rivals(int tier) =>
    [
        new(() => Vav(0, tier, $"rifle_{tier}"), (-2, -0.8f), (2, -0.4f), Blows.Of(WeaponStyle.Rifle, 0), 0.1f),
        new(() => Vav(1, tier, $"shotgun_{tier}"), (2.2f, -0.3f), (-2, -0.8f), Clips.Run, 0.1f),
        new(() => Vav(5, tier, $"pistol_{tier}"), (4.6f, -2), (2, -0.4f), Blows.Of(WeaponStyle.Pistol, 0), 0.1f),
    ];

    /// <summary>
    /// One number serves as the hero's tier, the tier of the rifle and the district of the enemies,
    /// so a picture of district 3 shows gear of tier 3. Both enemies run towards the hero, from the
    /// right and from behind.
    /// </summary>
    private static Extra[] Ambush(int district) =>
    [
        Hero(district, $"rifle_{district}", Blows.Of(WeaponStyle.Rifle, 0), 0.08f), Foe(FeltedKind.Big, district, null, (3, -0.6f), Clips.Run, 0.2f),
        Foe(FeltedKind.Small, district, null, (1, 1.8f), Clips.Run, 0.1f),
    ];
}
