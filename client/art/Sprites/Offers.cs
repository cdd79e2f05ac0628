/*
 * Turns the name of a perk or a bank offer into a mesh for its icon. Perk looks its things up in a
 * table, while Find reads the name itself: it strips a count suffix, tries the tables, then falls
 * back to a family name with a step digit. Find hands back a function, so no mesh is built until
 * the caller runs it. The private builders share a habit: centre a model on its bounds, scale it
 * to a known size, then move it into place. SpriteBook calls both entry points.
 */
using System.Numerics;
using Game.Art.Items;
using Game.Art.Props;
using Vessel.Maths;
using Vessel.Models;

namespace Game.Art.Sprites;

/// <summary>What the bank and the perks show: things put together from the models of things.</summary>
internal static class Offers
{
    /// <summary>What the pictures of boxes, chests and bundles show: only what is in them.</summary>
    public static readonly IReadOnlyDictionary<string, string[]> Contents = new Dictionary<string, string[]>
    {
        ["gacha_weapons"] = ["pistol_1", "golf_1"], ["gacha_weapons_2"] = ["rifle_2", "knife_2"],
        ["gacha_weapons_3"] = ["shotgun_3", "axe_3"], ["daily_gacha_weapons_3"] = ["shotgun_3", "axe_3"],
        ["gacha_armors"] = ["jacket_02", "hat_01"], ["gacha_bags"] = ["bag_2_turtle", "bag_3"],
        ["gacha_grenades"] = ["fragmentation_grenade", "stun_grenade"], ["gacha_ammo"] = ["impact_grenade", "landmine"],
        ["gacha_heal"] = ["bandages_clean", "painkiller"],
        ["gacha_perks_1"] = ["book_5", "book_5"], ["gacha_perks_2"] = ["book_50", "book_50"],
        ["gacha_charm"] = ["charm_health_regeneration_1", "charm_view_scale_1"], ["gacha_mad"] = ["charm_enemy_stun_2", "charm_reflect_2"],
        ["gacha_resources_1"] = ["plank", "glue"], ["gacha_resources_2"] = ["steel_plate", "gear"], ["gacha_ad"] = ["cookies", "tuft"],
        ["special_1"] = ["rifle_1", "jacket_01"], ["special_2"] = ["plank", "iron_plate"], ["special_3"] = ["shotgun_2", "medkit"],
        ["special_4"] = ["potion_resurrection", "medkit"], ["special_5"] = ["rifle_2", "jacket_02"], ["special_6"] = ["rifle_3", "jacket_03"],
        ["special_7"] = ["grenade_launcher", "bag_3"],
        ["comp_1"] = ["bag_2"], ["comp_2"] = ["jacket_01", "shotgun_1"], ["comp_3"] = ["jacket_02", "shotgun_2"],
        ["comp_4"] = ["jacket_03", "shotgun_3"], ["comp_5"] = ["charm_attack_increase_1", "charm_speed_increase_1"],
        ["comp_tailor"] = ["tweed", "canvas"], ["potion_resurrection"] = ["potion_resurrection"], ["daily_2"] = ["bag_3"],
        ["daily_landmines"] = ["landmine"], ["daily_book_max_hp_50"] = ["book_50"], ["daily_book_xp_50"] = ["book_50"],
    };

    /// <summary>
    /// One or two item names for each perk; Together reads no further than the second, which it
    /// shows small in front.
    /// </summary>
    private static readonly Dictionary<string, string[]> Perks = new()
    {
        ["melee"] = ["bat_0"], ["pistol"] = ["pistol_2"], ["rifle"] = ["rifle_2"], ["shotgun"] = ["shotgun_2"], ["speed"] = ["boots_02"],
        ["food"] = ["pizza"],
        ["heal"] = ["bandages_clean"], ["max_hp"] = ["charm_health_regeneration_1"], ["xp"] = ["book_5"], ["minimap"] = ["bag_2_lens"],
        ["grenade_distance"] = ["impact_grenade"],
        ["grenade_self_harm"] = ["garbage_grenade", "charm_protection_increase_1"], ["lockpicking"] = ["spring", "antique_thimble"],
        ["madness_money"] = ["bollars", "charm_enemy_stun_1"],
        ["charm_duration"] = ["charm_kill_reward_increase_1", "stun_grenade"], ["reload_speed"] = ["rifle_3_charge"],
        ["last_bullet"] = ["pistol_3_damage"],
        ["durability_pistol"] = ["pistol_1", "gear"], ["durability_rifle"] = ["rifle_1", "gear"],
        ["durability_shotgun"] = ["shotgun_1", "gear"], ["durability_armor"] = ["jacket_02", "gear"],
        ["consumables_armor"] = ["cookies", "charm_protection_increase_1"], ["crowd_armor"] = ["jacket_03_armor"],
        ["damage_sprint"] = ["boots_03", "charm_attack_increase_1"],
        ["low_health_crit"] = ["knife_2", "charm_health_regeneration_1"], ["stealth_speed"] = ["bag_1_box", "charm_speed_increase_1"],
        ["stun_resist"] = ["hat_03"],
        ["vampire"] = ["bat_0", "charm_health_regeneration_1"],
    };

    /// <summary>What stands for offers that bring no things.</summary>
    private static readonly Dictionary<string, string[]> Emblems = new()
    {
        ["diary_points_pos_small"] = ["book_5"], ["diary_points_pos_big"] = ["book_5", "book_50"],
        ["diary_premium"] = ["book_50", "hat_02_crown"],
        ["chachings_subscription_7days"] = ["chachings", "stun_grenade"],
        ["chachings_subscription_30days"] = ["bag_3_vault", "stun_grenade"],
    };

    /// <summary>
    /// SpriteBook checks a name against these keys before it calls Perk.
    /// </summary>
    public static IEnumerable<string> PerkNames => Perks.Keys;

    /// <summary>
    /// Throws KeyNotFoundException for a name that is not in Perks, so check PerkNames first.
    /// </summary>
    public static MeshData Perk(string name) => Together(Perks[name]);

    /// <summary>Null if the bank sells nothing of that name.</summary>
    public static Func<MeshData>? Find(string name)
    {
        // Gives the length of the suffix to cut and the number of copies to pile: "gacha_ammo_x10"
        // yields (4, 6), a name without suffix (0, 1). Six copies stand for ten, three for five.
        var (size, count) = name.EndsWith("_x5") ? (3, 3) : name.EndsWith("_x10") ? (4, 6) : (0, 1);
        // Contents comes first because its keys may also fit the digit pattern below: "daily_2"
        // shows a bag and not a parcel of step 2. The test for "gacha_" uses Contains so that
        // "daily_gacha_weapons_3" gets a box too. A chest takes its step from the last digit of
        // the name and ignores count.
        var single = size == 0 ? name : name[..^size];
        if (Contents.TryGetValue(single, out var inside))
            return single.Contains("gacha_") ? () => Pile(SurpriseBox(inside), count)
                : single.StartsWith("special_") ? () => Treasure(inside, single[^1] - '0')
                : () => Pile(Together(inside), count);
        // Must precede the digit pattern: "chachings_subscription_7days" would be read there as
        // step 7 of the family "chachings_subscription", which gives null.
        if (Emblems.TryGetValue(single, out var things))
            return () => Together(things);
        // Has no step digit and no entry in the tables, so its three potions are spelled out here.
        if (single == "daily_resurrection_potion_pack")
            return () => Pile(Together(["potion_resurrection"]), 3);

        // Packs that grow: the first digit says how far; a second one marks an offer on sale.
        var cut = single.LastIndexOf('_');
        // Only the first character after the last underscore is tested, so an empty ending or a
        // leading 0 lands here along with plain words. "bank_account_bollars" gets step 7, which
        // gives the fullest pile of notes.
        if (cut < 0 || single[(cut + 1)..] is not [>= '1' and <= '9', ..] digits)
            return single switch { "vault" => () => PropModels.Get("Building_home_vault_1").Assemble(),
                "bank_account_bollars" => () => Bollars(7), _ => null };

        // From 1 to 9, as the pattern above guarantees; "pocket_12" gives 1.
        var step = digits[0] - '0';
        // The vault on offer is the one after the step, held at 4: step 1 shows vault 2, steps 3
        // and up show vault 4.
        return single[..cut] switch
        {
            "chachings" => () => Chachings(step), "bollars" => () => Bollars(step), "pocket" => () => Pocket(step),
            "daily" => () => Parcel(step),
            "upgrade_home_vault" => () => PropModels.Get($"Building_home_vault_{Math.Min(step + 1, 4)}").Assemble(),
            _ => null,
        };
    }

    // The second thing stands small in front of the first.
    private static MeshData Together(ReadOnlySpan<string> items)
    {
        // Needs at least one item, as items[0] is read unchecked.
        var all = new MeshAssembly();
        Add(items[0], default, 1);
        if (items.Length > 1)
            Add(items[1], new Vector3(0.3f, -0.24f, -0.34f), 0.62f);
        return all.Build();

        void Add(string item, Vector3 place, float size)
        {
            // The matrices apply from left to right: the middle of the bounds goes to the origin,
            // then the larger of width and height becomes size, then the model moves to its place.
            // Scaling before centring would leave the model off its place. Depth does not count
            // towards the scale.
            var model = ItemModels.BuildForIcon(item);
            var (middle, extent) = ((model.bounds.min + model.bounds.max) / 2, model.bounds.max - model.bounds.min);
            all.Add(model, Matrix4x4.CreateTranslation(-middle) * Matrix4x4.CreateScale(size / MathF.Max(extent.X, extent.Y))
                * Matrix4x4.CreateTranslation(place));
        }
    }

    /// <summary>
    /// An open box with ribbon and flaps, and the things sticking out of it. Its base lies at
    /// height 0 and its rim at 0.6.
    /// </summary>
    private static MeshData SurpriseBox(string[] inside)
    {
        var mesh = new MeshBuilder();
        // The dark plate at the rim passes for the opening. The ribbon is 0.01 higher and deeper
        // than the box, so that its faces lie outside the box's and don't flicker against them.
        mesh.Part(new Vector3(0, 0.3f, 0)).Paint(0x7F6BB0).Box(default, new Vector3(0.9f, 0.6f, 0.7f)).Paint(Palette.Ink, 1.4f)
            .Box(new Vector3(0, 0.3f, 0), new Vector3(0.8f, 0.02f, 0.6f))
            .Paint(0xF2D34A).Box(default, new Vector3(0.17f, 0.61f, 0.71f));
        // The side's sign mirrors both the place and the tilt of the flap.
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(side * 0.56f, 0.62f, 0), 0, 0, side * -28).Paint(0x9C88CC).Box(default, new Vector3(0.34f, 0.03f, 0.7f));
        // Middles sit at 0.72 and 0.75, just above the rim, so the lower part of a tall thing
        // sinks into the box. The second stands to the right of the first and a little nearer.
        foreach (var (i, item) in inside.Index())
        {
            var model = ItemModels.Build(item);
            var extent = model.bounds.max - model.bounds.min;
            // Wide things such as long guns are set steeply, at 60 and 40, to fit the opening;
            // others lean only by 10 and -14.
            var isLong = extent.X > extent.Y * 1.5f;
            var place = Matrix4x4.CreateTranslation(-(model.bounds.min + model.bounds.max) / 2)
                * Matrix4x4.CreateScale(0.62f / MathF.Max(extent.X, extent.Y))
                * Matrix4x4.CreateFromQuaternion(Projection.Euler(0, 0, isLong ? 60 - i * 20 : 10 - i * 24))
                    * Matrix4x4.CreateTranslation(i * 0.42f - 0.2f, 0.72f + i * 0.03f, 0.08f - i * 0.1f);
            mesh.Add(model, place);
        }

        return mesh.Build();
    }

    // Rows that lose one with each storey.
    private static MeshData Pile(MeshData single, int count)
    {
        // A single copy is returned as it is, without another assembly.
        if (count == 1)
            return single;

        var all = new MeshAssembly();
        var size = single.bounds.max - single.bounds.min;
        // Callers pass 1, 3 or 6. Three lie as 2 + 1 and six as 3 + 2 + 1, so the rows come out
        // full; another count has to fit into these rows.
        var bottom = count == 3 ? 2 : 3;
        // Subtracting (bottom - 1) / 2 centres a row: three copies stand at -0.92, 0 and 0.92
        // widths, two at -0.46 and 0.46. The factors below 1 make neighbours and storeys overlap,
        // and the small shifts in depth keep overlapping faces apart.
        for (int row = 0, left = count; left > 0; row++, bottom--)
            for (var i = 0; i < bottom && left > 0; i++, left--)
                all.Add(single, Matrix4x4.CreateTranslation((i - (bottom - 1) / 2f) * size.X * 0.92f, row * size.Y * 0.72f,
                    row * 0.12f - i * 0.05f));
        return all.Build();
    }

    /// <summary>
    /// Stacks of coins that grow in number and height with the step; from step 5 a chest or vault
    /// stands behind them.
    /// </summary>
    private static MeshData Chachings(int step)
    {
        var mesh = new MeshBuilder();
        // Step 5 shows chest 2, step 6 chest 3 and higher steps the vault, at half size and moved
        // back. The coins below move forward by 0.32 to make room.
        if (step > 4)
            mesh.Add(PropModels.Get(step > 6 ? "Building_home_vault_4" : step > 5 ? "Building_home_chest_3" : "Building_home_chest_2")
                .Assemble(),
                Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0, -0.2f, 0.3f));
        for (var i = 0; i < 1 + step * 2; i++)
        {
            // Turning by 2.4 radians, close to the golden angle, while the distance grows with the
            // root of i spreads the stacks evenly without visible rows.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var reach = 0.15f * MathF.Sqrt(i);
            // The last argument shrinks outwards with some unevenness. For step 1 it is 3, 3, 4;
            // for the outermost stack the loss equals step, so it doesn't fall below 2.
            Keepsakes.Pile(mesh, new Vector3(sin * reach * 1.3f, -0.14f, cos * reach - (step > 4 ? 0.32f : 0)),
                2 + step + i * 5 % 4 - (i + 1) / 2);
        }

        return mesh.Build();
    }

    /// <summary>
    /// Both the bundle and the pile grow: step 1 is one bundle of 3, step 3 is three of 5, step 5
    /// and up six of 6.
    /// </summary>
    private static MeshData Bollars(int step)
    {
        var notes = new MeshBuilder();
        Keepsakes.Notes(notes, Math.Min(2 + step, 6));
        var bundle = notes.Build();
        return Pile(bundle, step switch { < 3 => 1, < 5 => 3, _ => 6 });
    }

    private static MeshData Pocket(int step)
    {
        var mesh = new MeshBuilder();
        // The remainder keeps any step within the dyes.
        var color = Palette.Dyes[step % Palette.Dyes.Length];
        mesh.Part(default).Paint(color).Extrude(0.12f, 0.03f, (-0.2f, -0.16f), (-0.2f, 0.2f), (0.2f, 0.2f), (0.2f, -0.16f), (0, -0.27f));
        // The flap is thicker than the body, 0.16 against 0.12, so that it stands out from it; the
        // button below lies further forward still.
        mesh.Paint(color, 0.78f).Extrude(0.16f, 0.03f, (-0.22f, 0.1f), (-0.22f, 0.23f), (0.22f, 0.23f), (0.22f, 0.1f), (0, 0.01f));
        for (var i = 0; i < 5; i++)
            foreach (var side in Sides.Both)
                mesh.Paint(Palette.Linen).Box(new Vector3(side * 0.17f, i * 0.055f - 0.16f, -0.064f), new Vector3(0.012f, 0.035f, 0.01f));
        mesh.Part(new Vector3(0, 0.08f, -0.085f), -90).Paint(0xFFC53A).Lathe(9, (0.055f, 0), (0.05f, 0.03f), (0, 0.02f));
        return mesh.Build();
    }

    /// <summary>
    /// Gift boxes stacked by step, each smaller and turned 22 further than the one beneath, with a
    /// bow on top.
    /// </summary>
    private static MeshData Parcel(int step)
    {
        var mesh = new MeshBuilder();
        for (var i = 0; i < step; i++)
        {
            // Three boxes measure 0.6, 0.46 and 0.32. The ribbons exceed their box slightly in
            // height and length, so they show on its faces.
            var size = 0.6f - i * 0.14f;
            mesh.Part(new Vector3(i * 0.04f, i * 0.36f, i * 0.03f), 0, i * 22).Paint(Palette.Dyes[i + 1])
                .Box(default, new Vector3(size, 0.36f, size)).Paint(0xFBF2DC)
                .Box(default, new Vector3(size * 0.2f, 0.37f, size * 1.01f)).Box(default, new Vector3(size * 1.01f, 0.37f, size * 0.2f));
        }

        // Follows the top box: for step 3 its top is at 0.9 and the bow starts at 0.96.
        foreach (var side in Sides.Both)
            mesh.Part(new Vector3(step * 0.04f - 0.04f, step * 0.36f - 0.12f, 0), 0, 30, side * -52).Stretch(1, 1, 0.5f).Paint(0xFBF2DC)
                .Lathe(5, (0.02f, 0), (0.08f, 0.13f), (0, 0.22f));
        return mesh.Build();
    }

    /// <summary>
    /// An open chest with two things above it; inside must hold two names. The step picks one of
    /// three chests in turn: 1 gives D2, 2 gives D3, 3 gives D1.
    /// </summary>
    private static MeshData Treasure(string[] inside, int step)
    {
        var mesh = new MeshBuilder();
        mesh.Add(PropModels.Get($"Chest_D{step % 3 + 1}").Assemble(openness: 0.8f), Matrix4x4.Identity);
        // The place also tells the two apart: the one at positive x is scaled to 0.45 instead of
        // 0.75. Only a wide first thing is rolled by 40 degrees.
        foreach (var (item, x, roll) in (ReadOnlySpan<(string, float, float)>)[(inside[0], -0.15f, 40), (inside[1], 0.25f, 0)])
        {
            var model = ItemModels.Build(item);
            var extent = model.bounds.max - model.bounds.min;
            mesh.Add(model, Matrix4x4.CreateTranslation(-(model.bounds.min + model.bounds.max) / 2)
                * Matrix4x4.CreateScale(0.75f / MathF.Max(extent.X, extent.Y) * (x > 0 ? 0.6f : 1))
                * Matrix4x4.CreateRotationZ(float.DegreesToRadians(extent.X > extent.Y * 1.5f ? roll : 0))
                    * Matrix4x4.CreateTranslation(x, 0.78f, 0));
        }

        return mesh.Build();
    }
}
