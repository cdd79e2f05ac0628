/*
 * Checks how the language is chosen, loaded, switched and remembered, and how texts are looked up
 * and typed text is cleaned. Start builds a LangManager over fake files and binds it in the static
 * container, where the static Lang calls find it. Each fake file carries its own name as a text,
 * so a lookup reveals which file was loaded. Preferences are reopened before each test, and a test
 * that wants another device language calls Start again before Load.
 */
using System.Text;
using Ostrel;
using TarvexLib;
using Vessel.Storage;
using Vessel.Text;

namespace Game.Tests.ui.Localization;

public sealed class LangTests
{
    private readonly TestFiles _files = new();
    private LangManager _langs = null!;

    [SetUp]
    public void Open()
    {
        Preferences.Open(null);
        Start("en");
    }

    private void Start(string device)
    {
        _langs = new LangManager(_files, LangExtensions.langInfos, device);
        QzInject.StaticContainer.Bind<ILangManager>(_langs);
    }

    /// <summary>
    /// A stored number wins if it is known, as 34 does over the device's ru. An unknown 99 gives
    /// way to the device, and a device language without texts, ja, gives way to en. The number of
    /// the outcome is written back.
    /// </summary>
    [TestCase(null, "ru", "ru", 30)]
    [TestCase(null, "ja", "en", 10)]
    [TestCase(34, "ru", "es", 34)]
    [TestCase(99, "ru", "ru", 30)]
    public async Task GameStartsInTheChosenLanguageOrTheDevices(int? stored, string device, string code, int remembered)
    {
        // The preference has to be in place before the manager is made and loaded, or the stored
        // choice could be missed.
        if (stored is { } number)
            Preferences.Set(PreferenceKey.CurrLang, number);
        Start(device);

        await _langs.Load();

        Assert.That(_langs.currentLangKey, Is.EqualTo(code));
        Assert.That(Lang.Tr("name"), Is.EqualTo($"Lang{code.ToCapital()}"));
        Assert.That(Preferences.GetInt(PreferenceKey.CurrLang), Is.EqualTo(remembered));
    }

    [Test]
    public async Task DevelopersLanguageIsForgottenAtTheNextStart()
    {
        await _langs.SwitchLang("debug");

        Assert.That(_langs.currentLangKey, Is.EqualTo("debug"));
        // The number kept is 10, the one that goes with en, so a restart does not come up in
        // debug.
        Assert.That(Preferences.GetInt(PreferenceKey.CurrLang), Is.EqualTo(10));
    }

    [Test]
    public async Task ScreensHearOfTheSwitchOnceTheTextsAreThere()
    {
        var heard = new List<string>();
        Lang.langChangedSignal.Bind(() => heard.Add(Lang.Tr("name")));
        await _langs.SwitchLang("de");

        // The first call comes before any text is loaded, when Tr gives back the key itself. The
        // second must already read the new text.
        Assert.That(heard, Is.EqualTo(new[] { "name", "LangDe" }));
    }

    [Test]
    public async Task FailedSwitchChangesNothing()
    {
        await _langs.SwitchLang("de");

        // The fake files refuse LangXx. Both the code and the texts must stay on de, so neither
        // may change before the file has arrived.
        Assert.That(() => _langs.SwitchLang("xx"), Throws.TypeOf<TarvexException>());
        Assert.That((_langs.currentLangKey, Lang.Tr("name")), Is.EqualTo(("de", "LangDe")));
    }

    [Test]
    public async Task LastOfTwoRequestsWinsThoughItsFileComesFirst()
    {
        // Only requests made while the gate is set wait for it. SwitchLang must therefore reach
        // Get before it returns its task, or de would find no gate.
        _files.gate = new TaskCompletionSource();
        var slow = _langs.SwitchLang("de");
        var gate = _files.gate;
        _files.gate = null;
        await _langs.SwitchLang("fr");
        // The file for de arrives after fr is already in use, and its texts must be dropped.
        gate.SetResult();
        await slow;

        Assert.That((_langs.currentLangKey, Lang.Tr("name")), Is.EqualTo(("fr", "LangFr")));
    }

    [Test]
    public async Task ValuesTakeTheirPlacesInTheText()
    {
        await _langs.SwitchLang("en");

        Assert.That(Lang.Tr("two", 4, "x"), Is.EqualTo("4 of x"));
        // Numbers are put in without separated thousands.
        Assert.That(Lang.Tr("one", 5000u), Is.EqualTo("5000!"));
        // A missing key gives false, yet the out value still holds the key, so there is something
        // to show.
        Assert.That(Lang.TryTr("none", out var text), Is.False);
        Assert.That(text, Is.EqualTo("none"));
    }

    [Test]
    public void LanguageIsFoundByItsOwnName()
    {
        var names = _langs.GetLocalizedLangNames();
        // Going from name to code and back must return each name, which also shows that no two
        // languages share one.
        Assert.That(names.Select(_langs.GetLangCodeByLangName).Select(_langs.GetLangNameByLangCode), Is.EqualTo(names).And.Member("Русский"));
        Assert.That(_langs.GetLangCodeByLangName("Deutsch"), Is.EqualTo("de"));
        Assert.That(_langs.GetLangCodeByLangName("Klingon"), Is.EqualTo("en"));
    }

    /// <summary>
    /// Runs of white space shrink to one space and the ends are trimmed. Brackets, the backslash
    /// and letters the font lacks act as spaces: the &gt; and 漢 between b and loud leave a single
    /// one.
    /// </summary>
    [TestCase(" \tone\t   two\n", "one two")]
    [TestCase("<b>漢loud\\", "b loud")]
    [TestCase("漢", "")]
    [TestCase(null, "")]
    public void TypedTextIsCleaned(string? typed, string cleaned)
    {
        var font = new FontFace(FontPackage.Load("Inter-Medium"));
        Assert.That(TextHelper.CorrectString(font, typed), Is.EqualTo(cleaned));
        Assert.That(TextHelper.CorrectString(font, new string('a', 300)), Has.Length.EqualTo(256));
    }

    [Test]
    public void TheFontHasEachLetterOfEachText()
    {
        var font = new FontFace(FontPackage.Load("Inter-Medium"));
        // Reads whole files, keys and punctuation included. Control characters such as line breaks
        // are left out, since they need no glyph.
        var missing = Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "assets"), "Lang*.json", SearchOption.AllDirectories)
            .SelectMany(File.ReadAllText).Where(letter => letter >= ' ' && !font.Has(letter)).Distinct().ToArray();

        Assert.That(missing, Is.Empty);
        Assert.That(font.Has('œ'), Is.True);
    }

    private sealed class TestFiles : ITarvexNetwork
    {
        /// <summary>
        /// While set, holds back requests that begin; each waits on the gate it found, so clearing
        /// the field does not free it.
        /// </summary>
        public TaskCompletionSource? gate;

        public async Task<byte[]> Get(string uri)
        {
            var name = Path.GetFileNameWithoutExtension(uri);
            if (gate is not null)
                await gate.Task;
            // With two dollar signs only {{name}} is filled in here; {0} and {1} stay in the text
            // for Tr.
            return name != "LangXx"
                ? Encoding.UTF8.GetBytes($$"""{"name": "{{name}}", "one": "{0}!", "two": "{0} of {1}"}""")
                : throw new TarvexException("Failed");
        }

        public Task<byte[]> Post(string uri, byte[] body) => throw new NotSupportedException();
        public Task<byte[]> Post(string uri, string json) => throw new NotSupportedException();
    }
}
