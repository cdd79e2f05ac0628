/*
 * Holds the server's state in one space per kind of data, all running on a single ticker.
 * ApplyServerChangesSystem reads each packet into it, and the merge systems then carry changes
 * over to the client's own copy. GetSpace finds a space by its number, and Reset empties the
 * mirror before a full state. A new space has to be built in the constructor, given a number and
 * an arm in GetSpace, and considered in Reset.
 */
namespace Tarvex.Core;

/// <summary>The client's mirror of what the server says. Only packets fill it.</summary>
public sealed class ServerWorld : ISpaceProvider
{
    // The mirror holds one user and one clan: those of the player.
    public const uint MyUserId = 1;
    public const uint MyClanId = 1;

    public ServerWorld(IRealm realm)
    {
        // Taken from the realm, not built here, and left alone by Reset.
        refsWorld = realm.refs;
        // Property initialisers run before the constructor's body, so the ticker already exists
        // here. Sharing it gives the spaces the same current tick.
        locationSpace = new LocationSpace(ticker, realm);
        userSpace = new UserSpace(ticker, realm);
        buildingSpace = new BuildingSpace(ticker, realm);
        operationResultSpace = new OperationResultSpace(ticker, realm);
        clanSpace = new ClanSpace(ticker, realm);
        clanMemberSpace = new ClanMemberSpace(ticker, realm);
        // Same type as buildingSpace but a separate instance, reached under its own number, so
        // clan buildings and the player's do not mix.
        clanBuildingSpace = new BuildingSpace(ticker, realm);
        perkSpace = new PerkSpace(ticker, realm);
        inboxSpace = new InboxSpace(ticker, realm);
        diaryRewardSpace = new DiaryRewardSpace(ticker, realm);
        shopSpace = new ShopSpace(ticker, realm);
        randomSpace = new RandomSpace(ticker, realm);
        taskSpace = new TaskSpace(ticker, realm);
        bankSpace = new BankSpace(ticker, realm);
        trackSpace = new TrackSpace(ticker, realm);
        eventSpace = new UserEventSpace(ticker, realm);
        userPinSpace = new PinSpace(ticker, realm);
    }

    public SimpleTicker ticker { get; } = new();
    public TarvexRefsWorld refsWorld { get; }
    public LocationSpace locationSpace { get; }
    public UserSpace userSpace { get; }
    public BuildingSpace buildingSpace { get; }
    public OperationResultSpace operationResultSpace { get; }
    public ClanSpace clanSpace { get; }
    public ClanMemberSpace clanMemberSpace { get; }
    public BuildingSpace clanBuildingSpace { get; }
    public PerkSpace perkSpace { get; }
    public InboxSpace inboxSpace { get; }
    public DiaryRewardSpace diaryRewardSpace { get; }
    public ShopSpace shopSpace { get; }
    public RandomSpace randomSpace { get; }
    public TaskSpace taskSpace { get; }
    public BankSpace bankSpace { get; }
    public TrackSpace trackSpace { get; }
    public UserEventSpace eventSpace { get; }
    public PinSpace userPinSpace { get; }

    /// <summary>
    /// Creates the user when it is missing, so callers get an entity even before the first packet,
    /// though perhaps one without components.
    /// </summary>
    public UserEntity myUser => userSpace.EnsureEntity(MyUserId);
    public ITarvexUserEntity me => myUser;
    public ITarvexLocationSpace locations => locationSpace;

    /// <summary>
    /// A number without an arm throws instead of being skipped.
    /// </summary>
    public ISpace GetSpace(uint spaceId) => spaceId switch
    {
        StateSpaceId.User => userSpace,
        StateSpaceId.Location => locationSpace,
        StateSpaceId.Pin => userPinSpace,
        StateSpaceId.OperationResult => operationResultSpace,
        StateSpaceId.ClanMember => clanMemberSpace,
        StateSpaceId.Clan => clanSpace,
        StateSpaceId.Building => buildingSpace,
        StateSpaceId.Perk => perkSpace,
        StateSpaceId.Inbox => inboxSpace,
        StateSpaceId.Random => randomSpace,
        StateSpaceId.Track => trackSpace,
        StateSpaceId.Shop => shopSpace,
        StateSpaceId.Task => taskSpace,
        StateSpaceId.Bank => bankSpace,
        StateSpaceId.Event => eventSpace,
        StateSpaceId.ClanBuilding => clanBuildingSpace,
        StateSpaceId.DiaryReward => diaryRewardSpace,
        _ => throw new ArgumentException($"Space with id {spaceId} not found"),
    };

    /// <summary>Empties the mirror for a new full state. Answers stay: a request sent before the reconnect may still find its own.</summary>
    public void Reset()
    {
        // The user's components go but the entity stays, so code that holds on to it, as
        // MergeUserSystem does with its meServer, need not fetch it again. That is why userSpace
        // is not in the list below.
        myUser.RemoveAllComponents();
        // Not listed besides the answers is eventSpace, which ClearEventsSystem empties. A space
        // left out of this list keeps its old entities under the new state.
        ReadOnlySpan<ISpace> spaces =
        [
            locationSpace, buildingSpace, clanSpace, clanMemberSpace, clanBuildingSpace, perkSpace, inboxSpace, shopSpace, randomSpace, taskSpace,
            bankSpace, trackSpace, userPinSpace, diaryRewardSpace,
        ];
        foreach (var space in spaces)
            space.Clear();
    }
}
