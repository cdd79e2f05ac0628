/*
 * Lists the pictures and colours that a player can choose from, by type of choice. For each type
 * of the enum exactly one of GetSprites and GetColors gives a list: pictures for sex, face and
 * perk, colours for skin, wool and hair. GetPresentersCount gives the length of that list without
 * needing a gender or the refs.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>What a player chooses about a character. The first two decide which faces there are.</summary>
public enum AppearanceSelectorType
{
    /// <summary>
    /// Counting starts at 1, so a default value of 0 is no type: it has a count of 0 and neither
    /// pictures nor colours.
    /// </summary>
    Sex = 1,
    Face = 2,
    Skin = 3,
    Wool = 4,
    /// <summary>
    /// EditControlsPresenter has no selector for this one. Its choices come from
    /// PerkExtensions.StartingPerks, not from a list in here.
    /// </summary>
    Perk = 5,
    Hair = 6,
}

/// <summary>The choices that there are. Their numbers go to the server.</summary>
public static class EditExtensions
{
    private static readonly string[] SexSprites = [Const.Sprites.UiMale, Const.Sprites.UiFemale];
    /// <summary>
    /// Must be as long as the list for women, because GetPresentersCount counts only this one for
    /// both.
    /// </summary>
    private static readonly string[] MaleFacesSprites = ["male_face_01", "male_face_02", "male_face_03"];
    private static readonly string[] FemaleFacesSprites = ["female_face_01", "female_face_02", "female_face_03"];

    private static readonly string[] SkinColorsIndices =
        [Colors.Player.Body2_0, Colors.Player.Body2_1, Colors.Player.Body2_2, Colors.Player.Body2_3, Colors.Player.Body2_4];

    private static readonly string[] WoolColorsIndices =
        [Colors.Player.Body1_0, Colors.Player.Body1_1, Colors.Player.Body1_2, Colors.Player.Body1_3, Colors.Player.Body1_4];

    /// <summary>
    /// Four colours, where skin and wool have five.
    /// </summary>
    private static readonly string[] HairColorsIndices =
        [Colors.Player.Hair_0, Colors.Player.Hair_1, Colors.Player.Hair_2, Colors.Player.Hair_3];

    public static int GetPresentersCount(this AppearanceSelectorType type) => type switch
    {
        AppearanceSelectorType.Sex => SexSprites.Length,
        AppearanceSelectorType.Face => MaleFacesSprites.Length,
        AppearanceSelectorType.Perk => PerkExtensions.StartingPerks.Length,
        _ => type.GetColors()?.Length ?? 0,
    };

    /// <summary>None where the player chooses among colours.</summary>
    public static string[]? GetSprites(this AppearanceSelectorType type, Gender gender, ITarvexRefsWorld refs) => type switch
    {
        AppearanceSelectorType.Sex => SexSprites,
        AppearanceSelectorType.Face => gender == Gender.Male ? MaleFacesSprites : FemaleFacesSprites,
        AppearanceSelectorType.Perk => [.. PerkExtensions.StartingPerks.Select(id => refs.perkInfo[id]?.icon?.name ?? "")],
        _ => null,
    };

    /// <summary>None where the player chooses among pictures.</summary>
    public static string[]? GetColors(this AppearanceSelectorType type) => type switch
    {
        AppearanceSelectorType.Skin => SkinColorsIndices,
        AppearanceSelectorType.Wool => WoolColorsIndices,
        AppearanceSelectorType.Hair => HairColorsIndices,
        _ => null,
    };
}
