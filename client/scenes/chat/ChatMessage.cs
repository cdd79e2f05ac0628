using Ostrel;
using TarvexLib;

namespace Game;

public enum MessageSender
{
    /// <summary>Somebody in the same place.</summary>
    Default = 0,

    Me = 1,
    Clan = 2,
    System = 3,
}

/// <summary>One line of a chat.</summary>
/// <param name="tick">Zero for lines that we add ourselves.</param>
/// <param name="name">Who wrote it; empty if it tells what happened.</param>
public readonly record struct ChatMessage(Tick tick, string name, string msg, ChatDecor decor, MessageSender sender)
{
    /// <summary>Says that the player has arrived, which they know: it does not count as unread.</summary>
    public bool isOwnArrival { get; init; }
}
