/*
 * Turns each tracked event into a block of text and logs it in one piece. Track and TrackEconomy
 * both begin with Describe, add what only they know, and end with Write. They share a single
 * StringBuilder, so calls must not overlap, and each has to finish with Write before the next
 * begins.
 */
using System.Text;
using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>Writes each event of the server to the log, for developers to read.</summary>
public sealed class ConsoleTracker(ITarvexCore core, IQzLogger logger) : ITarvexTracker, ITarvexEconomyTracker
{
    private readonly StringBuilder _text = new(capacity: 1024);

    public void Track(in TrackEvent trackEvent, in TrackEnvironment trackEnvironment, TrackSecond? trackSecond)
    {
        Describe(trackEvent, trackEnvironment);
        // Without a second player the block ends after the event's own values.
        if (trackSecond is { } second)
        {
            Add(
                ("second power", second.power), ("second level", second.level), ("second payments", second.payments),
                ("second clan players on loc", second.clanPlayersOnLoc), ("second clan power on loc", second.clanPowerOnLoc),
                ("second clan entry counter", second.entryCounter), ("second clan entry timestamp", second.entryTime),
                ("second clan death counter", second.deathCounter));
        }

        Write();
    }

    public void TrackEconomy(in TrackEvent trackEvent, in TrackEnvironment trackEnvironment, in TrackEconomy trackEconomy)
    {
        var economy = trackEconomy;
        Describe(trackEvent, trackEnvironment);
        _text.AppendLine("Economy: ");
        Add(
            ("bollars", economy.bollars), ("forsale", economy.sale), ("weapon", economy.weapon), ("armor", economy.armor),
            ("grenades", economy.grenade), ("heal", economy.heal), ("food", economy.food), ("books", economy.book), ("resources", economy.resource));
        Write();
    }

    /// <summary>
    /// Only appends to the buffer. The caller must call Write afterwards, or the text would run
    /// into the next event.
    /// </summary>
    private void Describe(in TrackEvent happened, in TrackEnvironment around)
    {
        // Before there is an auth the id is null, and the line holds just the label.
        _text.AppendLine($"User: {core.world.me.auth?.id.ToZBase32()}");
        // These bollars and chaching stand above the action and tell what the player has. The same
        // names below it belong to the event.
        Add(
            ("bollars", around.bollars), ("chaching", around.chaching), ("level", around.level), ("pin", around.pin), ("power", around.power),
            ("clan players", around.clanPlayers), ("clan players on loc", around.clanPlayersOnLoc), ("clan power on loc", around.clanPowerOnLoc));
        _text.AppendLine($"Action: {happened.group}.{happened.action}");
        Add(
            ("target", happened.target), ("item", happened.item), ("item_ext", happened.itemExt), ("tier", happened.tier), ("value", happened.value),
            ("bollars", happened.bollars), ("chaching", happened.chaching));
    }

    /// <summary>Adds a line for each value that is known.</summary>
    private void Add(params ReadOnlySpan<(string name, int? value)> values)
    {
        foreach (var (name, value) in values)
        {
            // Null leaves the line out, but zero is a known value: a tier of 0 gives "tier: 0".
            if (value is { } known)
                _text.AppendLine($"  {name}: {known}");
        }
    }

    private void Write()
    {
        logger.Log(_text.ToString());
        // The buffer is reused, so without this the next event would repeat this one.
        _text.Clear();
    }
}
