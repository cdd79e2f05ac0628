namespace TarvexLib;

/// <summary>What a service or a file did not give us.</summary>
public class TarvexException(string message) : Exception(message);

public sealed class UpgradeException() : TarvexException("Upgrade required");

public sealed class MaintenanceException() : TarvexException("Server undergoing maintenance");

public sealed class BannedException() : TarvexException("User is banned");

public sealed class ConnectionException(string message) : TarvexException(message);

/// <summary>A reply was not signed with the secret that we share with the server.</summary>
public sealed class ChecksumException() : TarvexException("Checksum does not match");
