/*
 * Ties together two sets of state: the client's own spaces, which share one ticker, and
 * serverWorld, which mirrors the server. The explicit interface members decide which of the two a
 * reader gets: the player and the locations come from the client's copies, while the clan's data,
 * shops, tasks, tracks and the like come from the mirror. The constructor creates both sides, and
 * Reset empties the mirror, the locations and the player.
 */
namespace Tarvex.Core;

/// <summary>
/// The client's realm: its own copies of what it predicts, the player's commands, and the server's mirror. To the shared rules it is
/// the realm, the player and the player's clan in one.
/// </summary>
public sealed class TarvexWorld : ITarvexWorld, IRealm, IUser, IClan, IQzLoggerContainer
{
    public TarvexWorld(TarvexRefsWorld refs, IQzLogger logger, SystemSpace systemSpace)
    {
        (this.refs, this.logger) = (refs, logger);
        // From here on, constructors receive this object half built. The refs and the logger are
        // set before that; spaces created further down are still null if a constructor reads them.
        serverWorld = new ServerWorld(this);
        inputSpace = new InputSpace(ticker);
        input = inputSpace.CreateEntity();
        locationSpace = new LocationSpace(ticker, this);
        userSpace = new UserSpace(ticker, this);
        randomSpace = new RandomSpace(ticker, this);
        randomProvider = new TarvexRandomProvider(randomSpace);
        // The client's player has the same id as the server's, but is a separate entity in a
        // separate space.
        myUser = userSpace.EnsureEntity(ServerWorld.MyUserId);
    }

    public TarvexRefsWorld refs { get; }
    public IQzLogger logger { get; }
    public SimpleTicker ticker { get; } = new();
    public ServerWorld serverWorld { get; }
    public InputHistoryContainer inputHistoryContainer { get; } = new();
    public InputSpace inputSpace { get; }
    public InputEntity input { get; }
    public LocationSpace locationSpace { get; }
    public RandomSpace randomSpace { get; }
    public TarvexRandomProvider randomProvider { get; }
    public UserSpace userSpace { get; }
    public UserEntity myUser { get; }

    ITarvexUserEntity ITarvexWorld.me => myUser;
    IClan ITarvexWorld.clan => this;
    ITarvexLocationSpace ITarvexWorld.locations => locationSpace;
    ITarvexBuildingSpace ITarvexWorld.buildings => serverWorld.buildingSpace;
    ITarvexPerkSpace ITarvexWorld.perks => serverWorld.perkSpace;
    ITarvexLocationChat? ITarvexWorld.locationChat => ServerLocation?.chat;
    ITarvexLocationMatch? ITarvexWorld.locationMatch => ServerLocation?.match;
    ITarvexInboxSpace ITarvexWorld.inbox => serverWorld.inboxSpace;
    ITarvexShopSpace ITarvexWorld.shops => serverWorld.shopSpace;
    ITarvexBankSpace ITarvexWorld.bank => serverWorld.bankSpace;
    ITarvexTaskSpace ITarvexWorld.tasks => serverWorld.taskSpace;
    ITarvexUserEventSpace ITarvexWorld.events => serverWorld.eventSpace;
    ITarvexPinSpace ITarvexWorld.userPins => serverWorld.userPinSpace;
    ITarvexDiaryRewardSpace ITarvexWorld.diaryRewardSpace => serverWorld.diaryRewardSpace;

    UserEntity IUser.entity => myUser;
    IQzRandomProvider IUser.random => randomProvider;
    IRealm IUser.realm => this;
    /// <summary>
    /// The world object is there at all times, so membership shows in the component: without
    /// clanComp the player has no clan, and callers get null instead of this.
    /// </summary>
    IClan? IUser.clan => myUser.clanComp is null ? null : this;
    TrackSpace IUser.trackSpace => serverWorld.trackSpace;
    TaskSpace IUser.taskSpace => serverWorld.taskSpace;
    ShopSpace IUser.shopSpace => serverWorld.shopSpace;

    ClanEntity IClan.entity => serverWorld.clanSpace.EnsureEntity(ServerWorld.MyClanId);
    ClanMemberSpace IClan.memberSpace => serverWorld.clanMemberSpace;
    BuildingSpace IClan.buildingSpace => serverWorld.clanBuildingSpace;

    /// <summary>
    /// Chat and match follow the location in the server's mirror, not the client's copy. It is null
    /// while the player has no location or the mirror lacks that entity.
    /// </summary>
    private ITarvexLocationEntity? ServerLocation =>
        serverWorld.myUser.locationComp is { } location ? serverWorld.locationSpace.GetEntity(location.locId) : null;

    /// <summary>
    /// With authComp missing, the comparison is between null and a Guid, which is false, so the
    /// result is null even for an empty guid.
    /// </summary>
    public IUser? GetUser(Guid guid) => myUser.authComp?.id == guid ? this : null;
    public IClan? GetClan(Guid guid) => myUser.clanComp?.clanId == guid ? this : null;

    /// <summary>
    /// Follows the given user's own locationComp into the client's copies. Both parts are null if
    /// the location or its copy is missing; the agent alone can be null when the space doesn't hold
    /// it yet.
    /// </summary>
    public (FieldSpace? space, FieldEntity? agent) GetCurrentFieldSpace(UserEntity user)
    {
        if (user.locationComp is not { } location || locationSpace.GetEntity(location.locId) is not { } entity)
            return (null, null);

        var space = entity.EnsureFieldComp().space;
        return (space, space.GetEntity(location.agentId));
    }

    /// <summary>The player's agent in the client's copy of the location that the server has the player in.</summary>
    public FieldEntity? GetMyAgent() =>
        serverWorld.myUser.locationComp is { } location
            ? locationSpace.GetEntity(location.locId)?.fieldComp?.space.GetEntity(location.agentId)
            : null;

    public void Reset()
    {
        serverWorld.Reset();
        locationSpace.Clear();
        // The entity is emptied, not replaced, so whoever holds myUser keeps a valid reference.
        myUser.RemoveAllComponents();
    }

    public void Log(string text) => logger.Log(text);
}
