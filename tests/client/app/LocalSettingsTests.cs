/*
 * Checks when a cached bool setting calls its listeners and how it turns a stored integer into a
 * bool.
 */
using Vessel.Storage;

namespace Game.Tests.app;

public sealed class LocalSettingsTests
{
    [Test]
    public void SettingCallsBackWhenBoundAndAtEachSet()
    {
        var setting = new CachedPrefBoolValue("some_setting", true);
        var seen = new List<bool>();
        setting.changedSignal.Bind(() => seen.Add(setting));
        setting.Set(false);
        setting.Set(false);

        // The first entry comes from Bind itself, the last from a Set that changed nothing.
        Assert.That(seen, Is.EqualTo(new[] { true, false, false }));
        Assert.That(Preferences.GetInt("some_setting", absent: 1), Is.EqualTo(0));
    }

    [TestCase(2, true)]
    [TestCase(-1, false)]
    public void StoredNumberIsOnAboveZero(int stored, bool isOn)
    {
        Preferences.Set("stored_setting", stored);

        // The default is the opposite of what is expected, so only the stored number can make this
        // pass.
        Assert.That((bool)new CachedPrefBoolValue("stored_setting", !isOn), Is.EqualTo(isOn));
    }
}
