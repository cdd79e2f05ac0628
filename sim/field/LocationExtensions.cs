namespace Tarvex.Core;

public static class LocationExtensions
{
    public static PinInfoEntity? GetPinInfo(this LocationEntity location) =>
        location.pinComp is { } pin ? location.space.refs.pinInfoSpace.GetEntity(pin.id) : null;

    public static PinKind GetKind(this LocationEntity location) => location.GetPinInfo()?.kindComp?.val ?? PinKind.Unknown;

    /// <summary>Keeps the location alive for at least so long.</summary>
    public static LocationEntity AddHoldTicks(this LocationEntity location, uint ticks) =>
        location.SetHold(Tick.Max(location.holdComp?.tick ?? Tick.Zero, location.currentTick + ticks));
}
