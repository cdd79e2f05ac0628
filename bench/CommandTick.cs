/*
 * Compares two ways of filling one reused stream: writing bare fields by hand, and setting
 * commands on an input entity that then writes itself. The ratio of the two medians shows what the
 * entity and its components cost on top of the encoding.
 */
using Ostrel;
using Tarvex.Core;

namespace Bench;

/// <summary>Sets a tick's commands, writes them as a packet does and clears them. Wanted: nothing allocated.</summary>
internal static class CommandTick
{
    public static void Run()
    {
        var clock = new BenchClock();
        var input = new InputSpace(clock).CreateEntity();
        var stream = new VeskWriteStream(256);
        var guid = Guid.NewGuid();

        // The baseline writes the same move, attack, buy and guid values as the commands below,
        // without any entity.
        var plain = Measure.Of(100, () =>
        {
            stream.Reset();
            stream.WriteFixed((Fixed)0.6);
            stream.WriteFixed((Fixed)(-0.8));
            stream.WriteFixed((Fixed)4.5);
            stream.WriteLEB(12);
            stream.WriteLEB(5);
            stream.WriteGuid(guid);
            stream.WriteLEB(1);
            stream.WriteLEB(0);
        });
        var tick = Measure.Of(100, () =>
        {
            clock.currentTick += 1;
            input.SetMove((Fixed)0.6, (Fixed)(-0.8), (Fixed)4.5).SetAttack(12).SetReload().SetBuy(5, guid);
            input.EnsureSendEventComp().entries.Add((uint)ClientEvent.ServerSelected);

            stream.Reset();
            stream.WriteEntity(input);
            // Leaves the entity bare again, so that each run has to add its components anew, as
            // the first one did.
            input.RemoveAllComponents();
        });

        Console.WriteLine($"fields alone {plain}");
        Console.WriteLine($"commands     {tick}: {tick.us / plain.us:0.0} times the fields");
    }
}
