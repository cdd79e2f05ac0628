/*
 * Shows the chat of the HUD in the gallery, once open and once closed, with a real presenter and
 * view but made-up lines. SomeChat takes the manager's place and fills its content when
 * constructed, so the lines are there before the presenter attaches.
 */
using Game.Gallery;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Gallery;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

internal static class ChatSheet
{
    [GalleryEntry("chat", true), GalleryEntry("chat_closed", false)]
    private static void ShowChat(GalleryStage stage, bool isOpen) => GalleryGame.Open(stage, game =>
    {
        var flow = game.flow;
        var chat = new ChatPresenter(game.core.world, new SomeChat(), flow.notificationManager, flow.soundManager, flow.lang, flow.rps);
        var view = ChatView.Build();
        stage.root.children.Add(new SceneObject("HUD") { parts = { new Canvas() }, children = { view } });
        view.Attach(chat);
        // Goes through the presenter as a click would, since SomeChat ignores being opened.
        if (isOpen)
            chat.OnOpenClicked();
    });

    /// <summary>
    /// Only the place's chat has lines, and it stays selected, because changing the type does
    /// nothing here.
    /// </summary>
    private sealed class SomeChat : IChatManager
    {
        private readonly ChatContent _content = new(ChatType.Location);

        public SomeChat()
        {
            Say("Lena", "Кто идёт на Красильню? Нужны двое и запас пластырей.", MessageSender.Default);
            Say("Bruno", "Ich komme mit, sobald meine Wäschestampferaxt repariert ist.", MessageSender.Default);
            Say("Mira", "Coming! With soap.", MessageSender.Me);
            Say("", "<b>Wool</b> is here", MessageSender.System);
            // Escaping keeps the "<3" from being read as the start of a tag. This line and the one
            // before it are the newest two, which the closed corner shows.
            Say("Wool", "always the left one <3", MessageSender.Default, ChatDecor.Chat3);
            // Set by hand, because PushMsg does not count.
            _content.newMsgCount = 3;
        }

        public IQzSignal changedSignal => _content.contentChangedSignal;
        public IChatContent locContent => _content;
        public IChatContent clanContent { get; } = new ChatContent(ChatType.Clan);
        public bool isVisible => true;
        public ChatType selectedChatType => ChatType.Location;

        public void OnChatChanged(bool isOpen) { }
        public void SendMessage(string text) { }
        public void SetChatType(ChatType type) { }

        /// <summary>
        /// System texts stay unescaped so that their bold tags work, as in the lines that the real
        /// manager builds from events.
        /// </summary>
        private void Say(string name, string text, MessageSender sender, ChatDecor decor = ChatDecor.Simple) =>
            _content.PushMsg(new ChatMessage(
                Tick.Zero, name.EscapeMessage(), sender == MessageSender.System ? text : text.EscapeMessage(), decor, sender));
    }
}
