/*
 * Drives one fighter, from choosing an enemy to falling over. OnUpdate picks the nearest living
 * enemy, lets Walk turn and move, and starts an attack clip once in reach and rested. The harm
 * comes later, when the clip's Fire event reaches OnAnimatorEvent: walkers hit at once, shooters
 * send a button whose Flight calls TakeHit on arrival. The animator must be set before the first
 * update, and the object needs a parent, as buttons and bursts are hung beside it.
 */
using System.Numerics;
using Game.Art.Effects;
using Game.Art.Motion;
using Vessel.Animation;
using Vessel.Effects;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;

namespace Game.Art.Places;

/// <summary>Those with a pace walk up to their enemies, the others shoot at whoever comes near. A stand-in for the real rules.</summary>
internal sealed class Fighter(List<Fighter> all, float health, float pace) : Component, IAnimatorListener
{
    private const float Sight = 9;
    /// <summary>
    /// Kept below the walkers' reach of 1.3, so the push that begins at this distance doesn't hold
    /// them away from their target.
    /// </summary>
    private const float Room = 1.2f;
    private const float ButtonSpeed = 14;
    private const int Attacking = 2;
    private const int Dying = 4;

    private static readonly int Activity = AnimatorValues.IdOf("AnimationType");
    private static readonly int ClipSpeed = AnimatorValues.IdOf("AnimationSpeed");
    private static readonly int Enter = AnimatorValues.IdOf("ActivityEnterTrigger");
    private static readonly int MoveSpeed = AnimatorValues.IdOf("MoveSpeed");

    private static readonly Vector3 Chest = new(0, 1.15f, 0);

    private Fighter? _target;
    private float _speed;
    private float _rest = 0.5f;

    public Animator animator { get; set; } = null!;
    /// <summary>
    /// The initialiser reads the constructor's parameter; in the methods the same name means this
    /// property, which TakeHit lowers.
    /// </summary>
    public float health { get; private set; } = health;
    public float pace { get; } = pace;

    private float reach => pace > 0 ? 1.3f : 6;

    public void OnAnimatorEvent(in AnimationEvent marked)
    {
        if (marked.name != ClipEvent.Fire || _target is null)
            return;

        if (pace > 0)
            _target.TakeHit(6);
        else
            Shoot(_target);
    }

    protected override void OnUpdate()
    {
        if (health <= 0)
            return;

        // The comparisons with 0 bind before !=, so this asks whether the two are on different
        // sides. With no enemy left MinBy gives null, and the fighter stands still.
        _target = all.Where(other => other.pace > 0 != pace > 0 && other.health > 0).MinBy(DistanceTo);
        var isNear = _target is not null && DistanceTo(_target) < reach;
        // Walk comes before the attack is started, since it may put Activity back to 0 and would
        // otherwise wipe out the attack in the same frame.
        Walk(isNear || _target is null || DistanceTo(_target) > Sight ? 0 : pace);
        _rest -= Time.deltaTime;
        if (!isNear || _rest > 0)
            return;

        _rest = 1.1f;
        (animator.values[Activity], animator.values[ClipSpeed], animator.values[Enter]) = (Attacking, 1, 1);
    }

    private void Walk(float wanted)
    {
        // The exponent makes the easing independent of the frame rate: 0.1 seconds cover 63
        // percent of the difference, in one step or in two.
        _speed = float.Lerp(_speed, wanted, 1 - MathF.Exp(-10 * Time.deltaTime));
        animator.values[MoveSpeed] = _speed;
        // With a rest of 1.1, a standing fighter goes back to 0 about a second after its attack
        // began.
        if (_speed > 0.5f || _rest < 0.1f)
            animator.values[Activity] = 0;
        if (_target is null)
            return;

        var turn = Projection.Euler(0, GameView.YawTo(transform.position, _target.transform.position));
        transform.rotation = Quaternion.Slerp(transform.rotation, turn, 1 - MathF.Exp(-8 * Time.deltaTime));
        transform.position += transform.forward * _speed * Time.deltaTime;
        foreach (var other in all)
        {
            var way = transform.position - other.transform.position;
            // Only walkers give way. The push fades to nothing at Room: at 0.6 apart it is 0.6 *
            // 0.6 * 4 = 1.44 per second. Two on the same spot have no direction to part in and are
            // passed over.
            if (pace > 0 && other != this && way.Length() is > 0 and < Room)
                transform.position += way * (Room - way.Length()) * 4 * Time.deltaTime;
        }
    }

    private void Shoot(Fighter target)
    {
        var muzzle = transform.position + Chest + transform.forward * 0.95f;
        Burst("FX_Muzzle", muzzle);
        var shape = new MeshRenderer { mesh = ButtonShot.Build(0xE5A93A), parts = DrawParts.Surface };
        var button = new SceneObject("Button") { parts = { shape } };
        sceneObject.transform.parent!.children.Add(button);
        (button.transform.position, button.transform.rotation) = (muzzle, transform.rotation);
        button.Add(new Flight(target, ButtonSpeed));
    }

    private void TakeHit(float damage)
    {
        // Held at 0, which OnUpdate and the search for targets take as dead. Of 170 health, 24
        // buttons of 7 leave 2, and the 25th ends at 0 instead of -5.
        health = MathF.Max(0, health - damage);
        Burst(health > 0 ? "FX_Hit" : "FX_Hit_Dead", transform.position + Chest);
        if (health <= 0)
            (animator.values[Activity], animator.values[ClipSpeed], animator.values[Enter]) = (Dying, 1, 1);
    }

    private void Burst(string effect, Vector3 place)
    {
        var burst = new SceneObject(effect);
        sceneObject.transform.parent!.children.Add(burst);
        (burst.transform.position, burst.transform.rotation) = (place, transform.rotation);
        burst.AddEffect(effect).Play();
        // Added after Play, because OneShot destroys the object as soon as it finds the emitter
        // not playing.
        burst.Add<OneShot>();
    }

    private float DistanceTo(Fighter other) => Vector3.Distance(transform.position, other.transform.position);

    /// <summary>Goes when its particles are gone.</summary>
    private sealed class OneShot : Component
    {
        protected override void OnLateUpdate()
        {
            if (!sceneObject.Get<ParticleEmitter>()!.isPlaying)
                sceneObject.Destroy();
        }
    }

    private sealed class Flight(Fighter target, float speed) : Component
    {
        protected override void OnUpdate()
        {
            // The goal is read anew each frame, so the button follows a target that moves and
            // doesn't miss.
            var goal = target.transform.position + Chest;
            transform.position = Smoothing.MoveTowards(transform.position, goal, speed * Time.deltaTime);
            if (Vector3.Distance(transform.position, goal) > 0.1f)
                return;

            target.TakeHit(7);
            sceneObject.Destroy();
        }
    }
}
