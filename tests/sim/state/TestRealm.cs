/*
 * Gives tests a realm with reference tables, locations and a clock that moves when NextTick is
 * called. Spaces take it as both realm and clock. Dumps turns a component or a whole space into
 * JSON text, which tests compare as one string.
 */
namespace Tarvex.Core.Tests;

/// <summary>A world without users, for spaces to live in. Time passes only when the test says so.</summary>
internal sealed class TestRealm : IRealm, ITicking
{
    public const uint LocationInfoId = 7;

    public TestRealm()
    {
        // Property initializers run before this body, so refs is already there. A field cannot be
        // built without this size.
        refs.locationInfoSpace.EnsureEntity(LocationInfoId).SetSize(w: 20, h: 10);
        locations = new LocationSpace(this, this);
    }

    public Tick currentTick { get; private set; } = (Tick)1;
    public IQzLogger logger { get; } = new TestLogger();
    public TarvexRefsWorld refs { get; } = new();
    public LocationSpace locations { get; }

    public void NextTick() => currentTick += 1;

    public LocationEntity AddLocation() => locations.CreateEntity().SetInfo(LocationInfoId);

    /// <summary>
    /// Without users there is nothing to find, so both halves are null.
    /// </summary>
    public (FieldSpace? space, FieldEntity? agent) GetCurrentFieldSpace(UserEntity user) => default;
    public IUser? GetUser(Guid guid) => null;
    public IClan? GetClan(Guid guid) => null;
}

internal static class Dumps
{
    public static string Dump(this IVeskStructuredSerializable component)
    {
        var stream = new VeskJsonWriteStream(256);
        component.WriteTo(stream);
        return stream.ToString();
    }

    public static string Dump(this IReadOnlySpace space)
    {
        var stream = new VeskJsonWriteStream(4096);
        stream.WriteSpace(space);
        return stream.ToString();
    }
}
