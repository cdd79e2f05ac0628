/*
 * Shows the chat either closed, as a button with the last lines, or opened, as a panel with tabs
 * and an input field. OnAttached binds the lists, counters and buttons; clicks and submitted text
 * go to the presenter, and OnChanged draws its state back. Whether the player was typing is kept
 * in _wasWriting across a disable and the next enable.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed partial class ChatView : TarvexView<ChatPresenter>, INotifyAreaView
{
    /// <summary>
    /// Carries the writing state from OnDisabled to the next OnEnabled. It is false until the first
    /// disable, so the first enable awaits no input.
    /// </summary>
    private bool _wasWriting;

    public required InputField input { get; init; }
    public required TextLabel placeHolder { get; init; }
    public required SceneObject openedRoot { get; init; }
    public required ChatListView openedLocChatList { get; init; }
    public required ChatListView openedClanChatList { get; init; }

    /// <summary>All of the screen beside the panel.</summary>
    public required TarvexButton backgroundCloseButton { get; init; }

    public required SceneObject closedRoot { get; init; }
    public required ChatListView closedLocChatList { get; init; }
    public required ChatListView closedClanChatList { get; init; }
    public required TarvexButton closeButton { get; init; }
    public required TarvexButton openButton { get; init; }
    public required CounterView chatCounterView { get; init; }
    public required CounterView chatLocCounterView { get; init; }
    public required CounterView chatClanCounterView { get; init; }

    /// <summary>One for each type of chat.</summary>
    public required ChatTab[] tabs { get; init; }

    /// <summary>
    /// The clan tab's position is the answer for any notifyType, null included.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => tabs[(int)ChatType.Clan].button.transform.position;

    public override void OnChanged()
    {
        placeHolder.text = _presenter.placeholderLabel;
        openedRoot.SetActive(_presenter.isOpen);
        closedRoot.SetActive(!_presenter.isOpen);
        foreach (var (type, tab) in tabs.Index())
        {
            var isSelected = type == (int)_presenter.selectedChatType;
            tab.back.sceneObject.SetActive(isSelected);
            tab.icon.color = isSelected ? KitColors.Black : ColorProvider.Get(Colors.Default.GreyLight);
        }
    }

    // The HUD goes while the player lies flat in a match, and comes back with the chat open.
    protected override void OnEnabled() => input.isAwaited = _wasWriting;

    /// <summary>
    /// Either sign counts as writing: the input is still awaited, or the field is already selected
    /// in Controls.
    /// </summary>
    protected override void OnDisabled() => _wasWriting = input.isAwaited || Controls.selected == input.sceneObject;

    protected override void OnAttached()
    {
        base.OnAttached();
        // Visibility is read here, on attaching; OnChanged does not look at it again.
        sceneObject.SetActive(_presenter.isVisible);
        input.SetSilently("");
        input.keepsOnSubmit = true;
        Bind(input.onSubmit, OnSubmit);
        Bind(openedLocChatList, _presenter.openedLocChatList);
        Bind(openedClanChatList, _presenter.openedClanChatList);
        Bind(closedLocChatList, _presenter.closedLocChatList);
        Bind(closedClanChatList, _presenter.closedClanChatList);
        Bind(chatCounterView, _presenter.chatCounterPresenter);
        Bind(chatLocCounterView, _presenter.chatLocCounterPresenter);
        Bind(chatClanCounterView, _presenter.chatClanCounterPresenter);
        Bind(openButton.onClick, OnOpenClicked);
        Bind(closeButton.onClick, _presenter.OnCloseClicked);
        Bind(backgroundCloseButton.onClick, _presenter.OnCloseClicked);
        // The variable type is fresh on every pass, so each lambda keeps the type of its own tab.
        foreach (var (type, tab) in tabs.Index())
            Bind(tab.button.onClick, () => _presenter.OnTabClicked((ChatType)type));
    }

    private void OnOpenClicked()
    {
        // Whoever opens the chat wants to write: the letters would walk and strike.
        input.isAwaited = true;
        _presenter.OnOpenClicked();
    }

    /// <summary>
    /// The presenter gets the text before the field is emptied. Both opened lists then go to the
    /// newest line, whichever tab is selected.
    /// </summary>
    private void OnSubmit(string text)
    {
        _presenter.OnMessageSubmit(text);
        input.SetSilently("");
        openedLocChatList.ShowNewest();
        openedClanChatList.ShowNewest();
    }
}

public sealed record ChatTab(TarvexButton button, Image back, Image icon);
