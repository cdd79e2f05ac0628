/*
 * Fills the rows of the clan window: one class for members, one for requests to join. A member's
 * card reads the world again at each Validate, while a request takes its texts once, in the
 * constructor. Both pass their clicks to the owning popup, which talks to the server, and both are
 * given the popup's guard.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;

namespace Game;

/// <summary>One of the clan. On the player's own card the button leaves it.</summary>
public sealed class ClanMemberCardPresenter(Guid userId, ClanPopupPresenter owner, ITarvexCore core, QzAsyncGuard guard, IReactiveNodeSystem queue)
    : ClanRowPresenter(guard, queue)
{
    public Guid userId { get; } = userId;
    /// <summary>
    /// False while the player has no auth, since an id never equals null.
    /// </summary>
    public bool isMine => userId == core.world.me.auth?.id;

    protected override Task OnSecondClicked() => owner.OnKickClicked(this);

    protected override void Validate()
    {
        base.Validate();
        // Whoever is no longer found in the clan gets no new texts and no button here.
        if (core.world.clan.FindMember(userId) is not { userComp: { } user } member)
            return;

        var (me, clan) = (core.world.me, core.world.clan);
        var isAdmin = user.role == ClanMemberRole.Admin;
        titleLabel = user.name;
        titleColor = member.onlineComp is null ? Colors.Default.Grey : Colors.Default.White;
        noteLabel = Lang.Tr(Terms.UiLevelWithParam, user.level);
        // Somebody offline is looked up under pin 0. A missing or empty name adds nothing to the
        // note.
        if (core.refs.pinInfo[member.onlineComp?.pinId ?? 0]?.GetName() is { Length: > 0 } place)
            noteLabel += $", {place}";
        // The crown goes before the clock, so an admin who is offline still shows the crown, in a
        // grey name.
        mark = isAdmin ? (Sign.Crown, Colors.Default.Orange) : member.onlineComp is null ? (Sign.Clock, Colors.Default.Grey) : null;

        // One's own card has the button in any case, another's if the player may expel that
        // member. An admin's own card offers to remove the clan.
        if (isMine || me.CanKickFromClan(userId, clan) == UserExtensions.CanKickFromClanResult.Ok)
            Offer(secondButton, !isMine ? Terms.UiClanKickUserOk : isAdmin ? Terms.UiClanRemoveClanOk : Terms.UiClanUserLeaveOk);
    }
}

/// <summary>Somebody who would like to join.</summary>
public sealed class ClanRequestPresenter : ClanRowPresenter
{
    private readonly ClanPopupPresenter _owner;
    private readonly ITarvexWorld _world;

    public ClanRequestPresenter(IClanRequest request, ClanPopupPresenter owner, ITarvexWorld world, QzAsyncGuard guard, IReactiveNodeSystem queue)
        : base(guard, queue)
    {
        (_owner, _world, userId) = (owner, world, request.userId);
        (titleLabel, noteLabel) = (request.userName, Lang.Tr(Terms.UiLevelWithParam, request.userLevel));
        Offer(firstButton, Terms.UiAcceptButton);
        Offer(secondButton, Terms.UiClanRefuse);
    }

    public Guid userId { get; }

    /// <summary>
    /// Accepting depends on the player's rights in the clan at the moment of asking.
    /// </summary>
    protected override bool canUseFirst => _world.me.CanAcceptClanRequest(_world.clan) == UserExtensions.CanAcceptClanRequestResult.Ok;

    protected override Task OnFirstClicked() => _owner.OnAcceptClicked(this);
    protected override Task OnSecondClicked() => _owner.OnRejectClicked(this);
}
