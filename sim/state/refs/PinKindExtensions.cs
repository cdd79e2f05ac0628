/*
 * Sorts pin kinds into groups that overlap: FarmPVPCoop is farm, co-op and PVP at once, while
 * Match is PVP but no farm.
 */
namespace Tarvex.Core;

public static class PinKindExtensions
{
    public static bool IsFarm(this PinKind kind) => kind.IsFarmSolo() || kind.IsFarmCoop();
    public static bool IsPVP(this PinKind kind) => kind is PinKind.FarmPVPSolo or PinKind.FarmPVPCoop or PinKind.Match;
    public static bool IsPVE(this PinKind kind) => kind is PinKind.FarmPVESolo or PinKind.FarmPVECoop;
    public static bool IsFarmCoop(this PinKind kind) => kind is PinKind.FarmPVECoop or PinKind.FarmPVPCoop;
    public static bool IsFarmSolo(this PinKind kind) => kind is PinKind.FarmPVESolo or PinKind.FarmPVPSolo;
    /// <summary>
    /// Neither kind is in IsPVP or IsPVE, so the one being false does not make the other true.
    /// </summary>
    public static bool IsTask(this PinKind kind) => kind is PinKind.Task or PinKind.SoloTask;
    public static bool IsMatch(this PinKind kind) => kind is PinKind.Match;
}
