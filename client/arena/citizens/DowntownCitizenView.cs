/*
 * Gives a citizen its life in the arena. Init ties the figure to an arena entity and hands over
 * the speech pool; OnStart picks the idle clip, and OnUpdate now and then triggers one of the
 * actions through animator values. Conversations reach the citizen through arenaEntity, so before
 * Init their lines for it are passed over.
 */
using Ostrel;
using Vessel.Animation;
using Vessel.Scene;

namespace Game;

/// <summary>Somebody who lives in town and only there: idles, does something else now and then, and chatters with whoever stays near.</summary>
public sealed class DowntownCitizenView : ArenaOnlyAssetView
{
    private const string IdleTag = "idle";

    private static readonly int ActivityEnterTrigger = AnimatorValues.IdOf("action");
    private static readonly int AnimationIndex = AnimatorValues.IdOf("index");
    private static readonly int IdleIndex = AnimatorValues.IdOf("idle");
    private static readonly QzRandom Rnd = new();

    /// <summary>
    /// Seconds spent idling since the last action was triggered, not plain time.
    /// </summary>
    private float _elapsedTime;
    private float _nextAnimationDelay;

    public required ArenaAgentView assetView { get; init; }
    public required Animator animator { get; init; }

    /// <summary>Terms. Without any the citizen is silent, but for conversations.</summary>
    public IReadOnlyList<string> speechPool { get; init; } = [];
    public (int min, int max) speechDelayInTicks { get; init; } = (200, 500);

    public DTAnimationIdle defaultIdleAnimation { get; init; } = DTAnimationIdle.Default;
    public IReadOnlyList<DTAnimationAction> actionAnimations { get; init; } = [];

    /// <summary>In seconds.</summary>
    public (float min, float max) actionAnimationDelay { get; init; } = (5, 10);

    public ArenaEntity? arenaEntity { get; private set; }

    public override void Init(ArenaEntity entity)
    {
        arenaEntity = entity;
        entity.SetInstance(assetView.sceneObject, assetView.transform, assetView.transform, poolable: null).SetAgent(assetView);
        // With an empty pool the entity gets no speech of its own, but conversations can still
        // make it talk.
        if (speechPool.Count > 0)
            entity.SetNpcSpeech(Tick.Zero, speechPool, speechDelayInTicks.min, speechDelayInTicks.max);
        assetView.Init(entity);
    }

    protected override void OnStart()
    {
        var idle = (int)defaultIdleAnimation;
        animator.values[IdleIndex] = idle;
        // Otherwise the whole town would nod in step.
        animator.Play($"Idle{idle}", at: Rnd.Range(0f, 1f));
        animator.Step(0);
    }

    protected override void OnUpdate()
    {
        // Dancers have no actions and therefore stay in their idle clip.
        if (actionAnimations.Count == 0)
            return;

        // Zero stands for a delay not drawn yet, which is so in the first update.
        if (_nextAnimationDelay == 0)
            _nextAnimationDelay = DrawDelay();
        // Time counts only in states tagged as idle, so an action is not cut short by the next
        // one. With a delay of 7 and an action of 3 seconds, the next begins about 10 seconds
        // after the last.
        if (animator.layers[0].state.tag == IdleTag)
            _elapsedTime += Time.deltaTime;
        if (_elapsedTime <= _nextAnimationDelay)
            return;

        // The index is set along with the trigger, as it tells which action is meant.
        animator.values[AnimationIndex] = (int)Rnd.Element(actionAnimations);
        animator.values[ActivityEnterTrigger] = 1;
        (_elapsedTime, _nextAnimationDelay) = (0, DrawDelay());
    }

    private float DrawDelay() => Rnd.Range(actionAnimationDelay.min, actionAnimationDelay.max);
}
