/*
 * Holds the shared, read-only list of languages, each with its code, its English name, its own
 * name and a number.
 */
using TarvexLib;

namespace Game;

public static partial class LangExtensions
{
    public static readonly IReadOnlyList<LangInfo> langInfos =
    [
        new("en", "English", "English", 10),
        new("ru", "Russian", "Русский", 30),
        new("de", "German", "Deutsch", 15),
        new("es", "Spanish", "Español", 34),
        new("pt", "Portuguese", "Português", 28),
        new("it", "Italian", "Italiano", 21),
        new("fr", "French", "Français", 14),
    ];
}
