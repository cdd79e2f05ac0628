namespace Tarvex.Core;

/// <summary>How many faces and colours there are to choose among.</summary>
public static class PlayerLooks
{
    public const int Faces = 3;
    public const int SkinColors = 5;
    public const int WoolColors = 5;
    public const int HairColors = 4;

    public static bool Exists(Gender gender, byte face, byte skinColor, byte woolColor, byte hairColor) =>
        Enum.IsDefined(gender) && face < Faces && skinColor < SkinColors && woolColor < WoolColors && hairColor < HairColors;
}
