using Tarvex.Core;
using TarvexLib;
using Vessel.Animation;

namespace Game;

/// <summary>Everything that the game does to a character's animator, in the arena as well as on the dolls of the screens.</summary>
public sealed class ArenaAgentUtil(Animator animator)
{
    private const string LegsLayerName = "Legs";
    private const float LegsBlendSeconds = 0.1f;

    private static readonly int MoveSpeed = AnimatorValues.IdOf("MoveSpeed");
    private static readonly int AnimationIndex = AnimatorValues.IdOf("AnimationIndex");
    private static readonly int AnimationSpeed = AnimatorValues.IdOf("AnimationSpeed");
    private static readonly int AnimationType = AnimatorValues.IdOf("AnimationType");
    private static readonly int BattleMode = AnimatorValues.IdOf("BattleMode");
    private static readonly int LegsAngle = AnimatorValues.IdOf("LegsAngle");
    private static readonly int ActivityEnterTrigger = AnimatorValues.IdOf("ActivityEnterTrigger");

    private readonly int _legsLayerIndex = animator.FindLayer(LegsLayerName);
    private readonly Interpolator _legsLayerWeight = new(0, LegsBlendSeconds);

    public ActivityType currentActivity { get; private set; }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (_legsLayerIndex == Animator.NoLayer)
            return;

        _legsLayerWeight.Update();
        animator.layers[_legsLayerIndex].weight = _legsLayerWeight;
    }

    /// <param name="newSpeed">In metres a second.</param>
    public void SetSpeed(float newSpeed) => animator.values[MoveSpeed] = newSpeed;

    public void SetActivity(ActivityType activityType)
    {
        currentActivity = activityType;
        animator.values[AnimationType] = (int)activityType;
    }

    /// <param name="animationSpeed">1 for clips as they are.</param>
    /// <param name="index">Which of the activity's clips.</param>
    public void PlayActivity(ActivityType activityType, float animationSpeed, int index = 0)
    {
        animator.values[AnimationIndex] = index;
        animator.values[AnimationSpeed] = animationSpeed;
        SetActivity(activityType);
        animator.values[ActivityEnterTrigger] = 1;
    }

    public void StopActivity()
    {
        if (currentActivity == ActivityType.Move)
            return;

        SetActivity(ActivityType.Move);
        ResetAnimationIndex();
    }

    public void ResetAnimationIndex() => animator.values[AnimationIndex] = 0;

    /// <summary>Lets the legs walk on their own way while the rest acts.</summary>
    public void SetLegsBlendMode(bool hasBlend) => _legsLayerWeight.Set(hasBlend ? 1 : 0);

    public void SetBattleMode(bool battle) => animator.values[BattleMode] = battle ? 1 : 0;

    /// <summary>Where the legs go, seen from where the agent looks, in degrees.</summary>
    public void SetLegsAngle(float angle) => animator.values[LegsAngle] = angle;
}
