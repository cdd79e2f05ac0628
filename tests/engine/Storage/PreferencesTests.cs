using Vessel.Storage;

namespace Vessel.Tests.Storage;

public sealed class PreferencesTests
{
    private string _path = "";

    [SetUp]
    public void SetUp() => _path = Path.Combine(Directory.CreateTempSubdirectory().FullName, "app", "preferences.json");

    [TearDown]
    public void TearDown()
    {
        Preferences.Open(null);
        Directory.GetParent(_path)!.Parent!.Delete(recursive: true);
    }

    [Test]
    public void SavedValuesAreThereAfterOpening()
    {
        Preferences.Open(_path);
        Preferences.Set("volume", 0.25f);
        Preferences.Set("language", 30);
        Preferences.Set("name", "\"Vav\"");
        Preferences.Save();
        Preferences.Set("language", 10);
        Preferences.Open(_path);

        Assert.That(Preferences.GetFloat("volume"), Is.EqualTo(0.25f));
        Assert.That(Preferences.GetInt("language"), Is.EqualTo(30));
        Assert.That(Preferences.GetText("name"), Is.EqualTo("\"Vav\""));
        Assert.That(Preferences.HasKey("mute"), Is.False);
        Assert.That(Preferences.GetInt("mute", absent: -1), Is.EqualTo(-1));
    }

    [Test]
    public void WhatCannotBeWrittenIsWrittenLater()
    {
        // A file where the folder should be.
        var folder = Path.GetDirectoryName(_path)!;
        File.WriteAllText(folder, "");
        Preferences.Open(_path);
        Preferences.Set("volume", 0.25f);
        Preferences.Save();
        Preferences.Save();

        File.Delete(folder);
        Preferences.Save();
        Preferences.Open(_path);
        Assert.That(Preferences.GetFloat("volume"), Is.EqualTo(0.25f));
    }

    [TestCase("{\"volume\":")]
    [TestCase("null")]
    [TestCase("[1]")]
    public void BrokenFileCountsAsEmpty(string content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(_path)!);
        File.WriteAllText(_path, content);
        Preferences.Open(_path);

        Assert.That(Preferences.GetFloat("volume", absent: 1), Is.EqualTo(1));
    }
}
