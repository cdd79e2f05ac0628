using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Tarvex.Server;

/// <summary>Proves to others that this is the host. Public authorities give one for weeks only, so it is renewed while the server runs.</summary>
public sealed class HostCertificate
{
    private readonly ServerOptions _options;
    private readonly IQzLogger _logger;
    private volatile SslStreamCertificateContext _current;

    /// <exception cref="CryptographicException">The files hold none for this host.</exception>
    public HostCertificate(ServerOptions options, IQzLogger logger)
    {
        (_options, _logger) = (options, logger);
        _current = Read();
    }

    /// <summary>What the next connection begins with.</summary>
    public SslServerAuthenticationOptions CreateOptions() => new() { ServerCertificateContext = _current };

    /// <summary>Reads the files again. Call it from time to time.</summary>
    public void Renew()
    {
        try
        {
            _current = Read();
        }
        catch (Exception problem)
        {
            // With only one of the two files renewed, this fails in many ways. The certificate in use may be valid for a while, and next time both
            // files are there.
            _logger.LogError($"{_options.certificate} cannot be read again: {problem.Message}");
        }
    }

    private SslStreamCertificateContext Read()
    {
        // Some systems serve only keys that came in this form.
        using var read = X509Certificate2.CreateFromPemFile(_options.certificate!, _options.key);
        if (!read.MatchesHostname(_options.host))
            throw new CryptographicException($"it is for another host than {_options.host}, so nobody would trust it");
        if (read.NotAfter < DateTime.Now)
            _logger.LogError($"{_options.certificate} ran out on {read.NotAfter:d MMMM yyyy}: nobody else can log in until it is renewed");

        var chain = new X509Certificate2Collection();
        chain.ImportFromPemFile(_options.certificate!);
        return SslStreamCertificateContext.Create(X509CertificateLoader.LoadPkcs12(read.Export(X509ContentType.Pkcs12), password: null), chain);
    }
}
