/*
 * Watches the chat panel of a place inside a running game. OpenChat fills the place's buffer on
 * the server, opens the panel and turns the wheel; the tests then add lines or type one and look
 * at where the rows are. Each line begins with its number from _lines, by which FindPlace picks
 * out its row again.
 */
using System.Numerics;
using Game.Tests.arena;
using Tarvex.Testing;
using Vessel.Input;

namespace Game.Tests.scenes;

/// <summary>The open chat of a place, in which others talk.</summary>
public sealed class ChatPanelTests : PlayerTests
{
    private int _lines;

    private ChatView chat => arena.parent!.sceneObject.Get<ArenaSceneView>()!.chatView;

    /// <param name="turns">Of the wheel, towards older lines.</param>
    /// <param name="places">How many a line has on the screen while others come: with two, it moves up at once and then rests.</param>
    [TestCase(3, 0, 1, Description = "there is room left")]
    [TestCase(30, 0, 2)]
    [TestCase(30, 2, 1, Description = "whoever reads old lines goes on reading them")]
    [TestCase(60, 2, 1, Description = "also while the oldest go")]
    public void LinesDoNotHop(int lines, int turns, int places)
    {
        OpenChat(lines, turns);
        var (watched, seen) = (_lines - 3, new List<float>());
        _game.server.Change(() =>
        {
            Say();
            Say();
        });
        for (var ms = 0; ms < 1000; ms += 20)
        {
            _game.Run(ms: 20);
            seen.Add(FindPlace(watched));
        }

        Assert.That(seen.Distinct().Count(), Is.EqualTo(places), string.Join(' ', seen));
    }

    [Test]
    public void WhoeverSaysSomethingSeesIt()
    {
        OpenChat(lines: 30, turns: 2);
        Controls.input.typed.AddRange("Hello");
        Controls.input.pressed.Add(Key.Enter);
        _game.Run(ms: 20);
        Controls.input.Clear();
        _game.Run(ms: 500);
        var list = chat.openedLocChatList;
        Assert.That(list.container.children.Last(row => row.isActive).Get<ChatTextRowView>()!.message.text, Does.Contain("Hello"));
        // OpenChat had scrolled two turns towards older lines; sending must bring the offset back
        // to zero.
        Assert.That(list.sceneObject.rect.anchoredPosition.Y, Is.Zero);
    }

    private void OpenChat(int lines, int turns)
    {
        _game.Change(_ => _game.user.SkipStory());
        GoHome();
        for (var i = 0; i < lines; i++)
        {
            _game.server.Change(Say);
            _game.Run(ms: 100);
        }

        Click(chat.openButton);
        _game.Run(ms: 300);
        // The pointer must lie over the list for the wheel to reach it. The wheel is reset after
        // one short run, or it would go on scrolling.
        Controls.input.pointer = PlaceOf(chat.openedLocChatList.transform.parent!);
        Controls.input.wheel = new Vector2(0, turns);
        _game.Run(ms: 20);
        Controls.input.wheel = default;
    }

    /// <summary>
    /// Rounded, so that fractions do not count as a hop. Single throws unless just one visible row
    /// has the number.
    /// </summary>
    private float FindPlace(int line) => MathF.Round(PlaceOf(chat.openedLocChatList.container.children
        .Single(row => row.isActive && row.Get<ChatTextRowView>()!.message.text.Contains($"{line}:")).transform).Y);

    private void Say() => field.location.EnsureChatComp().buffer.Next().SetMessage("Lena", $"{_lines++}: " + new string('m', _lines % 3 * 30));
}
