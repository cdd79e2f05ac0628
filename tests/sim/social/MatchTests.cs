/*
 * Checks when a player may register for a match, in a new game for each case because the pin
 * differs. Being registered already is checked first, then standing in the lobby, then the level,
 * then the tier of the equipment.
 */
using static Tarvex.Core.UserExtensions.CanMatchRegisterResult;

namespace Tarvex.Core.Tests;

public class MatchTests
{
    [TestCase(5u, "", 10u, Ok)]
    [TestCase(5u, "", 0u, Ok, Description = "equipment without slots")]
    [TestCase(5u, "- boots", 10u, Ok)]
    [TestCase(5u, "boots sword", 10u, HighTier)]
    [TestCase(4u, "sword", 10u, LowLevel)]
    [TestCase(4u, "sword", 10u, NotInLobby, PinKind.Home)]
    [TestCase(4u, "sword", 10u, NotInLobby, PinKind.MatchLobby, false)]
    [TestCase(4u, "sword", 10u, NotOk, PinKind.Home, false, true)]
    [TestCase(5u, "", 10u, NotOk, PinKind.MatchLobby, true, true)]
    public void MatchesHaveLimits(
        uint level, string equipment, uint slots, UserExtensions.CanMatchRegisterResult result, PinKind pin = PinKind.MatchLobby, bool isInside = true,
        bool isRegistered = false)
    {
        var game = new TestGame(pin, refs =>
        {
            refs.matchInfoSpace.EnsureEntity(1).SetLimits(tier: 2, level: 5);
            refs.matchInfoSpace.EnsureEntity(2);
            // Boots at the limit of 2 still pass; adding the sword goes over it.
            refs.itemInfoSpace.GetEntity(TestItems.IdOf("boots"))!.SetTier(2);
        });
        var user = game.AddPlayer().entity.SetGrowth(0, level);
        user.equipmentComp!.slots.Fill(equipment);
        user.equipmentComp.container.SetSize(slots);
        if (!isInside)
            user.RemoveLocationComp();
        if (isRegistered)
            user.SetMatch(1, Tick.Zero);

        Assert.That(user.CanMatchRegister(game.refs.matchInfo[1]!), Is.EqualTo(result));
        // The second match has no limits, so LowLevel and HighTier turn into Ok while the other
        // refusals stay.
        Assert.That(user.CanMatchRegister(game.refs.matchInfo[2]!), Is.EqualTo(result is LowLevel or HighTier ? Ok : result), "a match without limits");
    }
}
