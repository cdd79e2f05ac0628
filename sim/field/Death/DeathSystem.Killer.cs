/*
 * Pays a player for a kill on the server. HandleSourcePlayer counts the kill, raises one event in
 * the user's event space and writes the earned experience into that same event. It then hands on
 * to the clan's share, to recovery and to the two charm steps, each of which checks its own
 * conditions and may do nothing. Rewards land partly on the agent in the field and partly on the
 * user entity behind it, so both must be at hand.
 */
namespace Tarvex.Core.Systems.Field;

// What a kill is worth.
public sealed partial class DeathSystem
{
    private const float Tolerance = 0.0001f;
    private const int RecoveryPercent = 3;

    private void HandleSourcePlayer(FieldEntity source, FieldEntity target, MobInfoEntity info)
    {
        // Counted before the user is looked up, so the statistics hold the kill even when the
        // payment below is given up.
        source.CountKill(target);
        if (source.GetServerUser() is not { } user)
        {
            LogError($"user for source agent[{source.playerComp!.user}] is not found");
            return;
        }

        var killed = user.eventSpace.CreateEntity().SetMobKilled(target.id, info.id, _space.location.pinComp?.id ?? 0, source == target);
        if (info.rewardComp is { } reward)
        {
            if (reward.xp > 0)
            {
                var xp = (uint)QzMath.IncByPercent(reward.xp, user.entity.GetXpBonus(), Tolerance);
                source.AddXp(xp);
                killed.SetExpEarned(xp);
                // The clan's share starts from the plain reward, not from the amount raised by the
                // killer's own bonus.
                HandleSourceClanPlayers(user, reward.xp);
            }

            if (reward.diaryExp > 0)
                user.entity.AddDiaryExp(reward.diaryExp, user.eventSpace);
        }

        Recover(source, target, user.entity);
        ChargeCharm(source, info, user);
        PayCharmBollars(source, info, user);
    }

    private static void Recover(FieldEntity source, FieldEntity target, UserEntity user)
    {
        // A killer with no health left gets nothing, so recovery cannot lift anyone up from zero.
        if (user.healthComp is not { val: > 0 } health)
            return;

        if (target.IsKindOfPlayer())
            health.Set(Math.Min(health.val + user.GetPerkValue(PerkBonusKind.Vampire), (int)health.max), health.max);
        if (source.equipmentComp?.HasEffect(ItemEffectKind.KillerRecovery) == true)
        {
            // Rounded up from the victim's maximum health: 250 gives 7.5 and so 8. A victim
            // without health data gives 0.
            var recovered = (int)Math.Ceiling((target.healthComp?.max ?? 0) * RecoveryPercent / 100.0);
            health.Set(Math.Min(health.val + recovered, (int)health.max), health.max);
        }
    }

    private void ChargeCharm(FieldEntity source, MobInfoEntity info, IServerUser user)
    {
        // No charge is gathered while a charm effect is running.
        if (info.charmPointsComp is not { } points || source.charmEffectComp is not null || source.GetCharmInfo() is not { charm: { } charm } item)
            return;

        // Must be read before the counter changes: only the step from not usable to usable is
        // tracked, so further kills with a full charm report nothing.
        var before = source.CanUseCharm();
        var madness = UserExtensions.AddUpTo(source.EnsureCharmCounterComp().madness, points.value);
        // The sum stops at the charm's charge: 90 and 20 more with a charge of 100 leave 100.
        source.SetCharmCounter(item.id, Math.Min(charm.charge, madness));
        if (before != AgentExtensions.CanUseCharmResult.Ok && source.CanUseCharm() == AgentExtensions.CanUseCharmResult.Ok)
            user.TrackIn(_space, TrackGroup.Charm, TrackAction.Recharge, item: (int)item.id);
    }

    private static void PayCharmBollars(FieldEntity source, MobInfoEntity info, IServerUser user)
    {
        // Without the charm's bonus this method pays nothing at all, whatever the mob's reward
        // holds.
        if (info.rewardComp is not { bollars: > 0 } reward || !source.GetCharmBonus(CharmEffectType.KillRewardIncrease, out var percent))
            return;

        var bollars = (uint)QzMath.IncByPercent(reward.bollars, percent, Tolerance);
        user.entity.AddMoney(bollars, 0);
        user.eventSpace.CreateEntity().SetCharmBollarsEarned(bollars);
    }

    /// <summary>Cupboards in the clan's house give members in the same location a share of the experience.</summary>
    private void HandleSourceClanPlayers(IServerUser user, uint xpReward)
    {
        if (!_space.location.GetKind().IsFarmCoop() || user.clan is not { } clan)
            return;

        uint percent = 0;
        foreach (var building in _space.refs.buildingInfoSpace)
        {
            // A cupboard kind counts once however often it is built; different kinds add up, so 10
            // and 5 percent give 15.
            if (building.clanCupboardComp is { } cupboard && clan.buildingSpace.GetEntity(building.id)?.builtCountComp?.val >= 1)
                percent += cupboard.xp;
        }

        // Multiplied as ulong, since the product may not fit a uint. The division drops fractions:
        // 50 at 15 percent gives 7, and 7 at 10 percent gives 0, which ends the method.
        var share = (uint)Math.Min(uint.MaxValue, (ulong)xpReward * percent / 100);
        if (share == 0)
            return;

        foreach (var member in clan.memberSpace)
        {
            // The killer is left out, having been paid already. The others need a user in this
            // realm, must be alive, and must match both the pin and the location id.
            if (member.userComp is not { } mate || mate.id == user.entity.authComp?.id || _realm.GetUser(mate.id) is not IServerUser mateUser
                || mateUser.entity is not { deadComp: null } entity || entity.pinComp?.id != _space.location.pinComp?.id
                || entity.locationComp?.locId != _space.location.id)
                continue;

            entity.AddXp(share);
            mateUser.eventSpace.CreateEntity().SetExpEarned(share);
        }
    }
}
