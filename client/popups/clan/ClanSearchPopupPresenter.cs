/*
 * Lets a player find a clan and join it or ask to be taken in. The popup presenter gives the base
 * class its texts, the query and a card for each result. A card decides in its constructor which
 * status or button it shows, and passes a click back to the popup. The popup then runs the
 * operation and either closes or searches again.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>For players without a clan: one that is open takes them at once, others are asked.</summary>
public sealed class ClanSearchPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : SearchPopupPresenter(core, flow)
{
    public override string titleLabel => Lang.Tr(Terms.UiClanSearch);
    public override string placeholderLabel => Lang.Tr(Terms.UiClanSearchEnterName);
    public override string hintLabel => Lang.Tr(Terms.UiClanSearchEmptyHint);
    protected override string loadingTerm => Terms.UiClanSearchLoading;
    protected override string foundTerm => Terms.UiClanSearchSearched;
    protected override string notFoundTerm => Terms.UiClanSearchNotFound;

    public async Task OnApplyClicked(ClanCardPresenter card)
    {
        if (card.clan.access != ClanAccess.Public)
        {
            // The result is not looked at: the search is repeated after a failure too, so that new
            // cards show the status the clan has now.
            await TryRun(card, () => _core.ops.SendClanRequest(card.clan.guid));
            await SearchAgain();
        }
        else if (await TryRun(card, () => _core.ops.JoinClan(card.clan.guid)))
        {
            // This is reached after a successful join. If joining fails, the popup stays open with
            // the same cards.
            ReloadIfAsked();
            Hide();
        }
    }

    /// <summary>
    /// Cards share the popup's guard, so one running operation disables the buttons of every card.
    /// </summary>
    internal ClanCardPresenter CreateRow(IClanInfo clan) => new(clan, this, _guard, _flow.rps);

    protected override async Task<IReadOnlyList<ClanRowPresenter>> Find(string name) => [.. (await _core.ops.FindClan(name)).Select(CreateRow)];
}

public sealed class ClanCardPresenter : ClanRowPresenter
{
    private readonly ClanSearchPopupPresenter _owner;

    public ClanCardPresenter(IClanInfo clan, ClanSearchPopupPresenter owner, QzAsyncGuard guard, IReactiveNodeSystem queue) : base(guard, queue)
    {
        (_owner, this.clan, iconName) = (owner, clan, IconExtensions.GetClanIconName((byte)clan.image));
        (titleLabel, noteLabel) = (clan.name, DescribeSize(clan.size, clan.capacity));
        // The order matters: a clan with 30 of 30 members shows as full even if the player has
        // already asked to join.
        statusLabel = clan switch
        {
            _ when clan.size >= clan.capacity => Lang.Tr(Terms.UiClanFull).Paint(Colors.Text.Red),
            { status: ClanMembershipStatus.Requested } => Lang.Tr(Terms.UiClanRequested).Paint(Colors.Default.GreenLight),
            { status: ClanMembershipStatus.Invited } => Lang.Tr(Terms.UiClanInvited).Paint(Colors.Default.GreenLight),
            _ => "",
        };
        // A button needs both room and no earlier request or invitation. With 18 of 30 members, a
        // public clan offers to join and another one to apply.
        if (clan.status == ClanMembershipStatus.None && clan.size < clan.capacity)
            Offer(firstButton, clan.access == ClanAccess.Public ? Terms.UiClanJoinButton : Terms.UiClanApplyButton);
    }

    public IClanInfo clan { get; }

    protected override Task OnFirstClicked() => _owner.OnApplyClicked(this);
}
