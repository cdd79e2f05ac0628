using System.Text;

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
        Assert.That((Deployment.TryRead(file, out var problem), problem.Contains('\n')), Is.EqualTo(((Deployment?)null, false)), problem);
        Assert.That(problem, Does.Contain(file));
        File.Delete(file);
    }

    [TestCase("utf-8")]
    [TestCase("utf-16", Description = "from the console of Windows")]
    public void SettingsAreReadAsEditorsWriteThem(string encoding)
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, """{ "helpUrl": "mailto:zoë@example.org", }""", Encoding.GetEncoding(encoding));
        Assert.That(Deployment.TryRead(file, out var problem)?.helpUrl, Is.EqualTo("mailto:zoë@example.org"), problem);
        File.Delete(file);
    }
}
