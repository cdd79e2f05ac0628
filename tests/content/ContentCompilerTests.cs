/*
 * Copies the content of the repository to a temporary folder, changes one piece of text in it and
 * runs the content compiler on the copy. A case passes when some reported mistake contains the
 * expected words and the output has no refs.txt. The cases run from broken names and syntax to
 * rules that span several files, such as items nobody can get or numbers that a translation must
 * repeat.
 */
using System.Runtime.CompilerServices;

namespace Tarvex.Content.Tests;

/// <summary>Compiles the real content with one mistake in it.</summary>
public sealed class ContentCompilerTests
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    /// <summary>
    /// Takes the edited copy and the output away after each case, so neither reaches the next one.
    /// Copy creates the directories it needs, so the folder need not exist when a case begins.
    /// </summary>
    [TearDown]
    public void RemoveFolder() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// The arguments are the file, the text to find, its replacement and a part of the expected
    /// message. Only the first match is replaced, which is why several cases name the same record,
    /// such as mob_bat.
    /// </summary>
    [TestCase("refs/mobs.json", "\"weapon\": \"@mob_d1_golf\"", "\"weapon\": \"@spoon\"", "mobs.json MobInfo mob_bat: weapon: ItemInfo has no spoon")]
    [TestCase("refs/mobs.json", "\"kind\": \"D1Small\"", "\"kind\": \"Tiny\"", "mobs.json MobInfo mob_bat: kind: MobKind has no Tiny")]
    [TestCase("refs/mobs.json", "\"rarity\": 1", "\"rarety\": 1", "MobInfo mob_bat: something of")]
    [TestCase("refs/items.json", "\"id\": 2, \"ident\": \"wood\"", "\"id\": 2, \"ident\": \"tuft\"", "items.json ItemInfo tuft: id 2 or the ident is taken")]
    [TestCase("refs/items.json", "\"bandages_clean\", ", "\"bandages_clean\", \"recyclable\": [], ", "item 351: is recycled into nothing")]
    [TestCase("refs/items.json", "\"id\": 201, ", "\"id\": 999, ", "No fists found")]
    [TestCase("refs/prefabs.json", "\"PoopMine\"", "\"PoopMines\"", "PrefabInfo has no PoopMine: what Poo leaves behind")]
    [TestCase("refs/chests.json", "\"loot\": \"loot_d1_chest\"", "\"loot\": \"crumbs\"", "there is no script crumbs")]
    [TestCase("scripts/scripts.json", "\"call\": \"things_d1\"", "\"call\": \"things\"", "there is no function things")]
    [TestCase("scripts/scripts.json", "\"arena_tier_1_dynamic_3\"", "\"nobody\"", "there is no script arena_tier_1_dynamic_3")]
    [TestCase("refs/matches.json", "\"match_2_bot\"", "\"nobody\"", "match 2: there is no script nobody")]
    [TestCase("refs/map.json", "{", "{,", "map.json")]
    [TestCase("refs/map.json", "\"@antique_stamp\"", "\"@medkit\"", "pin farm_2: promises medkit, and has none")]
    [TestCase("refs/map.json", "\"@comp_2\"", "\"@gacha_bags\"", "pin 12: offers nothing to fight with")]
    [TestCase("scripts/scripts.json", "\"@antique_globe\"", "\"@antique_iron\"", "item antique_globe: nobody can get it")]
    [TestCase("refs/home.json", "[[\"@iron_plate\", 10]", "[[\"@steel_plate\", 10]",
        "item alloy_plate: nobody can get it", Description = "a bench that needs what only it makes")]
    [TestCase("refs/map.json", "\"kind\": \"Consume\", \"parameters\": [354]",
        "\"kind\": \"Consume\", \"parameters\": [353]", "task 58: names Hot-Water Bottle and does not count each")]
    [TestCase("refs/map.json", "[207, 220, 264, 265]", "[207, 264, 265]", "task 42: names Twin Thimbles and does not count each")]
    [TestCase("refs/prefabs.json", "\"Surprise_Box\", \"thickness\": 1",
        "\"Surprise_Box\", \"thickness\": 0.5", "farm_1: surprise_1 at (72.70, 70.75) cannot be reached")]
    [TestCase("refs/locations/farm_1.json", "\"chest_4\", \"placement\": [13.26, 13.15, 0]",
        "\"chest_4\", \"placement\": [17.5, 17.1, 0]", "farm_1: chest_4 at (17.50, 17.10) stands in dumpster_big_3")]
    [TestCase("refs/locations/farm_1.json", "\"patrol_7\", \"placement\": [12.87, 14.18, 0]",
        "\"patrol_7\", \"placement\": [14, 17, 0]", "farm_1: nobody gets to patrol_7")]
    [TestCase("refs/mobs.json", "\"term\": \"mob.d1_small\"", "\"term\": \"mob.d1_tiny\"", "LangEn.json: mob.d1_tiny is missing")]
    [TestCase("langs/LangDe.json", "\"ui.bank\"", "\"ui.bonk\"", "LangDe.json: ui.bank is missing")]
    [TestCase("langs/LangDe.json", "\"ui.bank\"", "\"ui.bonk\"", "LangDe.json: ui.bonk is not in English")]
    [TestCase("langs/LangEn.json", "\"tip.desc.3\"", "\"tip.desc.12\"", "LangEn.json: tip.title.12 is missing")]
    [TestCase("langs/LangEn.json", "\"Level {0}\"", "\"Level {1}\"", "LangEn.json: ui.level.with_param asks for {1}, but the last value is {0}")]
    [TestCase("langs/LangEn.json", "\"Level {0}\"", "\"Level {0\"", "LangEn.json: ui.level.with_param has a brace too many or too few")]
    [TestCase("langs/LangEn.json", "\"More health: {0}\"", "\"More health: {2}\"", "LangEn.json: perk.max_hp.desc asks for {2}")]
    [TestCase("scripts/scripts.json", "\"bollars\": 8500", "\"bollars\": 9000", "LangEn.json: bank.oxv.bollars_2.desc does not say 9000")]
    [TestCase("langs/LangDe.json", "in 30 Sekunden", "in 20 Sekunden", "LangDe.json: perk.damage_sprint.desc does not say 5 and 30")]
    [TestCase("langs/LangEn.json", "\"ui.bank\": \"Bank\"", "\"ui.bank\": \"Bank {0}\"", "LangEn.json: ui.bank has braces")]
    [TestCase("langs/LangFr.json", "d’expérience", "d'expérience", "has straight quotes")]
    public void EveryMistakeIsNamedWithItsPlace(string file, string right, string wrong, string expected)
    {
        Copy(Root("content"), _folder);
        var path = Path.Combine(_folder, file);
        var text = File.ReadAllText(path);
        var at = text.IndexOf(right, StringComparison.Ordinal);
        // If the content no longer has the text, the case stops here with a clear message; without
        // a match there is no place to cut.
        Assert.That(at, Is.Not.Negative, $"{file} has no {right}");
        // Cuts at the first match, where Replace would change all of them and could plant several
        // mistakes.
        File.WriteAllText(path, text[..at] + wrong + text[(at + right.Length)..]);

        // One edit may cause further mistakes, so it is enough that one of them has the expected
        // words.
        Assert.That(Compile().texts, Has.Some.Contains(expected));
        Assert.That(File.Exists(Path.Combine(_folder, "out/refs.txt")), Is.False, "broken content must not look complete");
    }

    private Mistakes Compile()
    {
        var mistakes = new Mistakes();
        // The content comes from the edited copy, but the state folder is read from the repository
        // itself. The output goes inside the copy and is removed with it.
        new ContentCompiler(_folder, Root("sim/state"), Path.Combine(_folder, "out"), mistakes).Run();
        return mistakes;
    }

    /// <summary>
    /// The compiler fills in path with this source file, so the folders are found from any working
    /// directory. Callers leave it out, and the sources must still be where they were built.
    /// </summary>
    private static string Root(string folder, [CallerFilePath] string path = "") => Path.Combine(Path.GetDirectoryName(path)!, "../..", folder);

    private static void Copy(string from, string to)
    {
        foreach (var path in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            var target = Path.Combine(to, Path.GetRelativePath(from, path));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            // Copying does not overwrite, so a file left over in the target would make it throw.
            File.Copy(path, target);
        }
    }
}
