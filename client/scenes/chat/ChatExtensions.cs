using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Reads what the server writes into a chat.</summary>
internal static class ChatExtensions
{
    private const string Open = "<noparse>";
    private const string Close = "</noparse>";

    /// <summary>What has happened, in the player's language; null for something that a player wrote.</summary>
    public static string? DescribeEvent(this ITarvexChatEntity entry) => entry switch
    {
        { joinedClanMessage: { } joined } => Describe(Terms.UiChatJoined, joined.user),
        { leftClanMessage: { } left } => Describe(Terms.UiChatLeft, left.user),
        { steppedInPooMessage: { } stepped } => Describe(Terms.UiChatSteppedInPoo, stepped.user, stepped.maker),
        { enteredLocationMessage: { } entered } => Describe(Terms.UiChatEnteredLoc, entered.user),
        { leveledUpMessage: { } leveled } => Describe(Terms.UiChatLeveledUp, leveled.user, leveled.level.ToPooledString()),
        { diedMessage: { } died } => entry.space.refs.pinInfo[died.pinId]?.GetName() is not { } place ? null
            : died.killer.Length > 0 ? Describe(Terms.UiChatKilledByPlayer, died.user, died.killer, place)
            : Describe(Terms.UiChatDied, died.user, place),
        _ => null,
    };

    public static ChatDecor GetChatDecor(this ITarvexChatEntity entry) =>
        entry.space.refs.itemInfo[entry.decoration?.itemId ?? 0]?.fake?.type switch
        {
            FakeItemType.Chat2 => ChatDecor.Chat2,
            FakeItemType.Chat3 => ChatDecor.Chat3,
            FakeItemType.Chat4 => ChatDecor.Chat4,
            FakeItemType.Chat5 => ChatDecor.Chat5,
            _ => ChatDecor.Simple,
        };

    /// <summary>Marks up a player's text so that no tag in it counts.</summary>
    public static string EscapeMessage(this string text)
    {
        // Again and again: removing a tag can join the parts around it into a new one.
        while (text.Contains(Open) || text.Contains(Close))
            text = text.Replace(Open, "").Replace(Close, "");
        return Open + text + Close;
    }

    private static string Describe(string term, params ReadOnlySpan<string> names)
    {
        var values = new object[names.Length];
        for (var i = 0; i < names.Length; i++)
            values[i] = names[i].EscapeMessage().Bold();
        return Lang.Tr(term, values);
    }
}
