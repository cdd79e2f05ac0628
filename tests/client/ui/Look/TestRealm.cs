/*
 * Gives UserSpace the world it asks for: the tick stays at 1, lookups of users, clans and fields
 * find nothing, and refs is there for tests to fill.
 */
using Ostrel;
using Ostrel.Testing;
using Tarvex.Core;

namespace Game.Tests.ui.Look;

/// <summary>A world with rules but without people.</summary>
internal sealed class TestRealm : IRealm, Ostrel.ITicking
{
    public Tick currentTick => (Tick)1;
    public IQzLogger logger { get; } = new TestLogger();
    public TarvexRefsWorld refs { get; } = new();

    public (FieldSpace? space, FieldEntity? agent) GetCurrentFieldSpace(UserEntity user) => default;
    public IUser? GetUser(Guid guid) => null;
    public IClan? GetClan(Guid guid) => null;
}
