/*
 * Checks that Preferences keeps values across Save and Open, and what it does when its file is
 * broken, blocked or held by another program. Preferences is static, so each test opens a path in
 * a new temporary folder and TearDown closes it with Open(null) before deleting that folder.
 * Console.Error is swapped for _said so that tests can read the messages.
 */
using Vessel.Storage;

namespace Vessel.Tests.Storage;

public sealed class PreferencesTests
{
    private readonly TextWriter _console = Console.Error;
    private StringWriter _said = null!;
    private string _path = "";

    [SetUp]
    public void SetUp()
    {
        // The app folder is not created here, so the first Save has to make it.
        _path = Path.Combine(Directory.CreateTempSubdirectory().FullName, "app", "preferences.json");
        Console.SetError(_said = new StringWriter());
    }

    [TearDown]
    public void TearDown()
    {
        Console.SetError(_console);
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
        // Set after Save, so opening again drops the 10 and brings back the 30.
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
        // Fails like the first Save, but the message may appear only once.
        Preferences.Save();
        Assert.That(_said.ToString().Split('\n'), Has.One.Contains("cannot be written"));

        File.Delete(folder);
        // Nothing has been set since the failed saves, so they must have kept the value as
        // unsaved.
        Preferences.Save();
        Preferences.Open(_path);
        Assert.That(Preferences.GetFloat("volume"), Is.EqualTo(0.25f));
    }

    /// <summary>Virus scanners and backups do so on Windows.</summary>
    [Test]
    public void WhatAnotherProgramHoldsIsNotReplaced([Values] bool isForLong)
    {
        Preferences.Open(_path);
        Preferences.Set("volume", 0.25f);
        Preferences.Save();
        var held = new FileStream(_path, FileMode.Open, FileAccess.Read, FileShare.None);
        // Let go after 300 ms, the file is still read by the Open below, which has to keep trying
        // that long. Held for longer, Open gives up and starts empty.
        if (!isForLong)
            Task.Delay(300).ContinueWith(_ => held.Dispose());
        Preferences.Open(_path);
        Assert.That(Preferences.HasKey("volume"), Is.Not.EqualTo(isForLong));

        Preferences.Set("language", 30);
        // After a failed reading the values in memory lack the volume, so this Save must not
        // replace the file.
        Preferences.Save();
        held.Dispose();
        Preferences.Open(_path);
        Assert.That(Preferences.GetFloat("volume"), Is.EqualTo(0.25f));
    }

    /// <summary>
    /// The text null holds no values, so nothing is reported as lost; half an object or an array
    /// is.
    /// </summary>
    [TestCase("{\"volume\":", true)]
    [TestCase("null", false)]
    [TestCase("[1]", true)]
    public void BrokenFileCountsAsEmpty(string content, bool isLoss)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(_path)!);
        File.WriteAllText(_path, content);
        Preferences.Open(_path);

        Assert.That(Preferences.GetFloat("volume", absent: 1), Is.EqualTo(1));
        Assert.That(_said.ToString().Contains("are lost"), Is.EqualTo(isLoss));
    }
}
