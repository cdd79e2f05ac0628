/*
 * Runs the one measurement that the command line names and returns 0, or lists the names and
 * returns 1.
 */
using Bench;

// Each entry prints its figures beside a plain baseline that ran in the same process.
var measurements = new Dictionary<string, Action>
{
    ["group"] = GroupWalk.Run,
    ["delta"] = DeltaRoundTrip.Run,
    ["hud"] = Hud.Run,
    ["idle"] = IdleTick.Run,
    ["commands"] = CommandTick.Run,
    ["path"] = PathSearch.Run,
    ["transport"] = TransportDelay.Run,
    ["crowd"] = Crowd.Run,
    ["server"] = ServerLoad.Run,
    ["saving"] = Saving.Run,
    ["players"] = ThousandPlayers.Run,
    ["empty"] = EmptyPlaces.Run,
    ["field"] = FieldTick.Run,
    ["refs"] = RefsLoad.Run,
    ["start"] = Start.Run,
    ["packs"] = PackFights.Run,
    ["duels"] = Duels.Run,
};

// The list pattern takes exactly one argument, so none or two end here, as does "Path", because
// the keys are compared with their case.
if (args is not [var name] || !measurements.TryGetValue(name, out var run))
{
    Console.WriteLine($"Name a measurement: {string.Join(", ", measurements.Keys)}");
    return 1;
}

run();
// 0 says that Run returned, which Start.Run also does when it could not measure.
return 0;
