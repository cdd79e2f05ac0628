/*
 * Lets a clan invite players found by name. The popup presenter gives the base class its texts,
 * the query and a card for each player. The card shows either a status or an invite button, and
 * its click returns to the popup, which sends the invitation and searches again.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>For the head of a clan, to ask players into it.</summary>
public sealed class UserSearchPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : SearchPopupPresenter(core, flow)
{
    public override string titleLabel => Lang.Tr(Terms.UiClanSearchUser);
    public override string placeholderLabel => Lang.Tr(Terms.UiClanSearchUserEnterName);
    public override string hintLabel => Lang.Tr(Terms.UiClanSearchUserEmptyHint);
    protected override string loadingTerm => Terms.UiClanSearchUserLoading;
    protected override string foundTerm => Terms.UiClanSearchUserSearched;
    protected override string notFoundTerm => Terms.UiClanSearchUserNotFound;

    public async Task OnInviteClicked(UserCardPresenter card)
    {
        // The search is repeated whether or not the invitation went through, so the new cards show
        // each player's present status.
        await TryRun(card, () => _core.ops.SendClanInvite(card.userId));
        await SearchAgain();
    }

    /// <summary>
    /// The guard is the popup's own, so a running search or invitation disables the buttons on all
    /// cards.
    /// </summary>
    internal UserCardPresenter CreateRow(IUserInfo user) => new(user, this, _guard, _flow.rps);

    protected override async Task<IReadOnlyList<ClanRowPresenter>> Find(string name) => [.. (await _core.ops.FindUser(name)).Select(CreateRow)];
}

public sealed class UserCardPresenter : ClanRowPresenter
{
    private readonly UserSearchPopupPresenter _owner;

    /// <summary>
    /// Status and button are settled here once. A change of status shows when a later search makes
    /// new cards.
    /// </summary>
    public UserCardPresenter(IUserInfo user, UserSearchPopupPresenter owner, QzAsyncGuard guard, IReactiveNodeSystem queue) : base(guard, queue)
    {
        (_owner, userId) = (owner, user.guid);
        (titleLabel, noteLabel) = (user.name, Lang.Tr(Terms.UiLevelWithParam, user.level));
        statusLabel = user.status switch
        {
            ClanMembershipStatus.Invited => Lang.Tr(Terms.UiClanInvited).Paint(Colors.Default.GreenLight),
            ClanMembershipStatus.Requested => Lang.Tr(Terms.UiClanRequested).Paint(Colors.Default.GreenLight),
            ClanMembershipStatus.Busy => Lang.Tr(Terms.UiClanInOtherClan).Paint(Colors.Text.Red),
            _ => "",
        };
        // This is the one status that offers a button, and its status text above is empty, so the
        // two never appear together.
        if (user.status == ClanMembershipStatus.None)
            Offer(firstButton, Terms.UiClanSendInvites);
    }

    public Guid userId { get; }

    protected override Task OnFirstClicked() => _owner.OnInviteClicked(this);
}
