/*
 * Checks how a settings file is read and where the player's data folder is found.
 * Deployment.TryRead gives either settings or null with a one-line problem that names the file.
 * OwnFolder.Find maps a name to a folder beside the player's own and takes over an account that
 * lies next to the settings, once nothing stands in the way.
 */
using System.Text;
using System.Text.Json;
using Tarvex.Core;

namespace Game.Tests.app.Net;

public sealed class DeploymentTests
{
    [TestCase("{ accountServers")]
    [TestCase("""{ "accountServers": null }""")]
    [TestCase("""{ "serverMode": "upstairs" }""")]
    [TestCase("""{ "serverMood": "production" }""")]
    [TestCase("""{ "serverMode": "production" }""")]
    [TestCase("""{ "tradeServers": { "production": { "europe": "http://192.168.1.5:10000" } } }""")]
    public void SettingsOfNoUseAreNamedInOneLine(string text)
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, text);
        // Tuple parts are evaluated from left to right, so problem is already set when it is
        // searched for a line break.
        Assert.That((Deployment.TryRead(file, out var problem), problem.Contains('\n')), Is.EqualTo(((Deployment?)null, false)), problem);
        Assert.That(problem, Does.Contain(file));
        File.Delete(file);
    }

    [TestCase("utf-8")]
    [TestCase("utf-16", Description = "from the console of Windows")]
    public void SettingsAreReadAsEditorsWriteThem(string encoding)
    {
        var file = Path.GetTempFileName();
        // Both encodings write a byte order mark here, the letter ë is not ASCII, and a comma
        // follows the last entry; the reader has to accept these three.
        File.WriteAllText(file, """{ "helpUrl": "mailto:zoë@example.org", "localAccountPort": 10001, }""", Encoding.GetEncoding(encoding));
        Assert.That(Deployment.TryRead(file, out var problem)?.helpUrl, Is.EqualTo("mailto:zoë@example.org"), problem);
        File.Delete(file);
    }

    [Test]
    public void FolderOfThePlayersOwnServerIsKnownAlsoWithASlashAtItsEnd()
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, $$"""{ "dataFolder": {{JsonSerializer.Serialize(new Deployment().dataFolder + "/")}} }""");
        Assert.That(Deployment.TryRead(file, out var problem)?.dataFolder, Is.EqualTo(new Deployment().dataFolder), problem);
        File.Delete(file);
    }

    /// <summary>
    /// The last part of the name counts, so these names do not lead out of tarvex-others:
    /// "../../../x" gives x, and "." gives that folder itself, because Path.Combine skips an empty
    /// part.
    /// </summary>
    [TestCase("ann", "ann")]
    [TestCase("./Tarvex/", "Tarvex", Description = "not that of the player's own server")]
    [TestCase("../../../x", "x")]
    [TestCase(".", "")]
    public void NamedFolderIsOneOfThePlayersOwn(string name, string expected)
    {
        var own = Path.GetDirectoryName(new Deployment().dataFolder)!;
        Assert.That(OwnFolder.Find(name, settingsFolder: "/nowhere"), Is.EqualTo(Path.Combine(own, "tarvex-others", expected)));
    }

    [Test]
    public void AccountBesideTheSettingsComesAlongAndIsNotPassedOn()
    {
        var game = Directory.CreateTempSubdirectory().FullName;
        var name = Path.GetFileName(game);
        var old = Directory.CreateDirectory(Path.Combine(game, name)).FullName;
        File.WriteAllText(Path.Combine(old, "creds.bin"), "first");
        // Three obstacles follow one after the other: a running server, a file where the new
        // folder should be, and an account file held open. Under each of them the old folder stays
        // in use.
        using (ServerFolder.TryTake(Path.Combine(old, "server"), TimeSpan.Zero))
            Assert.That(OwnFolder.Find(name, game), Is.EqualTo(old), "a server runs there");

        var folder = OwnFolder.Find(name, settingsFolder: "/nowhere");
        Directory.CreateDirectory(Path.GetDirectoryName(folder)!);
        File.WriteAllText(folder, "");
        Assert.That(OwnFolder.Find(name, game), Is.EqualTo(old), "nothing can be written in the new place");
        File.Delete(folder);
        using (new FileStream(Path.Combine(old, "creds.bin"), FileMode.Open, FileAccess.Read, FileShare.None))
            Assert.That(OwnFolder.Find(name, game), Is.EqualTo(old), "another program holds the account");

        Assert.That(OwnFolder.Find(name, game), Is.EqualTo(folder));
        Assert.That(Directory.GetFiles(old), Is.Empty);

        // The new folder has its account by now, so a file that turns up in the old place later is
        // ignored.
        File.WriteAllText(Path.Combine(old, "creds.bin"), "somebody else");
        Assert.That(File.ReadAllText(Path.Combine(OwnFolder.Find(name, game), "creds.bin")), Is.EqualTo("first"));
        Directory.Delete(folder, recursive: true);
        Directory.Delete(game, recursive: true);
    }
}
