using static Tarvex.Core.UserExtensions.CanMatchRegisterResult;

namespace Tarvex.Core.Tests;

public class MatchTests
{
    [TestCase(5u, "", 10u, Ok)]
    [TestCase(5u, "", 0u, Ok, Description = "equipment without slots")]
    [TestCase(5u, "sword", 10u, HighTier)]
    [TestCase(4u, "sword", 10u, LowLevel)]
    public void MatchesHaveLimits(uint level, string equipment, uint slots, UserExtensions.CanMatchRegisterResult result)
    {
        var game = new TestGame(PinKind.MatchLobby, refs => refs.matchInfoSpace.EnsureEntity(1).SetLimits(tier: 2, level: 5));
        var user = game.AddPlayer().entity.SetGrowth(0, level);
        user.equipmentComp!.slots.Fill(equipment);
        user.equipmentComp.container.SetSize(slots);
        Assert.That(user.CanMatchRegister(game.refs.matchInfo[1]!), Is.EqualTo(result));
    }
}
