/*
 * Pins the exact bytes and the JSON dump of components, so a change in field order, number width
 * or enum value breaks a case. Form fills one instance and leaves a second one blank. The test
 * writes the first, compares hex and dump, then reads the bytes into the second and expects the
 * same dump. The stack cases go through the same check with two different inventory types.
 */
namespace Tarvex.Core.Tests;

/// <summary>The bytes are those of the wire and of saved games.</summary>
public class ComponentFormTests
{
    private const string NoGuid = "00000000000000000000000000000000";

    /// <summary>
    /// All sixteen bytes differ, so a swap in their order shows.
    /// </summary>
    private static readonly Guid SomeGuid = new("00112233-4455-6677-8899-aabbccddeeff");

    private static IEnumerable<TestCaseData> Forms()
    {
        // A Tick takes four bytes, low byte first: 1000 is 0x03E8, hence E8 03 00 00.
        yield return Form<InputMetaComponent>(c => c.Set((Tick)1000), "E8030000", """{"serverTick":1000}""");
        // Fixed goes out as hundredths in a signed number of variable length, seven bits a byte:
        // 0.6 is 60 or 3C, -0.8 is -80 or B0 7F, and 4.5 is 450 or C2 03.
        yield return Form<InputMoveComponent>(
            c => c.Set((Fixed)0.6, (Fixed)(-0.8), (Fixed)4.5), "3CB07FC203", """{"dx":0.6,"dy":-0.8,"vel":4.5}""");
        yield return Form<InputReloadComponent>(_ => { }, "", "{}");
        // The length before a text counts UTF-8 bytes, not characters: "é" is one character but
        // gives 02. A Guid's first three groups are written low byte first.
        yield return Form<InputCheckNameComponent>(
            c => c.Set("é", SomeGuid), "02C3A9" + "33221100554477668899AABBCCDDEEFF", $$"""{"name":"é","guid":"{{SomeGuid.ToZBase32()}}"}""");
        // A list starts with its count; 300 then needs two bytes, AC 02.
        yield return Form<InputSendEventComponent>(c => c.entries.AddRange([0, 300]), "0200AC02", """{"entries":[0,300]}""");
        yield return Form<InputTakeLeaderboardPersonalRewardComponent>(
            c => c.Set(-1, Guid.Empty), "7F" + NoGuid, """{"index":-1,"guid":"yyyyyyyyyyyyyyyyyyyyyyyyyy"}""");
        yield return Form<InputAdminSetAbComponent>(c => c.Set(AbTestName.BlockingTutor, AbGroup.B), "0102", """{"test":1,"group":2}""");

        yield return Form<FieldActivitySlotComponent>(
            c => c.Set(12, InventoryCode.UserInventory, 3, 1001), "0C0203E907", """{"target":12,"mode":2,"slot":3,"item":1001}""");
        yield return Form<FieldObstacleComponent>(
            c => c.Set((Fixed)1.5, (Fixed)0.5, FixedArea.Shape.Circle, NavGridMask.Wall), "9601320107", """{"rx":1.5,"ry":0.5,"shape":1,"mask":7}""");
        // The damage is stored as four parallel lists, each with its own count, and not as one
        // record per hit.
        yield return Form<FieldDamageComponent>(
            c => c.Add(new Damage(7, 300, 201, DamageKind.IgnoreArmor)),
            "0107" + "01AC02" + "01C901" + "0108", """{"sources":[7],"amounts":[300],"weapons":[201],"kinds":[8]}""");
        yield return Form<FieldEventPropChangedComponent>(c => c.Set(PropType.Health, -25), "0067", """{"propType":0,"amount":-25}""");
        yield return Form<UserLookComponent>(
            c => c.Set(Gender.Female, 1, 2, 3, 4), "0101020304", """{"gender":1,"face":1,"skinColor":2,"woolColor":3,"hairColor":4}""");
        // The two numbers are coded differently: -5 is signed and becomes 7B, while 100 fits into
        // the single byte 64 because max is unsigned. Signed, it would need a second byte.
        yield return Form<UserHealthComponent>(c => c.Set(-5, 100), "7B64", """{"val":-5,"max":100}""");
        yield return Form<LocationMatchComponent>(
            c => c.Fill(5, (Tick)9, ["a", ""]), "05" + "09000000" + "02016100", """{"infoId":5,"expireTick":9,"nicks":["a",""]}""");
        // These two enums take two bytes each, low byte first, where the enums above take one.
        yield return Form<TrackActionComponent>(
            c => c.Set(TrackGroup.Bank_Real, TrackAction.Done), "16000C00", """{"group":22,"name":12}""");

        yield return Form<BankInfoAccountComponent>(
            c => c.Set(300, (Tick)36000), "AC02A08C0000", """{"capacity":300,"refillPeriod":36000}""");
        yield return Form<BankInfoDeathCondComponent>(
            c => (c.pins, c.causes).Fill([5, 9], [2, 3]), "020509020203", """{"pins":[5,9],"causes":[2,3]}""");
        // Two empty lists and two empty texts still cost a zero byte each.
        yield return Form<PinInfoStage1Component>(
            _ => { }, "00000000", """{"fields":[],"chunkScripts":[],"sharedScript":"","miniBossScript":""}""");

        // The guid comes last on the wire and first in dumps.
        yield return Form<ClanInfo>(
            c => (c.name, c.image, c.size, c.guid) = ("a", ClanImage.Third, 300, Guid.Empty),
            "0161" + "02" + "00" + "AC02" + "00" + "00" + NoGuid,
            """{"id":"yyyyyyyyyyyyyyyyyyyyyyyyyy","name":"a","image":2,"access":0,"size":300,"capacity":0,"status":0}""");
        // Here the guid leads on the wire too, unlike in ClanInfo.
        yield return Form<ClanInvite>(
            c => c.clanName = "a",
            NoGuid + "0161" + "000000", """{"clanId":"yyyyyyyyyyyyyyyyyyyyyyyyyy","clan":"a","size":0,"capacity":0,"image":0}""");
    }

    [TestCaseSource(nameof(Forms))]
    public void AComponentIsWrittenAndReadBack(IVeskSerializable written, IVeskSerializable read, string bytes, string json)
    {
        var stream = new VeskWriteStream(16);
        written.WriteTo(stream);
        Assert.That(stream.span.ToString(), Is.EqualTo(bytes));
        Assert.That(written.Dump(), Is.EqualTo(json));

        var reader = new VeskReadStream(stream.span);
        read.ReadFrom(reader);
        // Reading must use up exactly what was written; a byte left over would shift whatever
        // follows in a longer stream.
        Assert.That(reader.bytesLeft, Is.Zero);
        Assert.That(read.Dump(), Is.EqualTo(json));
    }

    /// <summary>
    /// A stack is its id, a byte of flags and then just the fields flagged. The count is left out
    /// when it is 1 for a real id or 0 for id 0, so 201 with 1 is C9 01 00, but 5 with 0 is 05 01
    /// 00. With all three, flags are 07 and durability 80 (50) precedes charge 5.
    /// </summary>
    [TestCase(0u, 0u, 0, 0, "0000", """{"id":0}""")]
    [TestCase(201u, 1u, 0, 0, "C90100", """{"id":201}""")]
    [TestCase(5u, 0u, 0, 0, "050100", """{"id":5,"n":0}""")]
    [TestCase(0u, 3u, 0, 0, "000103", """{"id":0,"n":3}""")]
    [TestCase(12u, 3u, 5, 80, "0C07035005", """{"id":12,"n":3,"dur":80,"crg":5}""")]
    public void AStackOmitsWhatGoesWithoutSaying(uint id, uint count, int charge, int durability, string bytes, string json)
    {
        var user = new UserInventoryComponent();
        user.container.SetSize(2);
        user.container.slots[1].Set(new InventoryStack(id, count, (ushort)charge, (ushort)durability));

        // Written by the user's component and read by the field's, since both must share one form.
        // Slot 0 stays empty and gives the 0000 after the size.
        AComponentIsWrittenAndReadBack(user, new FieldInventoryComponent(), "02" + "0000" + bytes, $$"""{"size":2,"0":{"id":0},"1":{{json}}}""");
    }

    /// <summary>
    /// Filling happens while the cases are listed, before any test runs. The bytes in the display
    /// name tell apart cases of one type.
    /// </summary>
    private static TestCaseData Form<T>(Action<T> fill, string bytes, string json) where T : class, IVeskSerializable, new()
    {
        var written = new T();
        fill(written);
        return new TestCaseData(written, new T(), bytes, json).SetArgDisplayNames(typeof(T).Name, bytes);
    }
}

file static class ListExtensions
{
    /// <summary>
    /// The tuple holds references, so adding here fills the component's own lists.
    /// </summary>
    public static void Fill(this (List<uint> numbers, List<byte> bytes) lists, uint[] numbers, byte[] bytes)
    {
        lists.numbers.AddRange(numbers);
        lists.bytes.AddRange(bytes);
    }
}
