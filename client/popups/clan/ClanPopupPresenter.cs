/*
 * Runs the clan window: its tabs, the rows of members and requests, the chat and what the buttons
 * do. While attached it listens to the clan and to the clans manager, and rebuilds a list of rows
 * when the ids in it differ. A click on a row comes back here, is confirmed where it can't be
 * undone lightly, and goes to the server through TryRun of the base class. That lets one operation
 * run at a time for the whole window. The chat type is borrowed on attaching and given back on
 * detaching.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;

namespace Game;

/// <summary>
/// The numbers are indexes into tabs, so they must follow the order in which the constructor fills
/// that list.
/// </summary>
public enum ClanTab
{
    Members = 0,
    Requests = 1,
    Info = 2,
}

/// <summary>The player's clan: who is in it, who wants to be, what it says about itself, and its chat.</summary>
public sealed class ClanPopupPresenter : ClanGuardedPopupPresenter, ITabOwner
{
    /// <summary>
    /// Silent on binding, so a listener takes the first tab from selectedTabIdx.
    /// </summary>
    private readonly QzSignalEmitter _tabChangedSignal = new(emitOnBind: false);
    /// <summary>
    /// The chat type chosen before the window opened. OnAttached stores it before switching to the
    /// clan's chat, and OnDetached sets it again.
    /// </summary>
    private ChatType _earlierChat;

    public ClanPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : base(core, flow)
    {
        (userHealthPanelPresenter, userMoneyPanelPresenter) = (new UserHealthPanelPresenter(core.world.me, flow), new UserMoneyPanelPresenter(core, flow));
        // Made before the tabs, because the requests tab shares this counter.
        requestCounter = new ClanCounterPresenter(flow.clans, ClanCounterType.Requests, flow.rps);
        // The members tab starts without a label, as its text holds the count of members. Validate
        // sets it.
        tabs =
        [
            new BaseIconTabButtonPresenter(flow.rps, this, (int)ClanTab.Members, Sign.People, ""),
            new BaseIconTabButtonPresenter(flow.rps, this, (int)ClanTab.Requests, Sign.Bell, Lang.Tr(Terms.UiClanRequests)) { counter = requestCounter },
            new BaseIconTabButtonPresenter(flow.rps, this, (int)ClanTab.Info, Sign.Info, Lang.Tr(Terms.UiClan)),
        ];
        (editButton, searchButton) = (new TarvexTextButtonPresenter(flow.rps), new TarvexTextButtonPresenter(flow.rps));
        chat = new ChatListPresenter(flow.chat, ChatType.Clan, isOpened: true, ChatManager.OpenedChatMsgsCount, flow.lang, flow.rps);
    }

    public override bool isFullScreen => true;
    public UserHealthPanelPresenter userHealthPanelPresenter { get; }
    public UserMoneyPanelPresenter userMoneyPanelPresenter { get; }
    public IQzSignal tabChangedSignal => _tabChangedSignal;
    public int selectedTabIdx { get; private set; }
    public IReadOnlyList<BaseIconTabButtonPresenter> tabs { get; }
    public ClanCounterPresenter requestCounter { get; }
    public TarvexTextButtonPresenter editButton { get; }
    public TarvexTextButtonPresenter searchButton { get; }
    public ChatListPresenter chat { get; }

    /// <summary>A new list whenever other members are in it.</summary>
    public IReadOnlyList<ClanRowPresenter> members { get; private set; } = [];

    public IReadOnlyList<ClanRowPresenter> requests { get; private set; } = [];

    public string nameLabel => clan.entity.nameComp?.nick ?? "";
    /// <summary>
    /// Shows a capacity of 0 while the clan has no info component.
    /// </summary>
    public string membersLabel => Lang.Tr(Terms.UiClanActiveMembers, clan.memberSpace.count, info?.capacity ?? 0);
    public string descLabel => info?.description ?? "";
    public string accessLabel => Lang.Tr(info?.access == ClanAccess.Private ? Terms.UiClanCreatePrivate : Terms.UiClanCreatePublic);
    public string iconName => IconExtensions.GetClanIconName((byte)(info?.image ?? ClanImage.First));
    public bool isAdmin => _core.world.me.IsClanAdmin(clan);

    /// <summary>
    /// Lets the base class load the requests anew every few seconds, but just while their tab is
    /// open.
    /// </summary>
    protected override bool showsWaiting => selectedTabIdx == (int)ClanTab.Requests;

    /// <summary>
    /// Looked up in the world at each use, so no earlier clan is held here.
    /// </summary>
    private IClan clan => _core.world.clan;
    private ClanInfoComponent? info => clan.entity.infoComp;

    /// <summary>Also before the popup shows.</summary>
    public void OpenTab(ClanTab tab)
    {
        // Set before the signal goes out, so that listeners read the new tab. There is no check of
        // rights here; that is in OnTabClicked.
        selectedTabIdx = (int)tab;
        SetDirty();
        _tabChangedSignal.Emit();
    }

    public void OnTabClicked(int index)
    {
        // Reads as: the same tab, or the requests tab for somebody who isn't admin. Such clicks do
        // nothing and make no sound.
        if (index == selectedTabIdx || index == (int)ClanTab.Requests && !isAdmin)
            return;

        PlayClickSound();
        OpenTab((ClanTab)index);
        // Loads at once instead of waiting for the next refresh. It has to follow OpenTab, because
        // showsWaiting looks at the selected tab.
        if (showsWaiting)
            _flow.clans.Actualize();
    }

    public void OnMessageSubmit(string text)
    {
        PlayClickSound();
        _flow.chat.SendMessage(text);
    }

    public async Task OnAcceptClicked(ClanRequestPresenter request)
    {
        if (await TryRun(request, () => _core.ops.AcceptClanRequest(request.userId)))
            OpenTab(ClanTab.Members);
        // Done after a refusal too, as the request may have been settled elsewhere. The answer
        // reaches the rows through changedSignal.
        await _flow.clans.ActualizeAsync();
    }

    public async Task OnRejectClicked(ClanRequestPresenter request)
    {
        await TryRun(request, () => _core.ops.RejectClanRequest(request.userId));
        await _flow.clans.ActualizeAsync();
    }

    /// <summary>
    /// Chooses among four cases: expel another member, leave as a plain member, tell an admin that
    /// others are still in the clan, or remove the clan when the admin is alone.
    /// </summary>
    public async Task OnKickClicked(ClanMemberCardPresenter card)
    {
        PlayClickSound();
        if (clan.FindMember(card.userId) is not { userComp: { } member })
            return;

        var popups = _flow.popupFactory;
        if (!card.isMine)
        {
            var name = member.name.Bold().Paint(Colors.Default.White);
            if (await Ask(Terms.UiClanKickUserTitle, Lang.Tr(Terms.UiClanKickUserText, name), Terms.UiClanKickUserOk))
                await Kick(card);
        }
        else if (member.role != ClanMemberRole.Admin)
        {
            if (await Ask(Terms.UiClanUserLeaveTitle, Lang.Tr(Terms.UiClanUserLeaveText), Terms.UiClanUserLeaveOk))
                await Leave(card);
        }
        else if (clan.memberSpace.count > 1)
        {
            // With two members or more the admin gets this message and nothing is sent. With one,
            // the question below is asked.
            await popups.ShowMessage(Lang.Tr(Terms.UiClanRemoveClanTitle), Lang.Tr(Terms.UiClanRemoveClanCantRemove));
        }
        else if (await Ask(Terms.UiClanRemoveClanTitle, Lang.Tr(Terms.UiClanRemoveClanText), Terms.UiClanRemoveClanOk))
        {
            // Removing the clan is the same call to the server as leaving it. The difference is in
            // the question.
            await Leave(card);
        }

        // The text comes in already translated, since it may hold a name. The title and the button
        // are still terms.
        Task<bool> Ask(string title, string text, string ok) => popups.ShowConfirm(Lang.Tr(title), text, Lang.Tr(ok), Lang.Tr(Terms.UiCancelButton));
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        editButton.SetText(Lang.Tr(Terms.UiClanEditButton));
        searchButton.SetText(Lang.Tr(Terms.UiClanSendInvites));
        Bind(editButton.onClick, OnEditClicked);
        Bind(searchButton.onClick, OnSearchClicked);
        Bind(_flow.clans.changedSignal, ReattachRequests);
        // A change in the list of members may need other cards; a change of the clan itself, bound
        // below, just needs fresh labels.
        With(_flow.clientObserver).Bind(clan.memberSpace, ReattachMembers);
        With(_flow.clientObserver).Bind(clan.entity, SetDirty);
        _flow.clans.Actualize();

        // The window shows the clan's chat, so its lines count as read.
        _earlierChat = _flow.chat.selectedChatType;
        _flow.chat.SetChatType(ChatType.Clan);
        _flow.chat.OnChatChanged(isOpen: true);
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        // Closes the chat while the clan's is still selected, and only then returns to the earlier
        // type.
        _flow.chat.OnChatChanged(isOpen: false);
        _flow.chat.SetChatType(_earlierChat);
    }

    protected override void Validate()
    {
        base.Validate();
        tabs[(int)ClanTab.Members].SetLabel(membersLabel);
        // The base class binds the guard's signal to SetDirty, so both buttons go off when an
        // operation starts and come back when it ends.
        editButton.SetEnabled(!_guard.isProcessing && _core.world.me.CanEditClan(clan));
        searchButton.SetEnabled(!_guard.isProcessing && isAdmin);
    }

    private void ReattachMembers()
    {
        // The player was expelled, or has left the clan on another device.
        if (clan.memberSpace.count == 0)
        {
            Hide();
            return;
        }

        // Relies on every member having a userComp here.
        var users = clan.memberSpace.entities.Select(member => member.userComp!.id).ToList();
        // The order counts as well: A, B after A, B keeps the cards, while B, A makes new ones.
        if (!members.Cast<ClanMemberCardPresenter>().Select(card => card.userId).SequenceEqual(users))
            members = [.. users.Select(user => new ClanMemberCardPresenter(user, this, _core, _guard, _flow.rps))];
        // Kept cards must be told, because a role, a level or being online can change while the
        // ids stay the same.
        foreach (var card in members)
            card.SetDirty();
        SetDirty();
    }

    private void ReattachRequests()
    {
        // The same rows stay: one of them may be under the player's finger.
        if (requests.Cast<ClanRequestPresenter>().Select(row => row.userId).SequenceEqual(_flow.clans.requests.Select(request => request.userId)))
            return;

        requests = [.. _flow.clans.requests.Select(request => new ClanRequestPresenter(request, this, _core.world, _guard, _flow.rps))];
        SetDirty();
    }

    /// <summary>The member may have left while the player was being asked.</summary>
    private Task Kick(ClanMemberCardPresenter card) => clan.FindMember(card.userId) is null
        ? _flow.popupFactory.ShowMessage(Lang.Tr(Terms.UiClanKickUserTitle), Lang.Tr(Terms.UiClanRemoveClanAlreadyKicked))
        : TryRun(card, () => _core.ops.KickFromClan(card.userId));

    private async Task Leave(ClanMemberCardPresenter card)
    {
        // The window stays open if the server refuses, and TryRun shows the error at the card.
        if (await TryRun(card, _core.ops.LeaveClan))
            Hide();
    }

    private void OnEditClicked()
    {
        PlayClickSound();
        // This window closes before the form opens, whereas the search for players leaves it open.
        Hide();
        _flow.popupFactory.ShowClanEdit().Forget();
    }

    private void OnSearchClicked()
    {
        PlayClickSound();
        _flow.popupFactory.ShowClanUserSearch().Forget();
    }
}
