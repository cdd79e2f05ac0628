/*
 * Lower-cases the enum names once and then looks them up by numeric value, which works only while
 * the values run from 0 without gaps or duplicates.
 */
namespace Tarvex.Core;

/// <summary>The names under which events are reported.</summary>
public static class TrackExtensions
{
    private static readonly string[] Groups = Array.ConvertAll(Enum.GetNames<TrackGroup>(), name => name.ToLowerInvariant());
    private static readonly string[] Actions = Array.ConvertAll(Enum.GetNames<TrackAction>(), name => name.ToLowerInvariant());

    public static string ToStringCache(this TrackGroup group) => Groups[(int)group];
    public static string ToStringCache(this TrackAction action) => Actions[(int)action];
}
