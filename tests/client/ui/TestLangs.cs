/*
 * Answers each term with one and the same text, so a test knows what a label must show. The
 * constructor binds the instance as ILangManager in the static container, so it has to run before
 * the code that looks the manager up there.
 */
using Ostrel;
using TarvexLib;

namespace Game.Tests.ui;

/// <summary>A language in which every term has the same text.</summary>
public sealed class TestLangs : ILangManager
{
    private readonly QzSignalEmitter _changed = new(emitOnBind: true);
    private string _text;

    public TestLangs(string text)
    {
        _text = text;
        QzInject.StaticContainer.Bind<ILangManager>(this);
    }

    public string currentLangKey => "en";
    public IQzSignal langChangedSignal => _changed;
    public bool isLoaded => true;

    public void Switch(string text)
    {
        // The text is replaced before the signal goes out, because listeners that call Tr from
        // their handler must get the new one.
        _text = text;
        _changed.Emit();
    }

    public string Tr(string term) => _text;

    public bool TryTr(string term, out string text)
    {
        text = _text;
        return true;
    }

    /// <summary>
    /// Completes at once and changes neither text nor signal; a test changes the language through
    /// Switch.
    /// </summary>
    public Task SwitchLang(string langCode) => Task.CompletedTask;
    public Task Load() => Task.CompletedTask;
    public IReadOnlyList<string> GetLangCodes() => ["en"];
    public IReadOnlyList<string> GetLocalizedLangNames() => ["English"];
    public string GetLangNameByLangCode(string langCode) => "English";
    public string GetLangCodeByLangName(string localizedName) => "en";
    public int GetSystemLangByLangCode(string langCode) => 10;
}
