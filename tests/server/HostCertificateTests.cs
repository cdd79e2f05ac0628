/*
 * Writes new certificate files over the old ones, calls Renew and tells by the thumbprint whether
 * the new certificate is served or the first one kept.
 */
namespace Tarvex.Server.Tests;

public sealed class HostCertificateTests
{
    private const string Host = "socks.test";

    [Test]
    public void RenewedOneIsServedAndNoWorseOne()
    {
        var (folder, log) = (Directory.CreateTempSubdirectory("tarvex").FullName, new TestLogger());
        var options = TestCertificate.Write(folder, Host);
        var certificate = new HostCertificate(options, log);
        var (first, firstKey) = (GetServed(), File.ReadAllText(options.key!));

        foreach (var spoil in (Action[])[
            () => File.WriteAllText(options.key!, ""),
            () => File.WriteAllText(options.key!, firstKey),
            () => File.Delete(options.certificate!),
            () => TestCertificate.Write(folder, "others.test"),
        ])
        {
            // A good pair is written before each spoiling, so just one thing is wrong per round.
            // The old key, for instance, then no longer fits the new certificate.
            TestCertificate.Write(folder, Host);
            spoil();
            log.errors.Clear();
            certificate.Renew();
            Assert.That((GetServed(), log.errors.Count), Is.EqualTo((first, 1)));
        }

        log.errors.Clear();
        // Half a day past its end, it is still taken over, with a single error to tell of it.
        TestCertificate.Write(folder, Host, daysLeft: -0.5);
        certificate.Renew();
        Assert.That(GetServed(), Is.Not.EqualTo(first));
        Assert.That(log.errors.Single(), Does.Contain("ran out"));
        Directory.Delete(folder, recursive: true);

        string GetServed() => certificate.CreateOptions().ServerCertificateContext!.TargetCertificate.Thumbprint;
    }
}
