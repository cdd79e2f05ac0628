/*
 * Exercises the store of account ids and secrets through the files it leaves in a folder made anew
 * for each test. A typical test fills a store with Set, damages, blocks or holds one of its files,
 * and calls Open again, since a second instance knows only what reached the disk. Accounts given
 * up go to creds.aside.bin, which Aside reads back through a store of its own.
 */
using Ostrel;
using Ostrel.Testing;

namespace Game.Tests.app.Net;

public sealed class CredentialsTests
{
    private static readonly byte[] Secret = [.. Enumerable.Range(0, 16).Select(i => (byte)i)];

    private TestLogger _log = null!;
    private string _folder = null!;

    private string file => Path.Combine(_folder, "creds.bin");

    [SetUp]
    public void CreateFolder() => (_folder, _log) = (Directory.CreateTempSubdirectory("tarvex").FullName, new TestLogger());

    [TearDown]
    public void RemoveFolder() => Directory.Delete(_folder, recursive: true);

    [Test]
    public void AccountsOfAllRegionsComeBack()
    {
        var (europe, asia) = (Guid.NewGuid(), Guid.NewGuid());
        var store = Open();
        store.Set(Regions.Asia, asia, Secret);
        store.Set(Regions.Europe, europe, Secret);
        store.SetCurrentRegion(Regions.Russia);

        // A region without an account can be the current one and is remembered as such; the id
        // then reads as a dash.
        store = Open();
        Assert.That((store.region, store.isSet, store.userId, store.guid), Is.EqualTo((Regions.Russia, false, "-", Guid.Empty)));
        store.SetCurrentRegion(Regions.Asia);
        Assert.That((store.guid, store.auth.ToArray(), store.userId), Is.EqualTo((asia, Secret, asia.ToZBase32())));
        Assert.That(store.UncheckedGetFor(Regions.Europe).guid, Is.EqualTo(europe));
        if (!OperatingSystem.IsWindows())
            Assert.That(File.GetUnixFileMode(file), Is.EqualTo(UnixFileMode.UserRead | UnixFileMode.UserWrite));
    }

    [Test]
    public void FileOfTheFirstVersionIsRead()
    {
        var guid = Guid.NewGuid();
        var stream = new VeskWriteStream(64);
        // Version 1 is this byte followed directly by an entry. No current region is named, so
        // that of the entry has to become the current one.
        stream.WriteU8(1);
        WriteEntry(stream, Regions.USA, guid);
        File.WriteAllBytes(file, stream.span.ToArray());

        var store = Open();

        Assert.That((store.region, store.guid), Is.EqualTo((Regions.USA, guid)));
        store.Save();
        Assert.That(File.ReadAllBytes(file)[0], Is.EqualTo(2));
    }

    [Test]
    public void CutFileKeepsItsWholeEntriesAndIsSetAside()
    {
        var store = Open();
        foreach (var region in Regions.All)
            store.Set(region, Guid.NewGuid(), Secret);
        var bytes = File.ReadAllBytes(file);
        File.WriteAllBytes(file, bytes[..^60]);
        // The copy would otherwise bring back the lost entries, as it does in the next test.
        File.Delete(Path.Combine(_folder, "creds.copy.bin"));

        store = Open();

        Assert.That(Regions.All.Count(store.IsSetFor), Is.EqualTo(3));
        Assert.That(store.region, Is.EqualTo(Regions.Asia));
        Assert.That(_log.errors, Has.Count.EqualTo(1));
        Assert.That(File.ReadAllBytes(file + ".damaged"), Has.Length.EqualTo(bytes.Length - 60));
    }

    [Test]
    public void EightLostBytesCostNoAccount()
    {
        var guid = Guid.NewGuid();
        Open().Set(Regions.Europe, guid, Secret);
        var bytes = File.ReadAllBytes(file);
        // Takes out bytes 20 to 27. In the tuple below Open runs before the file is read, so the
        // comparison also shows that opening put the former bytes back on the disk.
        File.WriteAllBytes(file, [.. bytes[..20], .. bytes[28..]]);

        Assert.That((Open().guid, File.ReadAllBytes(file)), Is.EqualTo((guid, bytes)));
    }

    [Test]
    public void AccountThatCouldNotBeWrittenIsWrittenLater()
    {
        // A folder under the name that is written first makes the write fail whatever rights the
        // user has. Set and Save both fail here, yet one error is logged.
        var obstacle = Directory.CreateDirectory(file + ".new").FullName;
        var (store, guid) = (Open(), Guid.NewGuid());
        store.Set(Regions.Europe, guid, Secret);
        store.Save();
        Assert.That((store.guid, store.isUnwritten, _log.errors.Count), Is.EqualTo((guid, true, 1)));

        Directory.Delete(obstacle);
        store.Save();
        Assert.That((Open().guid, store.isUnwritten), Is.EqualTo((guid, false)));
    }

    [TestCase("creds.bin")]
    [TestCase("creds.aside.bin")]
    public async Task WhatAnotherProgramHoldsAtTheStartIsNeitherLostNorReplaced(string held)
    {
        var store = Open();
        store.Set(Regions.Asia, Guid.NewGuid(), Secret);
        store.DeleteCurrent();
        store.Set(Regions.Europe, Guid.NewGuid(), Secret);
        var (guid, givenUp) = (store.guid, Aside().Single());
        using (new FileStream(Path.Combine(_folder, held), FileMode.Open, FileAccess.Read, FileShare.None))
        {
            store = Open();
            // Either held file leaves the store unread. After EnsureRead the guid is that of
            // Europe again, so the stored region wins over a choice made before the reading, and
            // nothing was written over it.
            store.SetCurrentRegion(Regions.USA);
        }

        Assert.That(store.isRead, Is.False);
        await store.EnsureRead();
        Assert.That((store.guid, _log.errors.Count), Is.EqualTo((guid, 0)));
        store.DeleteCurrent();
        Assert.That(Aside(), Is.EquivalentTo(new[] { guid, givenUp }));
    }

    [Test]
    public void GivenUpAccountIsKeptBesideUntilAnotherOneArrives()
    {
        var store = Open();
        store.Set(Regions.Asia, Guid.NewGuid(), Secret);
        store.Set(Regions.Europe, Guid.NewGuid(), Secret);
        var givenUp = store.guid;

        store.DeleteCurrent();
        store = Open();
        Assert.That((store.isCurrentRegionSet, store.IsSetFor(Regions.Europe), store.IsSetFor(Regions.Asia)),
            Is.EqualTo((false, false, true)));
        Assert.That(Aside(), Does.Contain(givenUp));

        // A new account for the same region replaces the one given up there. One for another
        // region leaves it alone: in the test above, Asia outlasts the arrival of Europe.
        store.Set(Regions.Europe, Guid.NewGuid(), Secret);
        Assert.That(Aside(), Does.Not.Contain(givenUp));
    }

    private LocalCredentialsStorage Open() => new(_folder, _log);

    private IEnumerable<Guid> Aside()
    {
        // The aside file has the format of the main one, so an ordinary store can open a copy that
        // bears that name. The separate folder keeps this store away from the files under test.
        var other = Directory.CreateDirectory(Path.Combine(_folder, "other")).FullName;
        File.Copy(Path.Combine(_folder, "creds.aside.bin"), Path.Combine(other, "creds.bin"), overwrite: true);
        var store = new LocalCredentialsStorage(other, _log);
        return Regions.All.Where(store.IsSetFor).Select(region => store.UncheckedGetFor(region).guid);
    }

    private static void WriteEntry(VeskWriteStream stream, string region, Guid guid)
    {
        stream.WriteString(region);
        stream.WriteGuid(guid);
        stream.WriteBytes(Secret);
    }
}
