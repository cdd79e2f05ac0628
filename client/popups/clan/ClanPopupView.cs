/*
 * Draws the clan popup: tab bodies for members, requests and info, a chat with its input, and
 * panels for health and money. OnAttached sets the fixed texts and binds the child presenters,
 * while OnChanged copies the presenter's current state into the labels and lists. Typed messages
 * take the other way, through Send to the presenter. OnDetached empties both row lists again.
 */
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed partial class ClanPopupView : TarvexPopupView<ClanPopupPresenter>
{
    public required TextLabel titleLabel { get; init; }
    public required UserHealthPanelView healthPanel { get; init; }
    public required UserMoneyPanelView moneyPanel { get; init; }
    public required ListViewPool<BaseIconTabButtonView> tabs { get; init; }
    public required SceneObject membersTab { get; init; }
    public required ClanListView members { get; init; }
    public required TarvexTextButton searchButton { get; init; }
    public required SceneObject requestsTab { get; init; }
    public required TextLabel requestInfoLabel { get; init; }
    public required ClanListView requests { get; init; }
    public required TextLabel noRequestInfoLabel { get; init; }
    public required SceneObject infoTab { get; init; }
    public required Image clanImage { get; init; }
    public required TextLabel clanName { get; init; }
    public required TextLabel clanAccessLabel { get; init; }
    public required TextLabel clanAccessValue { get; init; }
    public required TextLabel clanDesc { get; init; }
    public required TarvexTextButton editButton { get; init; }
    public required ChatListView chat { get; init; }
    public required InputField chatInput { get; init; }
    public required TextLabel chatPlaceholder { get; init; }
    public required TarvexButton sendButton { get; init; }

    public override void OnChanged()
    {
        titleLabel.text = clanName.text = _presenter.nameLabel;
        // The enum value serves as an index into the pooled views, so the presenter's tabs must
        // stand in the order of ClanTab and be bound before this runs.
        tabs.views[(int)ClanTab.Requests].sceneObject.SetActive(_presenter.isAdmin);
        membersTab.SetActive(_presenter.selectedTabIdx == (int)ClanTab.Members);
        requestsTab.SetActive(_presenter.selectedTabIdx == (int)ClanTab.Requests);
        infoTab.SetActive(_presenter.selectedTabIdx == (int)ClanTab.Info);
        // Show skips a list object it already has, so changed rows appear here when the presenter
        // hands over a new list.
        members.Show(_presenter.members);
        requests.Show(_presenter.requests);

        var hasRequests = _presenter.requests.Count > 0;
        requestInfoLabel.text = Lang.Tr(hasRequests ? Terms.UiClanRequestsDesc : Terms.UiClanRequestsDescEmpty);
        noRequestInfoLabel.SetSafeActive(!hasRequests);
        clanImage.sprite = UiWorld.FindSprite(_presenter.iconName);
        clanAccessValue.text = _presenter.accessLabel;
        clanDesc.text = _presenter.descLabel;
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        noRequestInfoLabel.text = Lang.Tr(Terms.UiClanEmptyHasNoRequests);
        clanAccessLabel.text = Lang.Tr(Terms.UiClanAccess);
        chatPlaceholder.text = Lang.Tr(Terms.UiChatSendPlaceholder);
        Bind(healthPanel, _presenter.userHealthPanelPresenter);
        Bind(moneyPanel, _presenter.userMoneyPanelPresenter);
        BindList(tabs, _presenter.tabs, needDetach: false);
        Bind(searchButton, _presenter.searchButton);
        Bind(editButton, _presenter.editButton);
        Bind(chat, _presenter.chat);
        chatInput.isAwaited = chatInput.keepsOnSubmit = true;
        Bind(chatInput.onSubmit, Send);
        // A click carries no text, so the field is read at that moment. Both ways of sending end
        // in Send.
        Bind(sendButton.onClick, () => Send(chatInput.text));
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        // The empty list also makes the list view forget the last one. Otherwise Show would skip
        // the same list object when the popup is attached again.
        members.Show([]);
        requests.Show([]);
    }

    /// <summary>
    /// The presenter gets the text before the field is cleared, then the chat moves to its newest
    /// message.
    /// </summary>
    private void Send(string text)
    {
        _presenter.OnMessageSubmit(text);
        chatInput.SetSilently("");
        chat.ShowNewest();
    }
}
