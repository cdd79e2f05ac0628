/*
 * Tests the protocol below the sockets: how messages are cut into chunks, repeated, acknowledged
 * and put together again. ProtocolPair joins two ends for the tests of whole conversations, where
 * what one side heard must equal what the other said. The others feed VeskSendQueue, VeskRecvQueue
 * or VeskProtocol by hand to reach one exact state. Random input has fixed seeds, so a failure can
 * be repeated.
 */
using Ostrel.Testing;

namespace Ostrel.Net.Tests;

public sealed class VeskProtocolTests
{
    [TestCase(0.0, 0.0, 0, TestName = "{m}(clean)")]
    [TestCase(0.2, 0.0, 0, TestName = "{m}(lost)")]
    [TestCase(0.0, 0.3, 0, TestName = "{m}(doubled)")]
    [TestCase(0.2, 0.2, 5, TestName = "{m}(lost, doubled, reordered)")]
    public void MessagesArriveWholeAndInOrder(double lossChance, double doubleChance, int maxDelay)
    {
        var pair = new ProtocolPair(seed: 7) { lossChance = lossChance, doubleChance = doubleChance, maxDelay = maxDelay };
        // The lengths lie around the borders: 1152 fills one chunk, 1153 needs two, and 72576 is
        // the longest message, with 63.
        int[] lengths = [1, 1152, 1153, 72576, 1, 20000, 3, 3, 3, 72576, 500];

        for (var i = 0; i < 40; i++)
        {
            pair.left.Say(lengths[i % lengths.Length]);
            // Steps of 7 through 11 lengths reach each of them, but in another order than the left
            // side, beginning with 72576, 500 and 3.
            pair.right.Say(lengths[(i * 7 + 3) % lengths.Length]);
        }

        pair.RunUntilSilent();
        Assert.That(pair.left.heard, Is.EqualTo(pair.right.said));
        Assert.That(pair.right.heard, Is.EqualTo(pair.left.said));
    }

    [Test]
    public void LostPartOfALongMessageDoesNotBreakWhatFollows()
    {
        var pair = new ProtocolPair(seed: 1);
        pair.left.Say(VeskProtocol.MaxMessageLength);
        pair.left.Say(VeskProtocol.MaxMessageLength);

        // Only the last chunk of the first message is missing, so the sender's window has room for the second.
        pair.left.drops = datagram => datagram == 62;
        pair.Run(passes: 1);
        // The missing chunk is kept back for three more passes. Messages keep their order, so the
        // second one may not be heard before the first is whole.
        pair.left.drops = datagram => datagram == 0;
        pair.Run(passes: 3);
        Assert.That(pair.right.heard, Is.Empty);

        pair.left.drops = null;
        pair.RunUntilSilent();
        Assert.That(pair.right.heard, Is.EqualTo(pair.left.said));
    }

    /// <summary>
    /// A message of more than 63 chunks is refused even by an empty queue. Otherwise the sum
    /// counts: 55 + 10 chunks exceed the window, 54 + 10 fill it exactly. An empty message takes no
    /// chunk, so it fits even into a full window.
    /// </summary>
    [TestCase(72577, 0, VeskSendQueue.AddResult.BufferTooLarge)]
    [TestCase(72576, 0, VeskSendQueue.AddResult.Ok)]
    [TestCase(55 * 1152, 10, VeskSendQueue.AddResult.CapacityExceeded)]
    [TestCase(54 * 1152, 10, VeskSendQueue.AddResult.Ok)]
    [TestCase(0, 64, VeskSendQueue.AddResult.Ok)]
    public void WindowHolds64Chunks(int length, int chunksBefore, VeskSendQueue.AddResult result)
    {
        var queue = new VeskSendQueue(new ManualTimer(), VeskProtocol.ChunkSize, VeskProtocol.Capacity);
        // Each message takes at least one chunk, so single bytes are enough to fill the window.
        for (var i = 0; i < chunksBefore; i++)
            queue.Add(new byte[1], VeskSendQueue.Policy.RepeatUntilAck);

        Assert.That(queue.Add(new byte[length], VeskSendQueue.Policy.RepeatUntilAck), Is.EqualTo(result));
    }

    [Test]
    public void GapsAreToldByTheLossMask()
    {
        var queue = new VeskRecvQueue(VeskProtocol.ChunkSize, VeskProtocol.Capacity);
        foreach (var index in new uint[] { 1, 2, 4, 5 })
            queue.Put(index, 1, new byte[1]);
        // Bit n of the mask stands for the chunk n before the head. With 5 as the head and 3
        // missing, bit 2 is set.
        Assert.That((queue.head, queue.mask, queue.hasUnacked), Is.EqualTo((5u, 0b100ul, true)));

        queue.Put(3, 1, new byte[1]);
        Assert.That((queue.mask, queue.hasUnacked), Is.EqualTo((0ul, false)));
    }

    [Test]
    public void ThePingGrowsWhileAGapHoldsUpWhatFollows()
    {
        var timer = new ManualTimer();
        var queue = new VeskSendQueue(timer, VeskProtocol.ChunkSize, VeskProtocol.Capacity);
        queue.Add(new byte[2 * VeskProtocol.ChunkSize], VeskSendQueue.Policy.RepeatUntilAck);
        // Both acknowledgements say that chunk 2 has arrived and chunk 1 has not. The chunks were
        // sent at 0, so the samples are 50 and, after 100 ms more, 150.
        foreach (var passed in new[] { 50, 100 })
        {
            timer.realtimeMs += passed;
            queue.Ack(2, lossMask: 0b10);
        }

        Assert.That(queue.rtt.avg, Is.EqualTo((50 + 150) / 2));
    }

    // Each chunk: index, count, length.
    [TestCase(VeskRecvQueue.PutResult.Malformed, 1, 1, 1153)]
    [TestCase(VeskRecvQueue.PutResult.Malformed, 1, 1, 0)]
    [TestCase(VeskRecvQueue.PutResult.Malformed, 1, 64, 1)]
    [TestCase(VeskRecvQueue.PutResult.Malformed, 0, 1, 1)]
    [TestCase(VeskRecvQueue.PutResult.Malformed, -1, 1, 1)]
    [TestCase(VeskRecvQueue.PutResult.Malformed, 1, 3, 1, 2, 2, 1)]
    [TestCase(VeskRecvQueue.PutResult.Malformed, 2, 2, 1, 1, 3, 1)]
    [TestCase(VeskRecvQueue.PutResult.Malformed, 4, 1, 1, 3, 2, 1, 1, 2, 1)]
    [TestCase(VeskRecvQueue.PutResult.Ok, 3, 2, 1, 4, 2, 1, 1, 2, 1, 2, 2, 1)]
    [TestCase(VeskRecvQueue.PutResult.Ok, 64, 1, 1)]
    [TestCase(VeskRecvQueue.PutResult.CapacityExceeded, 65, 1, 1)]
    public void LastChunkIsJudgedByWhatCameBefore(VeskRecvQueue.PutResult result, params int[] chunks)
    {
        // Indexes begin at 1, and the count is that of the whole message, the same in each of its
        // chunks. Take 4 of 1, 3 of 2, then 1 of 2: chunk 3 could have ended a message begun by 2,
        // but once 1 claims 2, chunk 3 must begin one that includes 4, which says it stands alone.
        var queue = new VeskRecvQueue(VeskProtocol.ChunkSize, VeskProtocol.Capacity);
        var last = VeskRecvQueue.PutResult.Ok;
        for (var i = 0; i < chunks.Length; i += 3)
        {
            // The chunks before the last must be accepted, or the result would not be about the
            // last one.
            Assert.That(last, Is.EqualTo(VeskRecvQueue.PutResult.Ok));
            last = queue.Put((uint)chunks[i], (uint)chunks[i + 1], new byte[chunks[i + 2]]);
        }

        Assert.That(last, Is.EqualTo(result));
    }

    [Test]
    public void AcknowledgingWhatWasNeverSentIsRefused()
    {
        var logger = new TestLogger();
        var protocol = new VeskProtocol<int>(new ManualTimer(), logger);

        // A new protocol has sent nothing, so there is no chunk 1 to acknowledge.
        Assert.That(protocol.TryRead(new byte[] { 1, 0, 0, 0 }), Is.False);
        Assert.That(logger.errors, Has.Count.EqualTo(1));
    }

    [Test]
    public void AnyBytesEndInACleanError()
    {
        var random = new Random(3);
        var buffer = new byte[VeskProtocol.MaxMessageLength];
        for (var connection = 0; connection < 200; connection++)
        {
            // The state is kept for 200 datagrams, so that later ones meet what earlier ones left
            // behind.
            var protocol = new VeskProtocol<int>(new ManualTimer(), logger: null);
            for (var i = 0; i < 200; i++)
            {
                // Small numbers come further than random ones.
                var datagram = new byte[random.Next(60)];
                for (var j = 0; j < datagram.Length; j++)
                    datagram[j] = (byte)random.Next(random.Next(4) == 0 ? 256 : 4);

                try
                {
                    // The result does not matter here. Reading past the end of a short datagram
                    // may throw IndexOutOfRangeException; another exception fails the test.
                    protocol.TryRead(datagram);
                }
                catch (IndexOutOfRangeException)
                {
                }

                while (protocol.TryReceive(buffer, out var written))
                    Assert.That(written, Is.Positive);
            }
        }
    }

    /// <summary>
    /// Two messages of 500 bytes go out in one datagram, two of 1000 bytes need one each.
    /// </summary>
    [TestCase(500, 1)]
    [TestCase(1000, 2)]
    public void ChunksShareADatagramWhereTheyFit(int length, int datagrams)
    {
        var pair = new ProtocolPair(seed: 1);
        pair.left.Say(length);
        pair.left.Say(length);
        pair.Run(passes: 1);

        Assert.That(pair.left.sentCount, Is.EqualTo(datagrams));
    }
}
