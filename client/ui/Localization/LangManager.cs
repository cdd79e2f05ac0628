/*
 * Fetches the texts of one language at a time and looks terms up in them. Load picks a code from
 * the stored number or the device's language and hands it to SwitchLang, which downloads the
 * texts, swaps them in, stores the choice and signals the change. Until a first switch succeeds
 * the dictionary is empty, and Tr gives back the terms themselves.
 */
using Ostrel;
using Vessel.Storage;

namespace TarvexLib;

/// <inheritdoc cref="ILangManager"/>
/// <param name="langInfos">The first one is the default.</param>
/// <param name="deviceLang">The code of the device's language, whether we have it or not.</param>
public sealed class LangManager(ITarvexNetwork net, IReadOnlyList<LangInfo> langInfos, string deviceLang) : ILangManager
{
    private readonly QzSignalEmitter _langChangedSignal = new(emitOnBind: true);
    private readonly List<string> _langCodes = [.. langInfos.Select(info => info.langCode)];
    private readonly List<string> _localizedNames = [.. langInfos.Select(info => info.langNameLocalized)];
    private Dictionary<string, object?> _currentLangTranslations = [];
    /// <summary>
    /// The number of the newest request; a download that comes back under an older number is
    /// dropped.
    /// </summary>
    private int _lastSwitch;

    public string currentLangKey { get; private set; } = "";
    public bool isLoaded { get; private set; }
    public IQzSignal langChangedSignal => _langChangedSignal;

    private LangInfo defaultLang => langInfos[0];

    public Task Load()
    {
        // A stored number that belongs to no language yields an empty code, and then the device's
        // language decides. Find turns an unknown device code into the first entry.
        var stored = GetLangCodeBySystem(Preferences.GetInt(PreferenceKey.CurrLang));
        return SwitchLang(stored.Length > 0 ? stored : Find(deviceLang).langCode);
    }

    public async Task SwitchLang(string langCode)
    {
        var number = ++_lastSwitch;
        // If this throws, nothing below runs and the old texts, key and preference stay. A null
        // result counts as an empty dictionary.
        var texts = await net.GetJson($"langs/Lang{langCode.ToCapital()}.json") ?? [];
        // Another switch may have begun during the download. With A as 1 and B as 2, A finds 2
        // here and leaves, whichever arrives first.
        if (number != _lastSwitch)
            return;

        // Texts and key change before the signal, because listeners translate again as soon as it
        // is emitted.
        _currentLangTranslations = texts;
        currentLangKey = langCode;
        Preferences.Set(PreferenceKey.CurrLang, GetSystemLangByLangCode(langCode));
        _langChangedSignal.Emit();
        // Set after the signal, so listeners called by the first switch still read false.
        isLoaded = true;
    }

    public string Tr(string term)
    {
        TryTr(term, out var text);
        return text;
    }

    /// <summary>
    /// Returns whether the key exists. A key whose value is not a string gives true, with the term
    /// itself as text.
    /// </summary>
    public bool TryTr(string term, out string text)
    {
        var isKnown = _currentLangTranslations.TryGetValue(term, out var found);
        text = found as string ?? term;
        return isKnown;
    }

    public IReadOnlyList<string> GetLangCodes() => _langCodes;
    public IReadOnlyList<string> GetLocalizedLangNames() => _localizedNames;

    public string GetLangCodeByLangName(string localizedName) =>
        (langInfos.FirstOrDefault(info => info.langNameLocalized == localizedName) ?? defaultLang).langCode;

    public string GetLangNameByLangCode(string langCode) => Find(langCode).langNameLocalized;

    public int GetSystemLangByLangCode(string langCode) => Find(langCode).systemLang;

    /// <summary>Empty for a language that we don't have.</summary>
    public string GetLangCodeBySystem(int number) => langInfos.FirstOrDefault(info => info.systemLang == number)?.langCode ?? "";

    public bool IsLangExistByCode(string langCode) => _langCodes.Contains(langCode);

    private LangInfo Find(string langCode) => langInfos.FirstOrDefault(info => info.langCode == langCode) ?? defaultLang;
}
