namespace Tarvex.Server;

public static class NewPlayerExtensions
{
    private const int TradeSlots = 1;
    private const int PerkSlots = 2;

    // Perks and wear draw from one, misses from the other.
    private const uint RandomStreams = 2;

    /// <summary>What an account has before its first character.</summary>
    public static void SetUpNew(this ServerUser user)
    {
        var entity = user.entity;
        entity.SetAuth(user.id, entity.currentTick).SetGrowth(0, 1).SetHome(1).SetMoney(0, 0).SetFirstDeathMercy(false).SetAds(Tick.Zero, Tick.Zero)
            .SetMatchNotPlayed();
        entity.EnsureNameComp();
        entity.EnsureInventoryComp();
        entity.EnsureEquipmentComp().container.SetSize(EquipmentSlot.Count);
        entity.EnsureTradeInventoryComp().container.SetSize(TradeSlots);
        entity.EnsurePerksComp().container.SetSize(PerkSlots);

        entity.SetTrade(1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, Tick.Zero);
        entity.SetTradePopularity(((ITarvexUserEntity)entity).GetTradeSettings()?.minPopularity ?? 0, 0, Tick.Zero);

        var health = user.GetMaxHealth();
        entity.SetHealth((int)health, health);
        user.ShowPlaces();
        user.SeedRandom();
    }

    /// <summary>The client draws the same numbers, from the first on.</summary>
    public static void SeedRandom(this ServerUser user)
    {
        for (uint id = 1; id <= RandomStreams; id++)
        {
            if (user.randomSpace.EnsureEntity(id).EnsureRandomComp() is { seed: 0 } random)
                random.Set((uint)QzRandom.global.Range(1, int.MaxValue - 1));
        }
    }

    /// <summary>Levels took less experience in earlier versions. Players who have reached one keep it, and go on from its start.</summary>
    public static void KeepLevel(this ServerUser user)
    {
        if (user.entity.growthComp is { } growth && user.realm.refs.levelInfo[growth.level]?.level is { } level && growth.xp < level.xp)
            growth.Set(level.xp, growth.level);
    }

    /// <summary>Also called for saved players, since new versions bring new places. Those of events come and go with their tasks.</summary>
    public static void ShowPlaces(this ServerUser user)
    {
        foreach (var pin in user.realm.refs.pinInfoSpace)
        {
            if (pin.devComp is null && pin.kindComp?.val != PinKind.SoloTask && user.pinSpace[pin.id] is null)
                user.pinSpace.EnsureEntity(pin.id).SetVisible();
        }
    }
}
