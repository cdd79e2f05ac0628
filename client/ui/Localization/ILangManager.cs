using Ostrel;

namespace TarvexLib;

/// <summary>Knows the texts of the current language by their terms.</summary>
public interface ILangManager
{
    /// <summary>The last of several requests wins. When it fails, the old language stays.</summary>
    Task SwitchLang(string langCode);

    /// <summary>Starts with the language that the player chose, or else with the device's.</summary>
    Task Load();

    /// <summary>A missing term stands for itself.</summary>
    string Tr(string term);

    bool TryTr(string term, out string text);

    IReadOnlyList<string> GetLangCodes();
    IReadOnlyList<string> GetLocalizedLangNames();
    string GetLangNameByLangCode(string langCode);
    string GetLangCodeByLangName(string localizedName);
    int GetSystemLangByLangCode(string langCode);

    string currentLangKey { get; }

    /// <summary>Also calls back when bound.</summary>
    IQzSignal langChangedSignal { get; }

    bool isLoaded { get; }
}
