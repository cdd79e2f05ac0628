/*
 * Checks whether a player may change the name and how many ticks are left, by giving pin 1 an
 * ident, setting the timer that far from the current tick and asking the user entity.
 */
using Result = Tarvex.Core.UserExtensions.CanChangeNameResult;

namespace Tarvex.Core.Tests;

public class NameChangeTests
{
    // The pin, whether the player is inside, and the ticks until the next change is due.
    [TestCase("arena_tier_2", true, 0, Result.WrongLocation)]
    [TestCase("arena_tier_2", true, 5, Result.WrongLocation, Description = "the place counts first")]
    [TestCase("arena_tier_2", false, 0, Result.Ok)]
    [TestCase("farm_1", true, 0, Result.Ok)]
    [TestCase("farm_1", true, 1, Result.Timeout)]
    [TestCase("farm_1", true, -1, Result.Ok)]
    public void PlayersChangeTheirNamesNowAndThen(string pin, bool isInside, int ticks, Result result)
    {
        var game = new TestGame(PinKind.Match, refs => refs.pinInfoSpace.GetEntity(1)!.SetIdentInfo(pin));
        var user = game.AddPlayer().entity.SetNameChangeTimer(game.currentTick + ticks);
        if (!isInside)
            user.RemoveLocationComp();
        // The ticks left are compared even when the place refuses, and a timer already past counts
        // as 0: -1 gives Ok and 0.
        Assert.That((user.CanChangeName(), (uint)user.TimeoutToNameChange()), Is.EqualTo((result, (uint)Math.Max(0, ticks))));
    }
}
