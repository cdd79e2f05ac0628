/*
 * Checks what ChatManager makes of a place's chat: unread counts, the player's own lines, refusals
 * and what remains after coming back or leaving. The counting test uses a small world without a
 * running game, where Write puts a line into the server world's buffer and calls Execute so that
 * the manager reads it. The longer test plays a whole game, because its messages must go to the
 * server and return. The last one checks the escaping of text alone.
 */
using Game.Tests.app;
using Game.Tests.ui;
using Tarvex.Core;
using TarvexLib;

namespace Game.Tests.scenes;

public sealed class ChatTests : CanvasTests
{
    private const uint Place = 1;

    private TarvexWorld _world = null!;
    private ChatManager _chat = null!;

    [SetUp]
    public void Enter()
    {
        _ = new TestLangs("Nobody hears you");
        var core = new TestMap().core;
        _world = (TarvexWorld)core.world;
        // Say and Arrive hand over only a name, so this one decides which lines are the player's
        // own.
        _world.myUser.SetName("Mira");
        _world.serverWorld.ticker.currentTick += 1;
        _chat = new ChatManager(core);
        _chat.Startup();
        _world.serverWorld.userSpace.EnsureEntity(1).SetLocation(Place, 1);
        _world.serverWorld.locationSpace.EnsureEntity(Place).EnsureChatComp();
    }

    [Test]
    public void OthersCountAsUnreadWhileTheChatIsClosed()
    {
        Say("Lena", "Hello");
        Say("Mira", "Hi");
        Arrive("Mira");
        Assert.That(_chat.locContent.newMsgCount, Is.EqualTo(1), "not the player's own words, nor that he has come");
        Arrive("Bruno");
        Assert.That(_chat.locContent.newMsgCount, Is.EqualTo(2));

        // Opening clears the count of 2, and Lena's next line does not raise it while this chat is
        // in view.
        _chat.OnChatChanged(isOpen: true);
        Say("Lena", "Do you hear me?");
        Assert.That(_chat.locContent.newMsgCount, Is.Zero);

        _chat.SetChatType(ChatType.Clan);
        Say("Lena", "Hey!");
        Assert.That(_chat.locContent.newMsgCount, Is.EqualTo(1), "the other chat is open");
        Assert.That(_chat.locContent.openedBuffer.Select(line => line.sender), Has.Exactly(1).EqualTo(MessageSender.Me));
    }

    [Test]
    public void OwnWordsComeBackFromTheServerOrAReasonDoes()
    {
        using var game = new TestGame();
        game.Start();
        game.RunUntil(() => game.flow.sceneManager is { isLoading: false, currentSceneType: SceneType.Arena });
        var chat = game.flow.chat;
        chat.SendMessage("Left yard is clear");
        // Index 0 is the newest line, so this waits until the player's message has come in.
        game.RunUntil(() => chat.locContent.openedBuffer.Get(0).sender == MessageSender.Me);
        Assert.That(chat.locContent.openedBuffer.Get(0).msg, Is.EqualTo("<noparse>Left yard is clear</noparse>"));

        // The server takes one a second. The others wait, and blanks say nothing.
        foreach (var text in new[] { "And the right one", "  ", "Süß, così, ça, ёлка" })
            chat.SendMessage(text);
        // The last text to be sent is awaited, so the earlier ones have had their turn. With the
        // first message that makes three own lines; the blank one adds none.
        game.RunUntil(() => chat.locContent.openedBuffer.Get(0).msg.Contains("ёлка"));
        Assert.That(chat.locContent.openedBuffer.Count(line => line.sender == MessageSender.Me), Is.EqualTo(3));

        ((UserEntity)game.core.world.me).SetChatBan();
        // No frame runs between sending and checking, so the refusal must be written on the client
        // at once.
        chat.SendMessage("Why?");
        Assert.That(chat.locContent.openedBuffer.Get(0).msg, Is.EqualTo(Lang.Tr(Terms.UiChatSendBan)));

        // The server tells all of it again to someone who comes back.
        game.runner.SetRegionAndRestart(Regions.Europe);
        // Two logins are asked for because the old session could still look online and in the
        // arena right after the restart.
        game.RunUntil(() => game.logins == 2 && game.core.sessionStatus == SessionStatus.Online && game.isInArena);
        // Newest first: the three messages return behind one system line, while the refusal, which
        // the server never had, is gone.
        Assert.That(chat.locContent.openedBuffer.Select(line => line.sender),
            Is.EqualTo(new[] { MessageSender.System, MessageSender.Me, MessageSender.Me, MessageSender.Me }));

        game.WalkOut();
        game.RunUntil(() => chat.locContent.openedBuffer.Select(line => line.msg).SequenceEqual([Lang.Tr(Terms.UiChatNoLoc)]));
        Assert.That(chat.locContent.closedBuffer, Is.Empty, "it would lie over the map");
    }

    /// <summary>
    /// In the second text a closing tag is hidden inside another. Cutting out the inner one joins
    /// the halves into a new closing tag, which must go too, or the bold tag after it would take
    /// effect.
    /// </summary>
    [TestCase("<b>1</b>", "<b>1</b>")]
    [TestCase("</nopar</noparse>se><b>1", "<b>1")]
    public void NobodyCanEndTheLiteralText(string text, string shown) =>
        Assert.That(text.EscapeMessage(), Is.EqualTo($"<noparse>{shown}</noparse>"));

    private void Say(string name, string text) => Write(line => line.SetMessage(name, text));

    private void Arrive(string name) => Write(line => line.SetEnteredLocationMessage(name));

    /// <summary>
    /// Each line gets a tick of its own, and Execute comes last so that the manager has taken the
    /// line in before the test looks.
    /// </summary>
    private void Write(Action<ChatEntity> write)
    {
        _world.serverWorld.ticker.currentTick += 1;
        write(_world.serverWorld.locationSpace.EnsureEntity(Place).EnsureChatComp().buffer.Next());
        _chat.Execute();
    }
}
