namespace Play.Tests;

[Platform("Linux")]
public sealed class PlayTests
{
    [TestCase(nameof(Stories.FirstDay))]
    [TestCase(nameof(Stories.ServerDies))]
    [TestCase(nameof(Stories.TenVisits))]
    public void StoryComesToItsEnd(string story)
    {
        var (code, output, errors) = GameProgram.Play(story);
        Assert.That((code, errors), Is.EqualTo((0, "")), output);
    }
}
