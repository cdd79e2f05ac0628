/*
 * Drives the popup for a player without a clan: it loads the invites, keeps a row for each and
 * opens the search or the creation form. The rows pass their clicks back to the popup, which runs
 * them through TryRun. A change in the clans service rebuilds the rows. A change of the player is
 * what leads on to the members popup, so accepting an invite needs no step of its own for that.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>For players without a clan: what clans are, who has asked the player, and the ways in.</summary>
public sealed class ClanEmptyPopupPresenter : ClanGuardedPopupPresenter
{
    /// <summary>
    /// The player can change again after joining. This keeps the switch to the members popup from
    /// happening twice.
    /// </summary>
    private bool _hasClan;

    public ClanEmptyPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : base(core, flow)
    {
        (createButton, searchButton) = (new TarvexTextButtonPresenter(flow.rps), new TarvexTextButtonPresenter(flow.rps));
        (healthPanel, moneyPanel) = (new UserHealthPanelPresenter(core.world.me, flow), new UserMoneyPanelPresenter(core, flow));
        invitesCounter = new ClanCounterPresenter(flow.clans, ClanCounterType.Invites, flow.rps);
    }

    public override bool isFullScreen => true;
    public UserHealthPanelPresenter healthPanel { get; }
    public UserMoneyPanelPresenter moneyPanel { get; }
    public TarvexTextButtonPresenter createButton { get; }
    public TarvexTextButtonPresenter searchButton { get; }
    public ClanCounterPresenter invitesCounter { get; }
    public IReadOnlyList<ClanRowPresenter> invites { get; private set; } = [];
    public string invitesText => Lang.Tr(invites.Count > 0 ? Terms.UiClanEmptyInvitesDesc : Terms.UiClanEmptyInvitesDescEmpty);
    /// <summary>
    /// A player whose growth is missing does not count as too low, since comparing null with a
    /// number gives false.
    /// </summary>
    public bool isLevelTooLow => _core.world.me.growth?.level < UserExtensions.ClanMinLevel;

    /// <summary>
    /// The level is a text within the text, painted and bold, so the label that shows it has to
    /// read tags.
    /// </summary>
    public string cantCreateLabel => Lang.Tr(
        Terms.UiClanEmptyCantCreate, Lang.Tr(Terms.UiLevelWithParam, UserExtensions.ClanMinLevel).Paint(Colors.Text.Red).Bold());

    protected override bool showsWaiting => true;

    public async Task OnRejectClicked(ClanInvitePresenter invite)
    {
        await TryRun(invite, () => _core.ops.RejectClanInvite(invite.clanId));
        // Runs whether or not the refusal succeeded, since the result of TryRun is not used. The
        // row goes once the refreshed invites no longer hold the clan.
        await _flow.clans.ActualizeAsync();
    }

    public async Task OnAcceptClicked(ClanInvitePresenter invite)
    {
        // Success does not close the popup here. OnMeChanged does so when the player's clan
        // arrives.
        if (await TryRun(invite, () => _core.ops.AcceptClanInvite(invite.clanId)))
            ReloadIfAsked();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        createButton.SetText(Lang.Tr(Terms.UiClanCreateClanButton));
        searchButton.SetText(Lang.Tr(Terms.UiClanSearchClanButton));
        Bind(createButton.onClick, OnCreateClicked);
        Bind(searchButton.onClick, OnSearchClicked);
        // Bound before the loading below starts, so that the change it brings finds its listener.
        Bind(_flow.clans.changedSignal, ReattachInvites);
        With(_flow.clientObserver).Bind(_core.world.me, OnMeChanged);
        // Goes through the same guard as the rows, which Validate asks before it enables the
        // buttons.
        _guard.Run(_flow.clans.ActualizeAsync).Forget();
    }

    protected override void Validate()
    {
        base.Validate();
        searchButton.SetEnabled(!_guard.isProcessing);
        // Only too low a level blocks the button beforehand; other obstacles are left to the
        // creation form, which checks again on its own click.
        createButton.SetEnabled(
            !_guard.isProcessing && _core.world.me.CanCreateClan() != UserExtensions.CanCreateClanResult.UserHasLowLevelError);
    }

    /// <summary>As soon as the player has a clan, however that came about, shows that one instead.</summary>
    private void OnMeChanged()
    {
        SetDirty();
        if (_core.world.me.clan is null || _hasClan)
            return;

        // Set before hiding, so that a further change raised on the way returns early.
        _hasClan = true;
        Hide();
        _flow.popupFactory.ShowClanMembers().Forget();
    }

    private void ReattachInvites()
    {
        // The cast holds because only this method fills the list after its empty start, and only
        // with ClanInvitePresenter. The same clans in the same order keep their rows.
        if (invites.Cast<ClanInvitePresenter>().Select(row => row.clanId).SequenceEqual(_flow.clans.invites.Select(invite => invite.clanId)))
            return;

        invites = [.. _flow.clans.invites.Select(invite => new ClanInvitePresenter(invite, this, _guard, _flow.rps))];
        SetDirty();
    }

    private void OnSearchClicked()
    {
        PlayClickSound();
        _flow.popupFactory.ShowClanSearch().Forget();
    }

    private void OnCreateClicked()
    {
        PlayClickSound();
        _flow.popupFactory.ShowClanCreate().Forget();
    }
}

/// <summary>A clan that has asked the player.</summary>
public sealed class ClanInvitePresenter : ClanRowPresenter
{
    private readonly ClanEmptyPopupPresenter _owner;

    /// <summary>
    /// The texts are taken from the invite once, when the row is made. The guard is the popup's
    /// own, shared by all rows.
    /// </summary>
    public ClanInvitePresenter(IClanInvite invite, ClanEmptyPopupPresenter owner, QzAsyncGuard guard, IReactiveNodeSystem queue) : base(guard, queue)
    {
        (_owner, clanId, iconName) = (owner, invite.clanId, IconExtensions.GetClanIconName((byte)invite.clanImage));
        (titleLabel, noteLabel) = (invite.clanName, DescribeSize(invite.clanSize, invite.clanCapacity));
        // The order ties in with the overrides below: the first button accepts and the second
        // refuses.
        Offer(firstButton, Terms.UiClanEnter);
        Offer(secondButton, Terms.UiClanRefuse);
    }

    /// <summary>
    /// Names the clan in both operations and tells the popup whether its rows still match the
    /// invites.
    /// </summary>
    public Guid clanId { get; }

    protected override Task OnFirstClicked() => _owner.OnAcceptClicked(this);
    protected override Task OnSecondClicked() => _owner.OnRejectClicked(this);
}
