/*
 * Overwrites a player's trade totals or clears the day's trade counts. Both systems do nothing for
 * a player without a tradeComp, and both assign its fields directly and then call MarkChanged.
 */
namespace Tarvex.Server;

/// <summary>Sets what the player has traded in all. What is more than before counts for the next level of the trading post, too.</summary>
public sealed class AdminSetTradeParamsSystem(ServerUser user) : ServerCommandSystem<InputAdminSetTradeParamsComponent>(user)
{
    protected override void Execute(InputAdminSetTradeParamsComponent command)
    {
        if (_user.entity.tradeComp is not { } trade)
            return;

        // These four lines must run before the totals are overwritten, because Raise compares the
        // new total with the old one. With 100 earned in all and 40 on this level, a new total of
        // 150 makes the level's share 90, while 80 leaves it at 40.
        trade.thisLevelBollarsEarned = Raise(trade.thisLevelBollarsEarned, trade.bollarsEarned, command.bollarsEarned);
        trade.thisLevelBollarsSpent = Raise(trade.thisLevelBollarsSpent, trade.bollarsSpent, command.bollarsSpent);
        trade.thisLevelTradesBought = Raise(trade.thisLevelTradesBought, trade.tradesBought, command.tradesBought);
        trade.thisLevelTradesSold = Raise(trade.thisLevelTradesSold, trade.tradesSold, command.tradesSold);
        (trade.bollarsEarned, trade.bollarsSpent) = (command.bollarsEarned, command.bollarsSpent);
        (trade.tradesBought, trade.tradesSold) = (command.tradesBought, command.tradesSold);
        trade.MarkChanged();
    }

    /// <summary>
    /// The subtraction happens only when the total grows, so the unsigned difference cannot wrap
    /// around.
    /// </summary>
    private static uint Raise(uint ofLevel, uint before, uint now) =>
        now > before ? UserExtensions.AddUpTo(ofLevel, now - before) : ofLevel;
}

public sealed class AdminResetDailyTradeParamsSystem(ServerUser user) : ServerCommandSystem<InputAdminResetDailyTradeParamsComponent>(user)
{
    protected override void Execute(InputAdminResetDailyTradeParamsComponent command)
    {
        if (_user.entity.tradeComp is not { } trade)
            return;

        (trade.dayTradesPosted, trade.dayTradesBought) = (0, 0);
        trade.MarkChanged();
    }
}
