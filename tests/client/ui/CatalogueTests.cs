/*
 * Checks the lookup tables for colours and sounds through their static methods, comparing results
 * with values written out here. A missing colour is reported to the logger bound in Ostrel's
 * static container, so the test binds its own before asking.
 */
using Ostrel;
using Ostrel.Testing;
using TarvexLib;
using Vessel.Maths;

namespace Game.Tests.ui;

public sealed class CatalogueTests
{
    [Test]
    public void HalfTransparentColourIsOpaqueInText()
    {
        // Get keeps the alpha of 128, while GetHex writes only red, green and blue: 200, 200, 232
        // become C8, C8, E8.
        Assert.That(ColorProvider.Get(Colors.Default.GreyLightA50), Is.EqualTo(new Rgba(200, 200, 232, 128)));
        Assert.That(ColorProvider.GetHex(Colors.Default.GreyLightA50), Is.EqualTo("#C8C8E8"));
    }

    [Test]
    public void UnknownColourIsClearAndLogged()
    {
        var logger = new TestLogger();
        QzInject.StaticContainer.Bind<IQzLogger>(logger);

        Assert.That(ColorProvider.Get("Default.Nothing"), Is.EqualTo(default(Rgba)));
        Assert.That(logger.errors, Is.EqualTo(new[] { "Color Default.Nothing not found" }));
    }

    [Test]
    public void SoundGroupStandsForEachOfItsRecordings()
    {
        // With five recordings, 200 equally likely draws would miss one about twice in 10^19 runs.
        var drawn = Enumerable.Range(0, 200).Select(_ => SoundName.GetSound(SoundName.PlayerDamage_Rnd)).ToHashSet();

        Assert.That(drawn, Is.EquivalentTo(SoundName.PlayerDamage_Pool));
        Assert.That(drawn.Select(SoundName.GetPath), Has.None.Null);
    }

    /// <summary>
    /// A count of 1 does not promise a path: MusicCity, None and null all count 1 and give null.
    /// </summary>
    [TestCase(SoundName.PlayerDamage_Rnd, 5, null)]
    [TestCase(SoundName.UiClick, 1, "Sounds/Interface/ui_click")]
    [TestCase(SoundName.MusicCity, 1, null)]
    [TestCase(SoundName.None, 1, null)]
    [TestCase(null, 1, null)]
    public void OnlyRecordingsHaveAPath(string? name, int variants, string? path)
    {
        Assert.That(SoundName.GetPoolCount(name), Is.EqualTo(variants));
        Assert.That(SoundName.GetPath(name), Is.EqualTo(path));
    }

    [Test]
    public void SoundNamesAreInTheOrderOfTheCatalogue()
    {
        // Adding or removing a sound name changes this count.
        Assert.That(SoundName.soundNames, Has.Length.EqualTo(163));
        Assert.That(SoundName.soundNames.SkipWhile(name => name != "shell_shotgun_2").Take(3),
            Is.EqualTo(new[] { "shell_shotgun_2", "shell_shotgun_rnd", "shotgun_fire" }));
    }
}
