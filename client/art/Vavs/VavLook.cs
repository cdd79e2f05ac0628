namespace Game.Art.Vavs;

public enum Sex { Male, Female }

/// <summary>What a player chooses when the vav is made.</summary>
/// <param name="face">0 to 2; it also decides the hair.</param>
public sealed record VavLook(Sex sex, int face, uint wool, uint skin, uint hair)
{
    public static readonly uint[] WoolColors = [0x9A5A29, 0x66402C, 0x9252E7, 0xFFFFFF, 0xFF005B];
    public static readonly uint[] SkinColors = [0xF1B46A, 0x363941, 0x9CC1BC, 0xE7847C, 0x57B716];
    public static readonly uint[] HairColors = [0x593724, 0xE3A33F, 0x6BCB1E, 0xFD6E1E];

    public static VavLook Of(Sex sex, int face, int wool, int skin, int hair) =>
        new(sex, face, WoolColors[wool], SkinColors[skin], HairColors[hair]);
}

/// <summary>The index of each garment's part: 0 is what a vav wears below, 1 to 3 are the tiers. Without a hat one sees the hair.</summary>
public readonly record struct VavDress(int jacket, int pants, int boots, int hat)
{
    public static VavDress Suit(int tier, bool hasHat = true) => new(tier, tier, tier, hasHat ? tier : 0);
}
