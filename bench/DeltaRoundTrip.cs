/*
 * Changes each place in one space, writes the delta to a stream and reads it into a second space
 * of the same size. JSON then writes and reads rows with the same ids and values, so both sides
 * make a full round trip. Stream and reader are made once and reused by each run.
 */
using System.Text.Json;
using Ostrel;

namespace Bench;

/// <summary>
/// Writes and reads a delta of 1,000 changed components. Wanted: nothing allocated, and at least 4 times faster than
/// System.Text.Json with the same data.
/// </summary>
internal static class DeltaRoundTrip
{
    private const int Count = 1000;

    private sealed record Row(uint id, int x, int y, int r);

    public static void Run()
    {
        var clock = new BenchClock();
        var source = new BenchSpace(clock, Count);
        var copy = new BenchSpace(clock, Count);
        var stream = new VeskWriteStream(256);
        var reader = new VeskReadStream(VeskSpan.empty);

        var delta = Measure.Of(5, () =>
        {
            // The tick moves on before the changes, so each run's changes belong to a tick of
            // their own.
            clock.currentTick += 1;
            foreach (var entity in source)
                entity.placeComp!.Set(entity.placeComp.x + 1, entity.placeComp.y, 90);

            stream.Reset();
            stream.WriteDelta(source);
            // Assign comes after WriteDelta because the span has to cover what this run has
            // written.
            reader.Assign(stream.span);
            copy.ReadFrom(reader);
        });

        var rows = source.Select(entity => new Row(entity.id, entity.placeComp!.x, entity.placeComp.y, entity.placeComp.r)).ToArray();
        var json = Measure.Of(1, () => JsonSerializer.Deserialize<Row[]>(JsonSerializer.SerializeToUtf8Bytes(rows)));

        Console.WriteLine($"json  {json}");
        Console.WriteLine($"delta {delta}: {json.us / delta.us:0.0} times faster, {stream.span.length} bytes");
    }
}
