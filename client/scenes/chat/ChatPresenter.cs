/*
 * Joins the chat manager to the HUD: it holds the lists and counters for both chats and passes on
 * clicks and typed text. Each chat has an open and a closed list, and each list decides by the
 * chosen chat whether it shows. The chosen tab lives in the manager, but whether the panel is open
 * is kept here and reported to the manager, which needs it to count unread lines.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The chat of the HUD: two lines in a corner, or a panel in which the player can write.</summary>
public sealed class ChatPresenter(
    ITarvexWorld world, IChatManager chat, INotificationManager notify, ISoundManager sound, ILangManager lang, IReactiveNodeSystem queue)
    : TarvexSingleReactivePresenter(queue)
{
    public ChatListPresenter openedLocChatList { get; } = new(chat, ChatType.Location, true, ChatManager.OpenedChatMsgsCount, lang, queue);
    public ChatListPresenter closedLocChatList { get; } = new(chat, ChatType.Location, false, ChatManager.ClosedChatMsgsCount, lang, queue);
    public ChatListPresenter openedClanChatList { get; } = new(chat, ChatType.Clan, true, ChatManager.OpenedChatMsgsCount, lang, queue);
    public ChatListPresenter closedClanChatList { get; } = new(chat, ChatType.Clan, false, ChatManager.ClosedChatMsgsCount, lang, queue);
    public ChatCounterPresenter chatCounterPresenter { get; } = new(chat, queue);
    public ChatContentCounterPresenter chatLocCounterPresenter { get; } = new(chat, ChatType.Location, queue);
    public ChatContentCounterPresenter chatClanCounterPresenter { get; } = new(chat, ChatType.Clan, queue);

    public bool isVisible => chat.isVisible;
    public bool isOpen { get; private set; }
    public ChatType selectedChatType => chat.selectedChatType;
    public string placeholderLabel => Lang.Tr(Terms.UiChatSendPlaceholder);

    public void OnOpenClicked() => Open(true);

    public void OnCloseClicked() => Open(false);

    public void OnTabClicked(ChatType type)
    {
        if (type == selectedChatType)
            return;

        // A player without a clan counts as Ok and may open the tab, where the manager's line
        // gives the reason. A clan whose state is missing counts as an internal error and is
        // refused.
        var state = world.me.clan is null ? ClanState.Ok : world.me.clanState?.val ?? ClanState.InternalError;
        if (type == ChatType.Clan && state != ClanState.Ok)
        {
            notify.Show(this, NotificationType.NotifyError, new NotifyInfo(state.GetLang(), this.GetNotifyPos()));
            return;
        }

        sound.Play(SoundName.UiClick);
        chat.SetChatType(type);
        SetDirty();
    }

    public void OnMessageSubmit(string text)
    {
        sound.Play(SoundName.UiClick);
        chat.SendMessage(text);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(lang.langChangedSignal, SetDirty);
        Bind(chat.changedSignal, SetDirty);
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        // The panel starts closed when attached again, and the manager has to know, or it would go
        // on treating new lines as read.
        isOpen = false;
        chat.OnChatChanged(isOpen: false);
    }

    private void Open(bool isOpen)
    {
        sound.Play(SoundName.UiClick);
        this.isOpen = isOpen;
        chat.OnChatChanged(isOpen);
        SetDirty();
    }
}
