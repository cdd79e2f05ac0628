/*
 * Creates a self-signed certificate for a host, writes it and its private key as two PEM files
 * into the given folder, and returns server options that point to them.
 */
using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Tarvex.Server.Tests;

/// <summary>Proves who the host is, in two files as its owner would have them.</summary>
internal static class TestCertificate
{
    /// <summary>
    /// The folder must exist, and files from an earlier call are overwritten.
    /// </summary>
    public static ServerOptions Write(string folder, string host, double daysLeft = 1)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest("CN=test", key, HashAlgorithmName.SHA256);
        var names = new SubjectAlternativeNameBuilder();
        // Clients match an address only against address entries, so it can't be written as a DNS
        // name.
        if (IPAddress.TryParse(host, out var address))
            names.AddIpAddress(address);
        else
            names.AddDnsName(host);
        request.CertificateExtensions.Add(names.Build());
        // Validity always spans two days: the default 1 runs from yesterday to tomorrow, while -1
        // gives one that ended yesterday.
        using var certificate = request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(daysLeft - 2), DateTimeOffset.UtcNow.AddDays(daysLeft));
        var (file, keyFile) = (Path.Combine(folder, "certificate.pem"), Path.Combine(folder, "key.pem"));
        File.WriteAllText(file, certificate.ExportCertificatePem());
        File.WriteAllText(keyFile, key.ExportPkcs8PrivateKeyPem());
        return new ServerOptions { host = host, certificate = file, key = keyFile };
    }
}
