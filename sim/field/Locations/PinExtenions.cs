/*
 * Tells who owns the location behind a pin and whether a user may enter it. CanEnter goes through
 * its conditions in a fixed order and answers with the first that fails, so the order decides
 * which reason is reported.
 */
using static Tarvex.Core.PinExtenions.CanEnterResult;

namespace Tarvex.Core;

public static partial class PinExtenions
{
    public static ITarvexStageInfo? StageInfoComp(this ITarvexPinInfoEntity pin, uint stage) => stage switch
    {
        1 => pin.stage1,
        2 => pin.stage2,
        3 => pin.stage3,
        _ => null,
    };

    /// <summary>
    /// A pin without a kind, or with one not listed, throws; a new kind must be given an owner
    /// here.
    /// </summary>
    public static PinOwner DeduceOwner(this ITarvexPinInfoEntity pin) => pin.kind?.val switch
    {
        PinKind.Home or PinKind.Task or PinKind.SoloTask => PinOwner.Local,
        PinKind.FarmPVESolo or PinKind.FarmPVECoop or PinKind.FarmPVPSolo or PinKind.FarmPVPCoop or PinKind.Downtown or PinKind.Match
            or PinKind.MatchLobby => PinOwner.Shared,
        PinKind.Clan => PinOwner.Clan,
        var kind => throw new ArgumentOutOfRangeException(nameof(pin), kind, $"Nobody owns pin {pin.id}"),
    };

    public static CanEnterResult CanEnter(this ITarvexUserEntity user, ITarvexPinEntity? pin)
    {
        // A missing pin is looked up as id 0. The pin is used as not null below, which relies on
        // no info with a kind being stored under 0.
        if (user.space.refs.pinInfo[pin?.id ?? 0] is not { kind: { } kind } info)
            return NotOk;
        if (pin!.visible is null)
            return PinIsHidden;
        if (user.location is not null)
            return UserIsElsewhere;
        if (user.clan is null && kind.val == PinKind.Clan)
            return ClanLocLockedByClan;
        if (user.clan is null && kind.val.IsFarmCoop())
            return UserHasNoClan;
        if (info.passRestriction is not null)
            return UserHasNoPass;

        // Equal levels pass: with a restriction of 5, level 4 is too low and 5 is Ok. If either
        // side is missing, the comparison is false and the answer is Ok.
        return user.growth?.level < info.levelRestriction?.level ? UserHasLowLevel : Ok;
    }
}
