/*
 * Finds the recipe for a sprite by its name. Fixed names live in one dictionary, which
 * CollectOthers fills once from the tables of signs, from Views and from a few loops; other names
 * are split at the first underscore into a family and the name of a model. Recipes are made on
 * request and do their drawing later, when SpriteRecipe.AddTo runs them. The lower half of the
 * class sets up the small scenes for the styles of play, with fixed seeds, poses and moments.
 */
using System.Numerics;
using Game.Art.Items;
using Game.Art.Motion;
using Game.Art.Places;
using Game.Art.Props;
using Game.Art.Vavs;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Animation;
using Vessel.Models;
using Vessel.Render;

namespace Game.Art.Sprites;

/// <summary>Every sprite by name. Names with a pattern (item_, building_, perk_, bank_) show the model of that name.</summary>
public static class SpriteBook
{
    /// <summary>
    /// Width and height of the signs that go through Paint; marks for the minimap and tiers take 64
    /// instead.
    /// </summary>
    private const int SignSize = 96;

    /// <summary>
    /// Drawn in white by Emblems.Draw. A key must not occur in another table as well, because
    /// CollectOthers adds them all to one dictionary.
    /// </summary>
    private static readonly Dictionary<string, Sign> Signs = new()
    {
        ["ui_tasks"] = Sign.Tasks, ["equip_weapon"] = Sign.Weapon, ["equip_body"] = Sign.Shirt, ["equip_slot"] = Sign.Heart,
        ["equip_grenade"] = Sign.Grenade,
        ["equip_legs"] = Sign.Trousers, ["equip_boots"] = Sign.Boot, ["equip_head"] = Sign.Hat, ["equip_backpack"] = Sign.Bag,
        ["equip_charm"] = Sign.Bolt,
        ["ui_bank_resources"] = Sign.Log, ["ui_bank_perks"] = Sign.Book, ["ui_perk_options"] = Sign.Cross, ["ui_food"] = Sign.Food,
        ["ui_craft"] = Sign.Hammer,
        ["ui_machine_upgrade"] = Sign.Upgrade, ["ui_bank"] = Sign.Cart, ["ui_perks"] = Sign.Star, ["ui_traid_point"] = Sign.Scales,
        ["ui_loot_chest"] = Sign.Chest,
        ["ui_bank_bollars"] = Sign.Note, ["ui_bank_best"] = Sign.Star, ["ui_bank_chachings"] = Sign.Coins,
        ["ui_bank_complects"] = Sign.Shirt, ["ui_bank_equipment"] = Sign.Gift,
        ["map_home"] = Sign.Home, ["map_city"] = Sign.People, ["map_farm_1"] = Sign.Shirt, ["map_farm_2"] = Sign.Cart, ["map_task"] = Sign.Tasks,
        ["map_farm_2_pvp"] = Sign.Target, ["map_farm_3"] = Sign.Drop, ["map_farm_4"] = Sign.Gear, ["map_farm_8"] = Sign.Swirl,
        ["map_event"] = Sign.Star, ["map_arena"] = Sign.Trophy, ["map_clan"] = Sign.Shield,
        ["icon_decor"] = Sign.Sofa, ["icon_machine"] = Sign.Bench, ["ui_male"] = Sign.Male, ["ui_female"] = Sign.Female,
        ["ui_confirm"] = Sign.Check, ["ui_cancel"] = Sign.Close,
        ["ui_global"] = Sign.Globe, ["ui_clans"] = Sign.People, ["ui_platform_login"] = Sign.Person, ["icon_vav_push"] = Sign.Bell,
    };

    /// <summary>
    /// Like Signs, but with a colour by name, which ColorProvider resolves only when the sprite is
    /// painted.
    /// </summary>
    private static readonly Dictionary<string, (Sign sign, string color)> Tinted = new()
    {
        ["buff_boot"] = (Sign.Boot, Colors.Default.GreenLight), ["buff_grenade"] = (Sign.Grenade, Colors.Default.Orange),
        ["buff_bollar"] = (Sign.Note, Colors.Default.Yellow),
        ["buff_heal"] = (Sign.Cross, Colors.Rare.Second), ["buff_shield"] = (Sign.Shield, Colors.Rare.Third),
        ["buff_target"] = (Sign.Target, Colors.Default.Red),
        ["buff_thorns"] = (Sign.Thorns, Colors.Rare.Second), ["buff_snail"] = (Sign.Snail, Colors.Rare.Fourth),
        ["buff_hammer"] = (Sign.Hammer, Colors.Default.Orange),
        ["buff_eye"] = (Sign.Eye, Colors.Rare.Third), ["buff_food"] = (Sign.Food, Colors.Default.Orange),
        ["buff_res"] = (Sign.Drop, Colors.Default.Pink),
        ["buff_exp"] = (Sign.Upgrade, Colors.Default.Orange),
        ["ui_modifier_damage"] = (Sign.Fist, Colors.Default.Red), ["ui_modifier_bullets"] = (Sign.Coins, Colors.Rare.Third),
        ["ui_modifier_protection"] = (Sign.Shield, Colors.Rare.Second),
        ["ui_arena1"] = (Sign.Trophy, Colors.Rare.Second), ["ui_arena2"] = (Sign.Trophy, Colors.Rare.Third),
        ["ui_arena3"] = (Sign.Trophy, Colors.Rare.Fourth),
    };

    /// <summary>
    /// Only the sign's shape is used here: Emblems.Mark draws it, without a colour from this table.
    /// </summary>
    private static readonly Dictionary<string, Sign> Marks = new()
    {
        ["minimap_dead"] = Sign.Flat, ["minimap_dead_enemy"] = Sign.Flat, ["minimap_trash"] = Sign.Bin, ["minimap_chest"] = Sign.Chest,
        ["minimap_graffity"] = Sign.Spray,
        ["minimap_teleport"] = Sign.Swirl, ["minimap_quest"] = Sign.Star,
        ["minimap_boss"] = Sign.Crown,
    };

    /// <summary>
    /// Must stay below Signs, Tinted and Marks: static fields are initialised in the order of the
    /// text, and CollectOthers would otherwise meet tables that are still null.
    /// </summary>
    private static readonly Dictionary<string, Func<SpriteRecipe>> Others = CollectOthers();

    /// <summary>All names that need no pattern.</summary>
    public static IEnumerable<string> Names => Others.Keys;

    /// <summary>Null if there is no such sprite.</summary>
    public static SpriteRecipe? Find(string name)
    {
        // Exact names win over families, so "bank_label_sale" and "bank_safe_pocket" never reach
        // the bank's offers.
        if (Others.TryGetValue(name, out var recipe))
            return recipe();

        // The first underscore parts family and name, as the names have underscores of their own:
        // "item_pistol_1" becomes "item" and "pistol_1".
        var cut = name.IndexOf('_');
        return cut < 0 ? null : Find(name[..cut], name[(cut + 1)..]);
    }

    /// <summary>
    /// The guards keep unknown names away from the builders and let them end in null; Offers.Perk,
    /// for one, throws on a missing key. The arm for items with a model stands before the one for
    /// books, so a book with its own model keeps it. Of the others, "book_xp_50" shows "book_50",
    /// and one without that ending "book_5".
    /// </summary>
    private static SpriteRecipe? Find(string family, string name) => family switch
    {
        "item" when ItemModels.Has(name) => SpriteRecipe.Model(() => ItemModels.BuildForIcon(name)),
        // All books of one thickness look alike.
        "item" when name.StartsWith("book_") => SpriteRecipe.Model(() => ItemModels.Build(name.EndsWith("_50") ? "book_50" : "book_5")),
        "building" when PropModels.Names.Contains($"Building_{name}") => SpriteRecipe.Model(() => PropModels.Get($"Building_{name}")
            .Assemble()),
        "perk" when Offers.PerkNames.Contains(name) => SpriteRecipe.Model(() => Offers.Perk(name)),
        "bank" when Offers.Find(name) is { } build => SpriteRecipe.Model(build),
        _ => null,
    };

    /// <summary>
    /// Puts together the fixed names. Add throws on a name that is already there, so a duplicate
    /// between tables, loops or Views makes the class fail on first use. The values are functions,
    /// and nothing is painted or modelled here.
    /// </summary>
    private static Dictionary<string, Func<SpriteRecipe>> CollectOthers()
    {
        // "pocket_1" fits the pattern for packs in Offers.Find, hence the promise that the result
        // is not null; renaming that family there would break it.
        Dictionary<string, Func<SpriteRecipe>> all = new()
        {
            ["ui_bollars"] = () => Paint(image => SignShapes.Paint(image, Sign.Bollar)),
            ["ui_coin"] = () => Paint(image => SignShapes.Paint(image, Sign.Chaching)),
            ["bank_label_sale"] = () => Label(Colors.Bank.Sale), ["bank_label_new"] = () => Label(Colors.Bank.New),
            ["bank_label_limited"] = () => Label(Colors.Bank.Limited),
            ["bank_safe_pocket"] = () => SpriteRecipe.Model(Offers.Find("pocket_1")!),
            ["minimap_player"] = () => Mark(Strokes.Area(24, 6, 39, 40, 24, 32, 9, 40)),
            ["minimap_neutral"] = () => Mark(Strokes.Disc(24, 24, 14)),
            ["button_main_small"] = () => SpriteRecipe.Paint(128, image => Emblems.RoundButton(image, 0.35f)),
            ["button_main_small_cooldown"] = () => SpriteRecipe.Paint(128, image => Emblems.RoundButton(image, 0.1f)),
            ["icon_fists"] = () => Paint(image => Emblems.Draw(image, Sign.Fist, KitColors.White)),
            ["qvr_coop_r"] = () => PlayStyle(Together), ["qvr_pvp_r"] = () => PlayStyle(Duel),
            ["qvr_survival_r"] = () => PlayStyle(Gathering), ["qvr_action_r"] = () => PlayStyle(Brawl),
        };

        // A foreach variable is new in each round, so these functions may capture it directly.
        foreach (var (name, sign) in Signs)
            all.Add(name, () => Paint(image => Emblems.Draw(image, sign, KitColors.White)));
        foreach (var (name, (sign, color)) in Tinted)
            all.Add(name, () => Paint(image => Emblems.Draw(image, sign, ColorProvider.Get(color))));
        foreach (var (name, sign) in Marks)
            all.Add(name, () => Mark(SignShapes.Of(sign)));
        // Same signs as the full bin and chest in Marks, but in grey and through Emblems.Draw.
        foreach (var (name, sign) in (ReadOnlySpan<(string, Sign)>)[("minimap_trash_empty", Sign.Bin), ("minimap_chest_empty", Sign.Chest)])
            all.Add(name, () => SpriteRecipe.Paint(64, image => Emblems.Draw(image, sign, ColorProvider.Get(Colors.Default.Grey))));
        for (var i = 0; i < Emblems.ClanCount; i++)
        {
            // A for loop has one variable for all rounds. Without this copy every function would
            // see its final value, ClanCount, and ask for a clan that the loop never reached.
            var number = i;
            all.Add($"image_clan_0{i + 1}", () => SpriteRecipe.Paint(128, image => Emblems.Clan(image, number)));
        }

        // Names of places and rooms share this dictionary, so they must differ from all names
        // above.
        foreach (var (name, recipe) in Views.All)
            all.Add(name, recipe);
        for (var tier = 1; tier <= 4; tier++)
        {
            // Copied for the same reason as number: a captured tier would be 5 by the time the
            // recipe runs.
            var own = tier;
            all.Add($"ui_icon_tier{tier}", () => SpriteRecipe.Paint(64, image => Emblems.Tier(image, own)));
        }

        // The name joins the enum's own name in small letters with a number from 1, so renaming a
        // value of Sex renames its sprites. Everything but sex and face is held constant, and only
        // the surface of the body model goes into the picture.
        foreach (var sex in Enum.GetValues<Sex>())
        {
            for (var i = 0; i < VavHead.FaceCount; i++)
            {
                var face = i;
                all.Add($"{sex.ToString().ToLowerInvariant()}_face_0{i + 1}",
                    () => SpriteRecipe.Head(() => VavModel.Build(VavLook.Of(sex, face, 3, 0, 3), default).surface));
            }
        }

        return all;
    }

    private static SpriteRecipe Paint(Func<Vessel.Ui.ShapePainter, Vessel.Ui.ShapePainter> paint) => SpriteRecipe.Paint(SignSize, paint);

    private static SpriteRecipe Mark(Vessel.Ui.Shape shape) => SpriteRecipe.Paint(64, image => Emblems.Mark(image, shape));

    /// <summary>
    /// The border tells how much of the corners to keep when the label is stretched around its
    /// text; it is one more than the small rounding.
    /// </summary>
    private static SpriteRecipe Label(string color) => SpriteRecipe.Paint(24, image => Emblems.Label(image, color)) with { border =
        Round.Small + 1 };

    /// <summary>
    /// A backdrop common to the four styles, seen by the game's camera from a distance of 7; fill
    /// then adds the figures.
    /// </summary>
    private static SpriteRecipe PlayStyle(Action<List<DrawItem>> fill) => SpriteRecipe.Scene(320, 400, default, 7, picture =>
    {
        // The fixed seed gives the same picture each time. The clothes line and both bushes draw
        // from this one generator in turn, so adding or moving a call changes those after it.
        var (mesh, random) = (new MeshBuilder(), new Random(4));
        // The path lies a few thousandths above the ground, so that the two discs don't fight for
        // the same depth.
        mesh.Paint(Palette.SeenAs(Palette.D1.ground)).Lathe(20, (9, 0), (0, 0.001f)).Paint(Palette.SeenAs(Palette.D1.path))
            .Lathe(14, (1.5f, 0.004f), (0, 0.008f));
        mesh.ClothesLine(GameView.Seen(-1.9f, 2.1f), GameView.Seen(1.9f, 2.3f), random);
        mesh.Bush(GameView.Seen(-1.5f, 1.2f), 0.8f, 0x6E9440, random);
        mesh.Bush(GameView.Seen(1.4f, -1.5f), 0.7f, 0x6E9440, random);
        // The backdrop is drawn with its surface only; the props in Gathering ask for an outline.
        picture.items.Add(new DrawItem(mesh.Build(), Matrix4x4.Identity, DrawParts.Surface));
        fill(picture.items);
    });

    /// <summary>
    /// Freezes an actor at one moment of a clip. The place is given as the camera sees it, to the
    /// right and away, and turn is added to GameView.Towards. Show has to come before AddTo, which
    /// hands over the pose.
    /// </summary>
    private static void Stand(List<DrawItem> items, BodyModel model, float right, float away, float turn, Clip clip, float seconds)
    {
        var actor = new Actor(model) { place = GameView.Seen(right, away), yaw = GameView.Towards + turn };
        actor.Show(clip, seconds);
        actor.AddTo(items);
    }

    /// <summary>
    /// Derives a whole look from one number, with remainders that keep each choice in range. Kind 1
    /// gives sex 1, face 1, then 4, 2 and 0, and no hat; kind 2 gives sex 0, face 2, then 0, 4 and
    /// 1, with a hat, as even kinds do.
    /// </summary>
    private static BodyModel Vav(int kind, int tier, string? weapon, string? bag = null) =>
        VavModel.Build(VavLook.Of((Sex)(kind % 2), kind % 3, (kind + 3) % 5, kind * 2 % 5, (kind + 3) % 4),
            VavDress.Suit(tier, hasHat: kind % 2 == 0), weapon, bag);

    private static void Together(List<DrawItem> items)
    {
        Stand(items, Vav(1, 2, "rifle_2", "bag_2"), -0.55f, 0.1f, 20, Clips.Wave, 0.8f);
        Stand(items, Vav(2, 1, "bat_0"), 0.55f, -0.15f, -24, Clips.Joy, 0.25f);
    }

    /// <summary>
    /// Opposite turns of 60 set the two against each other, each caught at a chosen moment of its
    /// blow: 0.45 seconds into the sword's, 0.05 into the pistol's.
    /// </summary>
    private static void Duel(List<DrawItem> items)
    {
        Stand(items, Vav(1, 3, "sword_3"), -0.7f, 0.1f, -60, Blows.Of(WeaponStyle.Sword, 0), 0.45f);
        Stand(items, Vav(4, 2, "pistol_2"), 0.7f, -0.1f, 60, Blows.Of(WeaponStyle.Pistol, 0), 0.05f);
    }

    private static void Gathering(List<DrawItem> items)
    {
        Stand(items, Vav(1, 1, null, "bag_1"), -0.1f, 0.2f, -30, Clips.Gather, 0.8f);
        // Turned about its own origin first and then moved; the other way round the turn would
        // swing it away from its place.
        items.Add(new DrawItem(PropModels.Get("Tuft").Assemble(), Matrix4x4.CreateRotationY(0.6f)
            * Matrix4x4.CreateTranslation(GameView.Seen(0.55f, -0.45f)), DrawParts.Outline));
        items.Add(new DrawItem(PropModels.Get("Hamper").Assemble(), Matrix4x4.CreateTranslation(GameView.Seen(-0.95f, 0.5f)),
            DrawParts.Outline));
    }

    /// <summary>
    /// The only one of the four scenes with a felted opponent, which stands further away than the
    /// player's figure.
    /// </summary>
    private static void Brawl(List<DrawItem> items)
    {
        Stand(items, Vav(5, 2, "shotgun_2"), -0.6f, -0.3f, -100, Blows.Of(WeaponStyle.Shotgun, 0), 0.1f);
        Stand(items, FeltedModel.Build(FeltedKind.Middle, Palette.D1.accent, "golf_1"), 0.55f, 0.5f, 30, Blows.Of(WeaponStyle.GolfClub, 0),
            0.3f);
    }
}
