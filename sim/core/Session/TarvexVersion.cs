/*
 * Packs a version into one number with the major part in the highest digits, so comparing two
 * codes as plain numbers orders versions by major, minor, patch and build in turn.
 */
namespace Tarvex.Core;

/// <summary>The build's version: four parts packed into one decimal code.</summary>
public readonly struct TarvexVersion(uint code) : IEquatable<TarvexVersion>, IComparable<TarvexVersion>
{
    /// <summary>The one that this program was built with.</summary>
    public static readonly TarvexVersion current =
        typeof(TarvexVersion).Assembly.GetName().Version is { } it
            ? new TarvexVersion((uint)it.Major, (uint)it.Minor, (uint)it.Build, (uint)it.Revision)
            : default;

    /// <summary>
    /// Code 102030045 unpacks to major 1, minor 2, patch 3 and build 45.
    /// </summary>
    public readonly uint code = code;
    public readonly uint major = code / 100000000;
    public readonly uint minor = code / 1000000 % 100;
    public readonly uint patch = code / 10000 % 100;
    public readonly uint build = code % 10000;

    public TarvexVersion(uint major, uint minor, uint patch, uint build) : this(unchecked(((major * 100 + minor) * 100 + patch) * 10000 + build)) { }

    public static bool operator ==(TarvexVersion a, TarvexVersion b) => a.code == b.code;
    public static bool operator !=(TarvexVersion a, TarvexVersion b) => a.code != b.code;
    public static bool operator <(TarvexVersion a, TarvexVersion b) => a.code < b.code;
    public static bool operator >(TarvexVersion a, TarvexVersion b) => a.code > b.code;

    public string Full() => $"{major}.{minor}.{patch}.{build}";
    public bool Equals(TarvexVersion other) => code == other.code;
    public int CompareTo(TarvexVersion other) => code.CompareTo(other.code);
    public override bool Equals(object? obj) => obj is TarvexVersion other && Equals(other);
    public override int GetHashCode() => code.GetHashCode();
    /// <summary>
    /// Leaves the build out, so versions that are not equal can give the same text; Full tells them
    /// apart.
    /// </summary>
    public override string ToString() => $"{major}.{minor}.{patch}";
}
