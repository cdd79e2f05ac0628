/*
 * Builds the ordered list of systems that run for one player, and picks in each tick how much of
 * it to run. Add puts every system into the full list, and those that work without a request into
 * a second one as well. Execute runs the full list when the input holds more than a step, and
 * otherwise only the second. Order matters in both, since a system sees what earlier ones have
 * changed in the same tick.
 */
namespace Tarvex.Server;

/// <summary>All that happens to a player in a tick before the fields run: first what only the server does, then the shared rules.</summary>
public sealed class ServerUserSystem : CompoundSystem
{
    private readonly ServerUser _user;

    // Most systems only do what the player asks for, so they are left out of the many ticks in which the player just walks.
    private readonly List<IExecuteSystem> _unasked = [];

    /// <summary>
    /// PlayerKeeper calls this before it reads the save, so the constructors of the systems must
    /// not count on the player's stored state.
    /// </summary>
    public ServerUserSystem(
        ServerUser user, AccountStore accounts, LocationKeeper locations, Market market, ClanKeeper clans, Leaderboards leaderboards,
        MatchKeeper matches)
    {
        _user = user;
        Add(new CheckNameSystem(user, accounts));
        Add(new CreatePlayerSystem(user, accounts, locations));
        Add(new EnterSystem(user, locations));
        // Not a request system, though it looks at a request: walking alone can also end the
        // joining, so it has to run in ticks that hold just a step.
        Add(new JoinSystem(user));
        // Stands after EnterSystem, which turns dead players away. Someone who asks for both in
        // one tick is refused the place and only goes home.
        Add(new RebornSystem(user, locations));
        Add(new GetLocationsSystem(user, locations));
        Add(new SendMessageSystem(user));
        Add(new ReadMessageSystem(user));

        Add(new EditPlayerSystem(user, accounts));
        // Pays from the same money as EditPlayerSystem, so its check already counts what a new
        // look has cost in this tick.
        Add(new ChangeNameSystem(user, accounts));
        Add(new MarkHintSystem(user));
        Add(new ClientEventSystem(user));
        Add(new AckMercySystem(user));
        Add(new PerkLevelUpSystem(user));
        Add(new PerkEquipSystem(user));
        Add(new PerkUnequipSystem(user));
        Add(new CraftSystem(user));
        Add(new UpgradeBuildingSystem(user));
        Add(new SortItemsSystem(user));
        Add(new UnequipByTierSystem(user));

        Add(new TakeRewardSystem(user));
        Add(new TaskAckSystem(user));
        Add(new TaskTrackSystem(user));
        Add(new PresentTaskSystem(user));
        Add(new ShowTrackedTaskPinSystem(user));
        Add(new SoloTaskSystem(user));
        Add(new DailyTaskSystem(user));
        Add(new LeaderboardWeekSystem(user, leaderboards));
        Add(new LeaderboardRewardSystem(user));
        Add(new TakeLeaderboardPersonalRewardSystem(user));
        Add(new GetMatchesSystem(user, matches));
        Add(new MatchRegisterSystem(user, matches));
        Add(new MatchUnregisterSystem(user));
        Add(new TakeInboxSystem(user));
        Add(new InboxAckSystem(user));

        Add(new CreateClanSystem(user, clans));
        Add(new EditClanSystem(user));
        Add(new FindClanSystem(user, clans));
        Add(new JoinClanSystem(user, clans));
        Add(new GetClanInvitesSystem(user));
        Add(new AcceptClanInviteSystem(user, clans));
        Add(new RejectClanInviteSystem(user, clans));
        Add(new SendClanRequestSystem(user, clans));
        Add(new LeaveClanSystem(user, clans));
        Add(new FindUserSystem(user, clans, accounts));
        Add(new SendClanInviteSystem(user, clans, accounts));
        Add(new GetClanRequestsSystem(user, accounts));
        Add(new AcceptClanRequestSystem(user, clans));
        Add(new RejectClanRequestSystem(user, clans));
        Add(new KickFromClanSystem(user, clans));

        Add(new WreckSystem(user));
        Add(new LevelUpSystem(user));
        Add(new MaxHealthSystem(user));
        Add(new ClanMemberSystem(user, clans, locations));

        Add(new ShopStockSystem(user));
        Add(new DailyBonusSystem(user));
        Add(new TakeDailyBonusSystem(user));
        // Acts only on ticks that are a whole second, and would miss them if it were left out
        // while the player walks.
        Add(new RateSystem(user));
        Add(new RateAppSystem(user));
        Add(new DiarySystem(user));
        Add(new TakeDiaryRewardSystem(user));
        Add(new TakeAllDiaryRewardsSystem(user));
        Add(new DiaryWelcomeSystem(user));
        Add(new BankBuySystem(user));
        Add(new BankSubscriptionSystem(user));
        Add(new BankAccountSystem(user));
        Add(new TakeBollarsFromBankAccountSystem(user));
        Add(new DailyOfferSystem(user));
        Add(new BankLevelSystem(user));
        Add(new PresentSpecialPosSystem(user));

        Add(new TradeDaySystem(user));
        Add(new TradePostSystem(user, market));
        Add(new TradeBuySystem(user, market));
        Add(new TradeFinishSystem(user, market));
        Add(new TradeUpgradeSystem(user, market));
        Add(new TradePaidUpgradeSystem(user, market));

        Add(new UserSharedSystem(user));
        // In production the constructor ends here. A system that players need must be added above
        // this line.
        if (user.realm.env == TarvexEnviroment.Production)
            return;

        Add(new UserAdminSharedSystem(user));
        Add(new ServerAdminSystem(user, locations, leaderboards));
    }

    public override void Execute()
    {
        // A step holds at most the meta and move components. Both present give a count of 2 and
        // the short list; one request more gives 3 against 2, and everything runs.
        if (!_user.input.IsStep())
        {
            base.Execute();
            return;
        }

        // Keeps the order of the full list, as Add fills both together.
        foreach (var system in _unasked)
            system.Execute();
    }

    /// <summary>
    /// Hides the base method, so that the calls in the constructor come here. A system added from
    /// outside this class would reach the base Add instead, and then run only in ticks with a
    /// request.
    /// </summary>
    private new void Add(ISystem system)
    {
        base.Add(system);
        // A system marked as IRequestSystem is skipped in step ticks, so it must have nothing to
        // do without its request. Work that depends on time or state belongs in a system without
        // that mark.
        if (system is IExecuteSystem execute and not IRequestSystem)
            _unasked.Add(execute);
    }
}
