/*
 * Checks the two ways a leaderboard pays: personal rewards for points summed over the boards, and
 * rewards for a place on one board. The initializer sets up the groups, thresholds and recipes
 * that both tests read. One test fills the user's leaderboard component, the other the component
 * with the final places.
 */
using static Tarvex.Core.UserExtensions.LeaderboardPersonalRewardStatus;

namespace Tarvex.Core.Tests;

/// <summary>A group with two leaderboards and two rewards on the way, and one with nothing.</summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class LeaderboardTests
{
    private const uint Group = 1;
    private const uint EmptyGroup = 2;

    private readonly TestGame _game = new(addRefs: refs =>
    {
        refs.recipeInfoSpace.EnsureEntity(1).EnsureRecipeComp().Fill("sword");
        refs.recipeInfoSpace.EnsureEntity(2).EnsureRecipeComp().Fill("apple");
        refs.leaderboardGroupInfoSpace.EnsureEntity(EmptyGroup);
        var group = refs.leaderboardGroupInfoSpace.EnsureEntity(Group);
        var personal = group.EnsurePersonalRewardComp();
        // Points and recipes are parallel lists, as are places and recipes below: 10 points go
        // with recipe 1, 20 with recipe 2.
        personal.points.AddRange([10, 20]);
        personal.recipes.AddRange([1, 2]);

        var boards = group.EnsureLeaderboardInfoSubspaceComp().space;
        boards.EnsureEntity(1);
        var reward = boards.EnsureEntity(2).EnsureRewardComp();
        reward.places.AddRange([3, 10, 50]);
        // Recipe 99 is not defined above, which gives the case of a reached place without a
        // reward.
        reward.recipes.AddRange([1, 2, 99]);
    });

    private readonly UserEntity _user;

    public LeaderboardTests() => _user = _game.AddPlayer().entity;

    /// <summary>
    /// The second board always adds 5, so 15 reaches the threshold of 20 and 14 stops at 19. Bit n
    /// of the mask marks reward n as taken, but points are checked before it: 14 with the bit set
    /// is still NotEnoughPoints. A group without rewards answers before the index is checked.
    /// </summary>
    [TestCase(Group, 1, 15u, 0b01, Available)]
    [TestCase(Group, 1, 15u, 0b10, Taken)]
    [TestCase(Group, 1, 14u, 0b10, NotEnoughPoints)]
    [TestCase(Group, 2, 0u, 0b111, WrongIndex)]
    [TestCase(Group, -1, 0u, 0b111, WrongIndex)]
    [TestCase(EmptyGroup, 2, 0u, 0, NoReward)]
    [TestCase(3u, 2, 0u, 0, NoReward)]
    [TestCase(null, 2, 0u, 0, NoLeaderboards)]
    public void PointsOfAllLeaderboardsEarnRewards(
        uint? group, int index, uint points, int mask, UserExtensions.LeaderboardPersonalRewardStatus status)
    {
        if (group is { } id)
        {
            var leaderboard = _user.EnsureLeaderboardComp();
            (leaderboard.groupId, leaderboard.personalRewardMask) = (id, mask);
            leaderboard.points.AddRange([points, 5]);
        }

        Assert.That(_user.GetLeaderboardPersonalRewardStatus(index), Is.EqualTo(status));
    }

    /// <summary>
    /// A listed place is the last one its reward covers: 1 to 3 give the sword, 4 to 10 the apple.
    /// The index counts from 0, so 1 means the second board.
    /// </summary>
    [TestCase(1, 1u, "sword")]
    [TestCase(1, 3u, "sword")]
    [TestCase(1, 4u, "apple")]
    [TestCase(1, 50u, null, Description = "its recipe is missing")]
    [TestCase(1, 51u, null)]
    [TestCase(1, 0u, null, Description = "no place")]
    [TestCase(0, 1u, null, Description = "a leaderboard without rewards")]
    [TestCase(2, 1u, null, Description = "no such leaderboard")]
    public void GoodPlacesAreRewarded(int index, uint place, string? reward)
    {
        Assert.That(_user.GetLeaderboardReward(index), Is.Null);
        var result = _user.EnsureLeaderboardRewardComp();
        result.groupId = Group;
        // Both boards get the same place, so the index alone decides the outcome.
        result.places.AddRange([place, place]);
        Assert.That(_user.GetLeaderboardReward(index)?.stacks.Single().itemId, Is.EqualTo(reward is null ? null : TestItems.IdOf(reward)));
    }
}
