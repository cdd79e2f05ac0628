/*
 * Turns the state of field entities into reactions that can be seen and heard: hits, gathered
 * things that vanish, cries, stun stars and bodies hidden by a roof. The impact and gathering
 * systems pick entities for a client run through NeedClientExecute. The agro and stun systems walk
 * the whole field and use a component on the arena entity as their memory, so that an effect
 * starts once and not in every pass. The roof system only switches scene objects on and off.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>
/// Shows hits. The player's own are shown as predicted, all others as the server says, and none of them twice.
/// </summary>
public sealed class ArenaImpactSystem(
    ArenaWorld world, ISoundManager sound, IVibrator vibrator, FieldUniversalSystem.ExecutionMode mode) : FieldUniversalSystem(world, mode)
{
    private readonly bool _isClient = mode == ExecutionMode.Client;

    protected override bool NeedClientExecute(ITarvexFieldEntity entity) =>
        ((IEntity)entity).IsCompPredicted(TarvexMeta.FieldSpaceComponentIds.Damage);

    protected override void Execute(ITarvexFieldEntity entity)
    {
        // The dead show no further impacts, and neither does anything without an agent, since the
        // effect is played on the agent's view.
        if (entity.damage is not { } damage || entity.dead is not null || _world.GetArenaEntity(entity)?.agentComp is not { } target)
            return;

        // A hit whose source cannot be found counts as somebody else's, so it is left to the run
        // that is not the client's.
        var isMine = target.GetDamageSourceAgentComp(damage) is { } source && source == _world.meArena?.agentComp;
        // This is what keeps hits from showing twice. For the player's own hit isMine is true, so
        // the client run plays it and the other run returns here; for a hit by a mob it is the
        // other way round.
        if (isMine != _isClient)
            return;

        // The first damage entry alone decides whether the hit is shown as a double one, whatever
        // entries follow.
        target.view.PlayImpact(target.GetImpactDamageVector(entity), _world.random, damage.First().kind.IsDouble());
        sound.Play(SoundName.GetSound(SoundName.WeaponImpactFlesh_Rnd), target.view.transform);
        // Depends on who is hit, not on who has struck: the device shakes only when the player's
        // own agent is the victim.
        if (entity == _world.myAgent)
            vibrator.TryVibrate(Vibrator.Type.PlayerDamage);
    }
}

/// <summary>Hides what the player gathers as soon as that is predicted.</summary>
public sealed class ArenaHideGatheredSystem(ArenaWorld world, FieldUniversalSystem.ExecutionMode mode) : FieldUniversalSystem(world, mode)
{
    /// <summary>
    /// Execute hides whatever it is given without a check of its own, so in a client run this
    /// condition alone decides what vanishes.
    /// </summary>
    protected override bool NeedClientExecute(ITarvexFieldEntity entity) =>
        entity.gathered is not null && ((IEntity)entity).IsCompPredicted(TarvexMeta.FieldSpaceComponentIds.Gathered);

    protected override void Execute(ITarvexFieldEntity entity) => _world.GetArenaEntity(entity)?.instanceComp?.sceneObject.SetSafeActive(false);
}

/// <summary>Lets a mob cry out the first time that it goes for somebody, and remembers whom it is after.</summary>
public sealed class ArenaAgroSystem(ArenaWorld world, INotificationManager notifications) : IExecuteSystem
{
    private const double SpeechChance = 0.3;

    public void Execute()
    {
        foreach (var entity in world.field)
        {
            if (entity.agro is not { } agro || world.GetArenaEntity(entity) is not { } arenaEntity)
                continue;

            // Must be read before SetAgro, which gives the entity the very component that is
            // tested here.
            var isFirst = arenaEntity.agroComp is null;
            arenaEntity.SetAgro(agro.target);
            // The target above is stored in each pass, so it follows a mob that turns to somebody
            // else; only the cry is left out. A mob that is already dead keeps silent, yet counts
            // as having had its first time.
            if (!isFirst || entity.dead is not null)
                continue;

            arenaEntity.agentComp?.view.PlayAgro(world.random);
            // About three in ten first cries come with words. Without a mob or its info the kind
            // is null, GetTerms returns null and nothing is said.
            if (world.random.Chance(SpeechChance) && GetTerms(world.refs.mobInfo[entity.mob?.id ?? 0]?.kind?.val) is { } terms)
                arenaEntity.TryShowSpeech(notifications, terms);
        }
    }

    /// <summary>
    /// There is no catch-all arm, so a new MobKind needs a line here, or the switch throws when
    /// such a mob speaks.
    /// </summary>
    private static string[]? GetTerms(MobKind? kind) => kind switch
    {
        MobKind.D1Small => Terms.SpeechD1SmallPool,
        MobKind.D1Middle => Terms.SpeechD1MiddlePool,
        MobKind.D1Big => Terms.SpeechD1BigPool,
        MobKind.D2Small => Terms.SpeechD2SmallPool,
        MobKind.D2Middle => Terms.SpeechD2MiddlePool,
        MobKind.D2Big => Terms.SpeechD2BigPool,
        MobKind.D3Small => Terms.SpeechD3SmallPool,
        MobKind.D3Middle => Terms.SpeechD3MiddlePool,
        MobKind.D3Big => Terms.SpeechD3BigPool,
        MobKind.Player or null => null,
    };
}

/// <summary>Stars around the heads of the stunned.</summary>
public sealed class ArenaStunEffectSystem(ArenaWorld world) : IStartupSystem, IExecuteSystem
{
    public void Startup() => Execute();

    public void Execute()
    {
        foreach (var entity in world.field)
        {
            if (world.GetArenaEntity(entity) is not { agentComp: { view: var view } } arenaEntity)
                continue;

            // Being far away counts as not being stunned, so the stars go when the player leaves
            // and are hung up anew if the stun still lasts on the way back.
            var isStunned = entity.GetActivity() == ActivityType.Stun && world.IsNear(entity);
            if (!isStunned)
                arenaEntity.RemoveStunnedComp();
            else if (arenaEntity.stunnedComp is null)
                arenaEntity.SetStunned(Hang(view));
        }
    }

    private FXPoolable Hang(ArenaAgentView view)
    {
        var stars = world.arenaPool.Take<FXPoolable>(Const.FetchablesAssets.Templates.FXStun);
        stars.transform.SetParent(view.neckTransform);
        // Relative to the neck, hence only after SetParent: zero puts the stars right at it.
        stars.transform.localPosition = Vector3.Zero;
        stars.transform.rotation = Quaternion.Identity;
        return stars;
    }
}

/// <summary>Hides those who are under a closed roof.</summary>
public sealed class ArenaHideAgentByRoofSystem(ArenaSpace space) : AbstractArenaSystem<ArenaAgentComponent>(space)
{
    protected override EntityAction Execute(ArenaEntity entity, ArenaAgentComponent agent)
    {
        // Renderer, outline and rig are switched together, as an outline left on would betray who
        // is under the roof. The component is kept, so the answer is asked for again on the next
        // run.
        var isVisible = entity.IsMeshVisible();
        agent.view.meshRenderer.SetSafeActive(isVisible);
        agent.view.outlineMeshRenderer.SetSafeActive(isVisible);
        agent.view.rigObject.SetSafeActive(isVisible);
        return EntityAction.Keep;
    }
}
