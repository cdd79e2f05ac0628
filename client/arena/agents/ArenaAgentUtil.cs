using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using Vessel.Animation;
using Vessel.Scene;

namespace Game;

/// <summary>
/// Everything that the game does to a character's animator, in the arena as well as on the dolls of the screens: what it does, what it holds
/// and how.
/// </summary>
public sealed class ArenaAgentUtil
{
    private const string Grab1LayerName = "Grab 1h";
    private const string Grab2LayerName = "Grab 2h";
    private const string GrabRPalmPlayerName = "Grab RPalm";
    private const string LegsLayerName = "Legs";
    private const float LegsBlendSeconds = 0.1f;
    private const float LegsTurnSeconds = 0.06f;

    private static readonly int MoveSpeed = AnimatorValues.IdOf("MoveSpeed");
    private static readonly int AnimationIndex = AnimatorValues.IdOf("AnimationIndex");
    private static readonly int AnimationSpeed = AnimatorValues.IdOf("AnimationSpeed");
    private static readonly int AnimationType = AnimatorValues.IdOf("AnimationType");
    private static readonly int WeaponStyleParam = AnimatorValues.IdOf("WeaponStyle");
    private static readonly int BattleMode = AnimatorValues.IdOf("BattleMode");
    private static readonly int LegsAngle = AnimatorValues.IdOf("LegsAngle");
    private static readonly int LegsTurn = AnimatorValues.IdOf("LegsTurn");
    private static readonly int ActivityEnterTrigger = AnimatorValues.IdOf("ActivityEnterTrigger");
    private static readonly int HoldIK = AnimatorValues.IdOf("HoldIK");
    private static readonly int Aim = AnimatorValues.IdOf("Aim");

    private readonly Animator _animator;
    private readonly Transform? _grab;
    private readonly Transform? _bagRoot;
    private readonly Transform _weaponHand;
    private readonly LayerPlayer? _grab1Layer;
    private readonly LayerPlayer? _grab2Layer;
    private readonly LayerPlayer? _grabRPalmLayer;
    private readonly LayerPlayer? _legsLayer;
    private readonly Interpolator _legsLayerWeight = new(0, LegsBlendSeconds);
    private Quaternion _invWeaponRot = Quaternion.Identity;
    private bool _isWeaponVisible;
    private (bool isHeld, WeaponStyle style) _grip;
    private ArenaWeaponView? _currentWeapon;
    private BagView? _currentBag;

    /// <param name="grab">The right hand.</param>
    /// <param name="bagRoot">None for bodies that never wear a bag.</param>
    public ArenaAgentUtil(Animator animator, Transform? grab, Transform? bagRoot = null)
    {
        (_animator, _grab, _bagRoot) = (animator, grab, bagRoot);
        (weaponRoot, _weaponHand) = (new SceneObject("Weapon").transform, new SceneObject("WeaponHand").transform);
        weaponRoot.SetParent(grab, keepsWorldPlace: false);
        _weaponHand.SetParent(weaponRoot, keepsWorldPlace: false);
        if (grab?.parent is { } wrist)
            (_weaponHand.position, _weaponHand.rotation) = (wrist.position, wrist.rotation);

        _grab1Layer = FindLayer(Grab1LayerName);
        _grab2Layer = FindLayer(Grab2LayerName);
        _grabRPalmLayer = FindLayer(GrabRPalmPlayerName);
        _legsLayer = FindLayer(LegsLayerName);
    }

    /// <summary>What the hand holds hangs below.</summary>
    public Transform weaponRoot { get; }

    public ActivityType currentActivity { get; private set; }
    public ITarvexItemInfoEntity? currentWeaponInfo { get; private set; }
    public ITarvexItemInfoEntity? currentBagInfo { get; private set; }
    public ArenaGrenadeView? currentGrenade { get; private set; }

    /// <summary>Its item; 0 for none.</summary>
    public uint currentGrenadeId { get; private set; }

    public WeaponStyle currentWeaponStyle => currentWeaponInfo?.weapon?.style ?? WeaponStyle.Fists;
    public bool isWeaponVisible => _currentWeapon is not null && _isWeaponVisible;
    public IWeaponSound? weaponSoundView => isWeaponVisible ? _currentWeapon!.soundView : null;
    public bool hasWeaponShell => _currentWeapon?.hasShell == true;

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (_legsLayer is null)
            return;

        _legsLayerWeight.Update();
        _legsLayer.weight = _legsLayerWeight;

        // An agent changes its direction only once a tick: unless they glide, its legs would turn in a single frame.
        var (turn, before) = (Art.Motion.VavMotion.GetLegsTurn(_animator.values[LegsAngle]), _animator.values[LegsTurn]);
        _animator.values[LegsTurn] = float.Lerp(turn, before, MathF.Exp(-Time.deltaTime / LegsTurnSeconds));
    }

    /// <param name="newSpeed">In metres a second.</param>
    public void SetSpeed(float newSpeed) => _animator.values[MoveSpeed] = newSpeed;

    public void SetActivity(ActivityType activityType)
    {
        currentActivity = activityType;
        _animator.values[AnimationType] = (int)activityType;
    }

    /// <param name="animationSpeed">1 for clips as they are.</param>
    /// <param name="index">Which of the activity's clips.</param>
    public void PlayActivity(ActivityType activityType, float animationSpeed, int index = 0)
    {
        _animator.values[AnimationIndex] = index;
        _animator.values[AnimationSpeed] = animationSpeed;
        SetActivity(activityType);
        _animator.values[ActivityEnterTrigger] = 1;
    }

    public void PlayAttack(int index, float speedFactor) => PlayActivity(ActivityType.Attack, speedFactor, index);

    public void StopActivity()
    {
        if (currentActivity == ActivityType.Move)
            return;

        SetActivity(ActivityType.Move);
        ResetAnimationIndex();
    }

    public void ResetAnimationIndex() => _animator.values[AnimationIndex] = 0;

    /// <summary>Lets the legs walk on their own way while the rest acts.</summary>
    public void SetLegsBlendMode(bool hasBlend) => _legsLayerWeight.Set(hasBlend ? 1 : 0);

    /// <summary>The same at once, for bodies that nobody updates.</summary>
    public void SetLegsBlendModeImmediate(bool hasBlend) => SetWeight(_legsLayer, hasBlend ? 1 : 0);

    public void SetBattleMode(bool battle)
    {
        if (battle == (_animator.values[BattleMode] != 0))
            return;

        _animator.values[BattleMode] = battle ? 1 : 0;
        if (!battle)
            _currentWeapon?.StopSfx();
    }

    /// <summary>Where the legs go, seen from where the agent looks, in degrees.</summary>
    public void SetLegsAngle(float angle) => _animator.values[LegsAngle] = angle;

    /// <param name="weaponView">From its pool, where it returns when another one comes.</param>
    public void SetWeapon(ArenaWeaponView? weaponView, ITarvexItemInfoEntity? info)
    {
        // A left hand that was free has yet to reach for the new weapon.
        if (_currentWeapon?.hold is null)
            _animator.values[HoldIK] = 0;

        _currentWeapon?.Release();
        (_currentWeapon, currentWeaponInfo) = (weaponView, info);
        if (weaponView is not null)
        {
            weaponView.transform.SetParent(weaponRoot, keepsWorldPlace: false);
            _invWeaponRot = Quaternion.Inverse(weaponView.meshRenderer.transform.parent!.localRotation);
        }

        _animator.values[WeaponStyleParam] = (int)currentWeaponStyle;
    }

    /// <summary>Shows or hides the weapon and lets the arms hold it as its style wants.</summary>
    public void SetWeaponVisibility(bool isVisible)
    {
        _isWeaponVisible = isVisible;
        _currentWeapon.SetSafeActive(isVisible);

        var style = currentWeaponStyle;
        var isLong = style is WeaponStyle.Rifle or WeaponStyle.Shotgun;
        if (_grip != (isWeaponVisible, style))
        {
            _grip = (isWeaponVisible, style);
            _animator.Soften();
        }

        SetWeight(_grab1Layer, isWeaponVisible && !isLong ? GetMeleeWeaponWeight(style) : 0);
        SetWeight(_grabRPalmLayer, isWeaponVisible && !isLong ? 1 : 0);
        SetWeight(_grab2Layer, isWeaponVisible && isLong ? 1 : 0);
        _animator.values[WeaponStyleParam] = (int)style;
    }

    /// <summary>Gives the weapon back to its pool.</summary>
    public void ReleaseWeapon()
    {
        _currentWeapon?.Release();
        (_currentWeapon, currentWeaponInfo) = (null, null);
    }

    /// <param name="bagView">From its pool, where it returns when another one comes.</param>
    public void SetBag(BagView? bagView, ITarvexItemInfoEntity? info)
    {
        _currentBag?.Release();
        (_currentBag, currentBagInfo) = (bagView, info);
        bagView?.transform.SetParent(_bagRoot, keepsWorldPlace: false);
    }

    /// <param name="view">From its pool, where it returns unless it is thrown.</param>
    public void SetGrenade(ITarvexItemInfoEntity? info, ArenaGrenadeView? view)
    {
        currentGrenade?.Release();
        (currentGrenade, currentGrenadeId) = (view, info?.id ?? 0);
        if (view is null)
            return;

        view.transform.SetParent(weaponRoot, keepsWorldPlace: false);
        view.transform.localPosition = Vector3.Zero;
        view.sceneObject.SetActive(true);
    }

    /// <summary>Forgets the grenade without giving it back to its pool: it flies, and belongs to an entity of its own from now on.</summary>
    public void UnlinkCurrentGrenade() => (currentGrenade, currentGrenadeId) = (null, 0);

    public void SetGrenadeVisibility(bool isVisible) => currentGrenade.SetSafeActive(isVisible);

    /// <returns>False with empty hands.</returns>
    public bool TryShoot(TarvexPool arenaPool, ArenaAgentView? target)
    {
        _currentWeapon?.Shoot(arenaPool, target);
        return _currentWeapon is not null;
    }

    /// <summary>Lets the weapon shoot in a direction.</summary>
    public void AlignWeapon(Quaternion rotation)
    {
        if (_currentWeapon?.shootRoot is { } shootRoot)
            shootRoot.rotation = rotation;
    }

    /// <summary>Puts the weapon into the posed hand, and the other hand onto the weapon. Once a frame, when the clips have posed the body.</summary>
    public void SetIK()
    {
        if (isWeaponVisible && _grab is not null)
        {
            var aim = Quaternion.Concatenate(_invWeaponRot, _animator.transform.rotation);
            weaponRoot.rotation = Quaternion.Lerp(_grab.rotation, aim, Math.Clamp(_animator.values[Aim], 0, 1));
            weaponRoot.position = _grab.position;
            _animator.rightHand.position = _weaponHand.position;
        }

        var left = _animator.leftHand;
        left.positionWeight = left.rotationWeight = _currentWeapon?.hold is null ? 0 : _animator.values[HoldIK];
        if (_currentWeapon?.hold is { } hold)
            (left.position, left.rotation) = (hold.position, hold.rotation);
    }

    private static float GetMeleeWeaponWeight(WeaponStyle style) => style switch
    {
        WeaponStyle.Bat => 0.6f,
        WeaponStyle.GolfClub or WeaponStyle.Pistol or WeaponStyle.Crossbow => 0.25f,
        _ => 0,
    };

    private static void SetWeight(LayerPlayer? layer, float weight)
    {
        if (layer is not null)
            layer.weight = weight;
    }

    private LayerPlayer? FindLayer(string name) =>
        _animator.FindLayer(name) is var index and not Animator.NoLayer ? _animator.layers[index] : null;
}
