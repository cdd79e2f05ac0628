namespace TarvexLib;

/// <summary>What a service or a file did not give us.</summary>
public class TarvexException(string message) : Exception(message);

public sealed class UpgradeException() : TarvexException("Upgrade required");

public sealed class MaintenanceException() : TarvexException("Server undergoing maintenance");

public sealed class BannedException() : TarvexException("User is banned");

public sealed class ConnectionException(string message) : TarvexException(message);

/// <summary>A reply was not signed with the secret that we share with the server.</summary>
public sealed class ChecksumException() : TarvexException("Checksum does not match");

/// <summary>The server has no such account: it has lost its data, or is another one.</summary>
public sealed class UnknownAccountException() : TarvexException("The server does not know the account");

/// <summary>The account is on this device, but nobody may look at it: another program holds its file, or it is another login's.</summary>
public sealed class UnreadAccountException(string file, string reason) : TarvexException($"The account cannot be read: {reason}")
{
    public string file { get; } = file;
}

/// <summary>Another device plays with the account.</summary>
public sealed class AccountInUseException() : TarvexException("The account plays on another device");

/// <summary>This machine has a day on which the server's certificate does not count yet.</summary>
public sealed class EarlyClockException() : TarvexException("The clock is behind the certificate's first day");

/// <summary>No server on this machine can be played on.</summary>
/// <param name="reason">The term of what the player reads.</param>
public sealed class LocalServerException(string reason) : TarvexException($"No server on this machine: {reason}")
{
    public string reason { get; } = reason;
}
