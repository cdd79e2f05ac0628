namespace Tarvex.Server;

/// <summary>All that happens to a player in a tick before the fields run: first what only the server does, then the shared rules.</summary>
public sealed class ServerUserSystem : CompoundSystem
{
    public ServerUserSystem(ServerUser user, AccountStore accounts, LocationKeeper locations, Market market)
    {
        Add(new CheckNameSystem(user, accounts));
        Add(new CreatePlayerSystem(user, accounts, locations));
        Add(new EnterSystem(user, locations));
        Add(new JoinSystem(user));
        Add(new RebornSystem(user, locations));
        Add(new LevelUpSystem(user));
        Add(new MaxHealthSystem(user));
        Add(new HealSystem(user));
        Add(new TradeDaySystem(user));
        Add(new TradePostSystem(user, market));
        Add(new TradeBuySystem(user, market));
        Add(new TradeFinishSystem(user, market));
        Add(new TradeUpgradeSystem(user, market));
        Add(new TradePaidUpgradeSystem(user, market));

        Add(new UserSharedSystem(user));
        if (user.realm.env != TarvexEnviroment.Production)
            Add(new UserAdminSharedSystem(user));
    }
}
