/*
 * Gives the clan tests an IClan with real spaces and quick ways to add members. Adding a user
 * changes the member list but not that user's own entity.
 */
namespace Tarvex.Core.Tests;

/// <summary>A clan that nobody has joined yet.</summary>
public sealed class TestClan(TestGame game) : IClan
{
    public ClanEntity entity { get; } = new ClanSpace(game, game).CreateEntity();
    public ClanMemberSpace memberSpace { get; } = new(game, game);
    public BuildingSpace buildingSpace { get; } = new(game, game);

    public void Add(Guid user, ClanMemberRole role = ClanMemberRole.User) => memberSpace.CreateEntity().SetUser(user, role, "", 1);

    public void AddStrangers(int count)
    {
        for (var i = 0; i < count; i++)
            Add(Guid.NewGuid());
    }
}
