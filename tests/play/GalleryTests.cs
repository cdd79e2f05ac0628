/*
 * Starts the finished program through GameProgram.Run and judges it from outside, by its exit
 * code, its two output streams and the files it writes. The tests cover starts that must fail,
 * options that must be refused, the pictures of the gallery and the notices about libraries. They
 * run side by side, so pictures go to a temporary folder with a name of its own.
 */
namespace Play.Tests;

[Platform("Linux"), Parallelizable(ParallelScope.All)]
public sealed class GalleryTests
{
    /// <summary>
    /// The first value is a part of the expected error, the second says whether the program gets a
    /// display.
    /// </summary>
    [TestCase("display", false, "--gallery")]
    [TestCase("OpenGL 3.3", true, "--gallery")]
    [TestCase("/nowhere", false, "--settings", "/nowhere", "--gallery")]
    [TestCase("called socks.", false, "--gallery", "--cost", "felted", "socks")]
    public void WhatKeepsTheGameFromStartingIsSaidInOneLine(string cause, bool hasDisplay, params string[] options)
    {
        // Makes Mesa report OpenGL 2.1, which is how the case with a display fails over the
        // version.
        var (code, output, errors) = GameProgram.Run(hasDisplay, options, ("MESA_GL_VERSION_OVERRIDE", "2.1"));
        // Empty errors would count as one line, too; the next check rules that out.
        Assert.That((code, output, errors.Trim().Split('\n').Length), Is.EqualTo((1, "", 1)), errors);
        Assert.That(errors, Does.Contain(cause));
    }

    /// <summary>
    /// Even the plain question for help ends with code 1 and writes to the errors, not to the
    /// output.
    /// </summary>
    [TestCase("--help")]
    [TestCase("--setings", "friends.json")]
    [TestCase("--shots", "pictures", "often", "many")]
    [TestCase("--gallery", "--size", "large")]
    public void WhatIsNoOptionIsRefused(params string[] options)
    {
        var (code, output, errors) = GameProgram.Run(hasDisplay: false, options);
        Assert.That((code, output), Is.EqualTo((1, "")), errors);
        // Tells a refusal of the options from a complaint about the missing display.
        Assert.That(errors, Does.Contain("--settings FILE"));
    }

    [Test]
    public void ShotsShowEachEntryThatWasNamed()
    {
        var folder = Directory.CreateTempSubdirectory("gallery");
        var (code, _, errors) = GameProgram.Run(hasDisplay: true, ["--gallery", "--shots", folder.FullName, "felted", "weapons"]);
        var pictures = folder.GetFiles("*.png");
        Assert.That((code, errors), Is.EqualTo((0, "")), "no warnings either, also without a sound device");
        Assert.That(pictures.Select(file => file.Name), Is.EquivalentTo(new[] { "felted.png", "weapons.png" }));

        // An empty picture packs to a few thousand bytes.
        Assert.That(pictures.Select(file => file.Length), Is.All.GreaterThan(100_000));
        // Reached only when the checks hold, so the pictures of a failed run stay.
        folder.Delete(recursive: true);
    }

    /// <summary>Libraries of others are those without a file for debugging beside them.</summary>
    [Test]
    public void EachPartOfOthersIsNamedInTheNotices()
    {
        var notices = File.ReadAllText(Path.Combine(GameProgram.Folder, "NOTICES.txt"));
        var others = Directory.GetFiles(GameProgram.Folder, "*.dll", SearchOption.AllDirectories).Where(part => !File.Exists(Path.ChangeExtension(part, "pdb")));
        Assert.That(others.Select(Path.GetFileNameWithoutExtension).Where(part => !notices.Contains(part!)), Is.Empty);
    }
}
