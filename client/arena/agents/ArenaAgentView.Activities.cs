/*
 * Turns the activities of an agent into clips, sounds and held objects. A Play method starts the
 * clip through util and hands a sound that must end with the activity to Keep, where StopSound can
 * reach it. The target, the kept sound and the pooled object are shared by all of these methods,
 * and StopActivity clears them before ApplyActivity starts something new. Animator events come
 * back through OnAnimatorEvent to the Animator_ methods, so shots, throws and steps follow the
 * clip and not the call that began it.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Maths;

namespace Game;

/// <summary>Shows what the agent does, and what is done to it. Before each new activity the last one is stopped.</summary>
public sealed partial class ArenaAgentView
{
    /// <summary>
    /// ImpactExtension tells blows apart by the indexes 0 to 2, so a further attack clip also needs
    /// a look at its cases.
    /// </summary>
    private const int AttackCount = 3;

    // The clip takes three seconds; this fits it into the time that eating takes in the game.
    private static readonly float ConsumeSpeed = 3 * GetSpeed(ActivityType.Consume.GetConsumeTicks().finish);

    // Clips with less weight than this are fading, and make no sound of steps.
    private const float StepWeight = 0.5f;

    /// <summary>
    /// Set when the attack starts and read when the clip fires, by which time the agent may be
    /// gone; Animator_Fire therefore allows for null.
    /// </summary>
    private Packed<ArenaAgentView> _target;
    /// <summary>
    /// Holds one channel. Sounds played without Keep are out of reach of StopSound.
    /// </summary>
    private Packed<ISoundChannel> _currentActivitySound;
    /// <summary>
    /// Owned by this view from the moment PlayPaint or PlayConfetti takes it until StopActivity
    /// releases it. Both overwrite the field, so StopActivity has to run before them.
    /// </summary>
    private TarvexPoolable? _currentActivityObj;

    /// <summary>
    /// OnReleased calls this too. The object is forgotten once released, so that a second call does
    /// not give it back to the pool twice.
    /// </summary>
    public void StopActivity()
    {
        util.StopActivity();
        StopSound();
        _target = default;
        _currentActivityObj?.Release();
        _currentActivityObj = null;
    }

    /// <summary>
    /// For activities that need neither sound nor object; the default case of
    /// ArenaEntityExtensions.Play ends here.
    /// </summary>
    public void PlayActivity(ActivityType type) => util.PlayActivity(type, 1);

    /// <param name="fieldEntity">What is locked.</param>
    public void PlayUnlock(ITarvexFieldEntity? fieldEntity, ActivityType activityType)
    {
        util.PlayActivity(activityType, 1);
        // Both sounds loop, so without Keep nothing here could end them. A missing entity, or one
        // that is no chest, gets the plain unlock sound.
        Keep(activityType == ActivityType.UnlockBang
            ? Play(SoundName.ChestUnlock, delay: 0.9f, isLoop: true)
            : Play(fieldEntity?.GetChestInfo()?.kind?.val == ChestKind.Bag ? SoundName.ChestCorpseLoot : SoundName.Unlock, isLoop: true));
    }

    /// <param name="duration">In ticks, like those below.</param>
    public void PlayAttack(ArenaAgentView? target, uint duration)
    {
        var index = QzRandom.global.Index(AttackCount);
        // A duration of 0, which the caller passes when no weapon is found, plays the clip at
        // normal speed.
        util.PlayAttack(index, GetSpeed(duration));
        _target = target?.Pack() ?? default;
        // Whoever is hit reads this through ImpactExtension, so it must name the very blow that is
        // drawn, with the weapon style of this moment.
        lastAttackData = new ImpactExtension.AttackData(util.currentWeaponStyle, index);
        // Keep overwrites the old channel without stopping it, so the stop has to come first.
        StopSound();
        Keep(Play(weaponSound?.preAttack, delay: 0.3f));
    }

    public void PlayReload(uint chargeDuration)
    {
        util.PlayActivity(ActivityType.Reload, GetSpeed(chargeDuration));
        StopSound();
        Keep(Play(weaponSound?.reload));
        // The shell sound is not kept, as the field has room for the reload sound only.
        if (util.currentWeaponStyle == WeaponStyle.Shotgun)
            Play(SoundName.ShellShotgun_Rnd, delay: 0.3f);
    }

    public void PlayAim()
    {
        util.PlayActivity(ActivityType.Aim, 1);
        Play(SoundName.GrenadePrepare);
        Play(SoundName.FistWhoosh, delay: 0.3f);
    }

    /// <summary>
    /// Eating, bandages, potions and FakeHeal share one speed, worked out from the ticks of Consume
    /// alone.
    /// </summary>
    public void PlayConsume(ActivityType type) => util.PlayActivity(type, ConsumeSpeed);

    public void PlayConfused()
    {
        util.PlayActivity(ActivityType.Confused, 1);
        Play(SoundName.MobDistract);
    }

    public void PlayPaint(ArenaWorld world)
    {
        _currentActivityObj = world.arenaPool.Take<TarvexPoolable>(Const.FetchablesAssets.Templates.Spray);
        // Without the world place the can takes its position from the hand and moves with it.
        _currentActivityObj.transform.SetParent(grabRightTransform, keepsWorldPlace: false);
        Keep(Play(SoundName.GraffitiPaint, delay: 0.5f));
        util.PlayActivity(ActivityType.Paint, 1);
    }

    public void PlayOpenBox()
    {
        util.PlayActivity(ActivityType.OpenBox, 1);
        Keep(Play(SoundName.FistHit, delay: 0.5f));
    }

    public void PlayPoo()
    {
        util.PlayActivity(ActivityType.Poo, 1);
        Play(SoundName.PoopMineCreate_Rnd, delay: 0.7f);
    }

    public void PlayConfetti(ActivityType type)
    {
        // The pool is found through arenaEntity, so Init must have run before this.
        var popper = pool.Take<ArenaConfettiView>(Const.FetchablesAssets.Templates.Confetti);
        popper.transform.SetParent(util.weaponRoot, keepsWorldPlace: false);
        (popper.transform.localPosition, popper.transform.localRotation) = (Vector3.Zero, Quaternion.Identity);
        popper.Play(pool);
        _currentActivityObj = popper;
        util.PlayActivity(type, 1);
    }

    /// <param name="dmgVector">Where the hit pushes.</param>
    public void PlayImpact(Vector3 dmgVector, IQzRandom random, bool isDouble)
    {
        PlayEffect(
            isDouble ? Const.FetchablesAssets.Templates.FXHitKrit : Const.FetchablesAssets.Templates.FXHit, bloodPosition.position, dmgVector);
        // Pain cuts off the sound of the activity, but its clip is not stopped here.
        StopSound();
        if (isDouble)
            Play(SoundName.CriticalHit);
        // A double hit on an agent without a cry falls back to the impact sound, which chance may
        // leave out. Then an empty channel is kept and the next StopSound does nothing.
        Keep(isDouble && soundView?.cry is { } cry ? Play(cry) : PlayByChance(soundView?.impact, random));
        _impactView.PlayImpact(dmgVector);
    }

    public void PlayDeath(ArenaAgentComponent agentComp, ITarvexFieldEntity fieldEntity, IQzRandom random)
    {
        // One push serves both the ragdoll and the effect, because it is partly random and a
        // second call could point elsewhere.
        var push = agentComp.GetRagdollDamageVector(fieldEntity, random);
        ragdollView.EnableRagdoll(push);
        PlayEffect(Const.FetchablesAssets.Templates.FXHitDead, bloodPosition.position, push);
        StopSound();
        // Not kept, so getting up again does not cut the death sound short.
        Play(soundView?.death);
    }

    public void PlayAgro(IQzRandom random)
    {
        StopSound();
        PlayByChance(soundView?.agro, random);
    }

    /// <summary>
    /// Fits a clip of one second into the duration: half of TicksPerSecond gives speed 2, twice as
    /// many ticks give 0.5. The cast keeps the division from dropping the fraction.
    /// </summary>
    private static float GetSpeed(uint duration) => duration > 0 ? (float)TimeExtensions.TicksPerSecond / duration : 1;

    /// <summary>
    /// A weapon without sounds of its own borrows those of the agent. With neither this is null,
    /// which Play takes as silence.
    /// </summary>
    private IWeaponSound? weaponSound => util.weaponSoundView ?? soundView;

    private void Animator_Fire()
    {
        // The event belongs to a clip, which may still be running when the activity has changed.
        // The pool used below also needs arenaEntity.
        if (util.currentActivity != ActivityType.Attack || arenaEntity is null)
            return;

        var target = _target.instance;
        // After a shot the weapon is aligned with the agent for the next three passes of
        // OnAnimatorHands, which counts this down.
        if (util.TryShoot(pool, target))
            _aimWeapon = AimedPasses;

        // A swing that hits nothing makes no sound.
        var style = util.currentWeaponStyle;
        if (target is not null || !style.IsMeleeOrFist())
        {
            // Ends the sound that PlayAttack began for the wind-up.
            StopSound();
            Play(weaponSound?.attack);
        }

        // The three styles form one pattern, so hasWeaponShell is required for each of them.
        if (util.hasWeaponShell && style is WeaponStyle.Pistol or WeaponStyle.Rifle or WeaponStyle.Shotgun)
            Play(SoundName.ShellPistol_Rnd, delay: 0.2f);
    }

    private void Animator_Throw()
    {
        // The throw needs a world, an aim, a grenade in the field and a view in the hand; if one
        // is missing, the event passes without effect.
        if (arenaEntity?.space.world is not { } world || world.GetFieldEntityFor(arenaEntity) is not { aimTarget: { } aim } thrower
            || thrower.GetGrenadeInfo()?.grenadeComp is not { } grenade || util.currentGrenade is not { } view)
            return;

        world.CreateArenaEntity().SetGrenadeShell(view, thrower.id);
        // Hung from the world, the grenade no longer follows the hand that threw it.
        view.transform.SetParent(world.parent);
        Play(SoundName.GreanadeWhoosh);
        // The aim is a point on the ground: its y becomes z, and the height is 0.
        view.Run(new Vector3((float)aim.x, 0, (float)aim.y), grenade.style == GrenadeStyle.BananaPeel, _lazySound.instance!);
        // Comes last, because the view now belongs to the new entity and the hand must let go of
        // it.
        util.UnlinkCurrentGrenade();
    }

    private void Animator_Step(float weight)
    {
        // While clips blend, both can report steps; a weight of exactly 0.5 stays silent. The
        // sound of the floor goes before the agent's own, but an agent without soundView has no
        // steps on any floor.
        if (weight > StepWeight && soundView is not null)
            Play(arenaEntity?.space.world?.floorStep ?? soundView.step);
    }

    private void PlayEffect(string key, Vector3 place, Vector3 direction = default)
    {
        var effect = pool.Take<FXPoolable>(key);
        effect.transform.position = place;
        // A zero vector has no direction to look along, so the effect then keeps the rotation it
        // came with.
        if (direction != Vector3.Zero)
            effect.transform.rotation = Projection.LookAlong(direction);
        effect.Play();
    }

    private void Keep(Packed<ISoundChannel> channel) => _currentActivitySound = channel;

    private void StopSound() => _currentActivitySound.instance?.Stop();

    // The more recordings a voice has, the more rarely it is heard.
    private Packed<ISoundChannel> PlayByChance(string? name, IQzRandom random) =>
        random.Chance(1.0 / (SoundName.GetPoolCount(name) + 1)) ? Play(name) : default;

    /// <summary>
    /// Accepts a null name and returns an empty channel, which lets callers pass names such as
    /// soundView?.death unchecked.
    /// </summary>
    private Packed<ISoundChannel> Play(string? name, float delay = 0, bool isLoop = false) =>
        SoundName.IsSoundNull(name) ? default : _lazySound.instance!.Play(SoundName.GetSound(name)!, transform, isLoop, delay: delay);
}
