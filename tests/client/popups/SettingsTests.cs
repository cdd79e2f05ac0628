/*
 * Checks the settings window in a running game: language list, volume, frame rate switch and the
 * server window. The constructor starts a game, waits for the arena and opens the settings, and
 * since each case gets its own instance, it also gets its own game, which Dispose ends. The tests
 * call the presenter's handlers directly instead of clicking.
 */
using Game.Tests.app;
using TarvexLib;
using Vessel.Storage;

namespace Game.Tests.popups;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class SettingsTests : IDisposable
{
    private readonly TestGame _game = new();
    private readonly SettingsPopupPresenter _settings;

    public SettingsTests()
    {
        _game.Start();
        _game.RunUntil(() => _game.flow.sceneManager is { isLoading: false, currentSceneType: SceneType.Arena });
        _ = _game.flow.popupFactory.ShowSettings();
        _settings = _game.flow.popup.GetOpened<SettingsPopupPresenter>()!;
        _game.RunUntil(() => _settings.isAttached);
    }

    public void Dispose() => _game.Dispose();

    [Test]
    public void ChosenLanguageShowsAtOnceAndIsKept()
    {
        _settings.langDropdown.OnOpenClicked();
        _game.Run(ms: 100);
        _settings.langDropdown.langButtons.Single(option => option.optionLabel == "Deutsch").OnPointerClick();
        _game.RunUntil(() => _settings.titleLabel == "Einstellungen");

        // Lang.Tr runs after the switch, so the expected text is already in the new language and
        // an untranslated toggle would fail.
        Assert.That((_settings.langDropdown.isOpened, _settings.fpsToogle.onLabel), Is.EqualTo((false, Lang.Tr(Terms.UiSettingsOn))));
        Assert.That(Preferences.GetInt(PreferenceKey.CurrLang), Is.EqualTo(15));
    }

    [Test]
    public void TheOpenListClosesBeforeTheSettings()
    {
        // Both ways out take back only the list while it is open; the next step back, after the
        // loop, closes the settings.
        foreach (var leave in new Action[] { _settings.OnBackClicked, _settings.OnShadeClicked })
        {
            _settings.langDropdown.OnOpenClicked();
            leave();
            _game.Run(ms: 500);
            Assert.That((_settings.isAttached, _settings.langDropdown.isOpened), Is.EqualTo((true, false)));
        }

        _settings.OnBackClicked();
        _game.Run(ms: 500);
        Assert.That(_settings.isAttached, Is.False);
    }

    /// <summary>
    /// The two cases enclose the limit: 0.02 mutes and 0.03 does not. The volume itself is kept
    /// even when muted.
    /// </summary>
    [TestCase(0.02f, true)]
    [TestCase(0.03f, false)]
    public void QuietestVolumeMutes(float volume, bool isMute)
    {
        _settings.OnMusicChanged(volume);
        Assert.That((_settings.isMusicMute, _settings.musicVolume), Is.EqualTo((isMute, volume)));
    }

    [Test]
    public void PlayerCanStayOnTheServer()
    {
        var view = ServerPopupView.Build().Get<ServerPopupView>()!;
        view.Attach(_game.flow.popupFactory.Server(_game.flow.authApi));
        Assert.That(view.closeButton!.sceneObject.isActive, Is.True);
    }

    [Test]
    public void SwitchIsKept()
    {
        // The setting is static and outlives this game, so its old value is put back at the end
        // for the tests that follow.
        var before = (bool)LocalSettings.IsFps60Lock;
        _settings.fpsToogle.OnOnClicked();
        Assert.That((bool)LocalSettings.IsFps60Lock, Is.True);

        _settings.fpsToogle.OnOffClicked();
        Assert.That((bool)LocalSettings.IsFps60Lock, Is.False);
        LocalSettings.IsFps60Lock.Set(before);
    }
}
