namespace TarvexLib;

/// <param name="langNameLocalized">What the language calls itself.</param>
/// <param name="systemLang">The number that devices remember it by.</param>
public sealed record LangInfo(string langCode, string langName, string langNameLocalized, int systemLang);
