using System.Numerics;
using Game.Art.Motion;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Animation;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>How a player or mob looks and sounds. It decides nothing about the game: systems tell it what the agent does.</summary>
public sealed partial class ArenaAgentView : TarvexPoolable, INotificationOwner, IAnimatorListener
{
    private const float AnchorAboveNeck = 0.8f;
    private const int AimedPasses = 3;
    private const float BoxDelay = 0.2f;

    private static readonly int StealthMode = AnimatorValues.IdOf("StealthMode");

    private QzInject.Lazy<ISoundManager> _lazySound;
    private ArenaAgentImpactView _impactView = null!;
    private StealthBoxView? _stealthBox;
    private int _aimWeapon;
    private float _yAnchor;

    public required Animator animator { get; init; }
    public required SkinnedMeshRenderer meshRenderer { get; init; }
    public required SkinnedMeshRenderer outlineMeshRenderer { get; init; }

    /// <summary>The right hand. What it holds hangs below.</summary>
    public required Transform grabRightTransform { get; init; }

    /// <summary>Where hits show.</summary>
    public required Transform bloodPosition { get; init; }
    public required Transform spineTransform { get; init; }
    public required Transform neckTransform { get; init; }
    public required Transform bagRoot { get; init; }

    /// <summary>Without it the agent is mute, but for the weapon.</summary>
    public AgentSoundGroup? soundView { get; init; }

    /// <summary>The bones and all that hangs from them.</summary>
    public required SceneObject rigObject { get; init; }
    public IReadOnlyList<RagdollPart> ragdollParts { get; init; } = [];

    /// <summary>The minimap shows this mob by a sprite of its own.</summary>
    public bool hasCustomMinimap { get; init; }
    public string minimapName { get; init; } = "";

    /// <summary>How high above the ground the soles are.</summary>
    public float yAdjustment { get; init; } = 0.05f;

    public bool isActive => isEnabled;
    public ArenaAgentUtil util { get; private set; } = null!;
    public ArenaAgentRagdollView ragdollView { get; private set; } = null!;
    public ArenaEntity? arenaEntity { get; private set; }
    public bool isInStealth { get; private set; }

    /// <summary>The last attack that was shown. It decides how the agent that it hits falls.</summary>
    public ImpactExtension.AttackData lastAttackData { get; private set; }

    /// <summary>Over the head: badges, bubbles and bars stand there.</summary>
    public Vector3 anchor => transform.position with { Y = _yAnchor };

    private TarvexPool pool => arenaEntity!.space.world.arenaPool;

    public void Init(ArenaEntity entity) => arenaEntity = entity;

    public void SetSpeed(float newSpeed)
    {
        util.SetSpeed(newSpeed);
        _stealthBox?.SetSpeed(newSpeed);
    }

    public void SetWeapon(ITarvexItemInfoEntity itemInfo)
    {
        if (itemInfo != util.currentWeaponInfo)
            util.SetWeapon(arenaEntity?.space.world.TakeItem<ArenaWeaponView>(itemInfo), itemInfo);
    }

    public void SetWeaponVisibility(bool isWeaponVisible) => util.SetWeaponVisibility(isWeaponVisible);

    public void SetGrenade(ITarvexItemInfoEntity? info)
    {
        if (info is null || info.id != util.currentGrenadeId)
            util.SetGrenade(info, info is null ? null : arenaEntity?.space.world.TakeItem<ArenaGrenadeView>(info));
    }

    public void SetGrenadeVisibility(bool isGrenadeVisible) => util.SetGrenadeVisibility(isGrenadeVisible);

    public void DisableRagdoll() => ragdollView.DisableRagdoll();

    /// <summary>Under a hamper or out of it.</summary>
    public void SetStealth(bool isOn)
    {
        if (isOn == isInStealth)
            return;

        isInStealth = isOn;
        animator.values[StealthMode] = isOn ? 1 : 0;
        PlayEffect(isOn ? Const.FetchablesAssets.Templates.BoxAppear : Const.FetchablesAssets.Templates.BoxDissapear, transform.position);
        if (isOn)
        {
            Hide().Forget();
            return;
        }

        LeaveBox();
        Play(SoundName.StealthOut);
    }

    void IAnimatorListener.OnAnimatorEvent(in AnimationEvent marked)
    {
        switch (marked.name)
        {
            case ClipEvent.Fire:
                Animator_Fire();
                break;
            case ClipEvent.Throw:
                Animator_Throw();
                break;
            case ClipEvent.Step:
                Animator_Step(marked.weight);
                break;
        }
    }

    void IAnimatorListener.OnAnimatorHands()
    {
        if (_aimWeapon > 0)
        {
            _aimWeapon--;
            util.AlignWeapon(transform.rotation);
        }

        util.SetIK();
    }

    protected override void OnAwake()
    {
        util = new ArenaAgentUtil(animator, grabRightTransform, bagRoot);
        _impactView = new ArenaAgentImpactView(this);
        ragdollView = new ArenaAgentRagdollView(this);
        _yAnchor = neckTransform.position.Y + AnchorAboveNeck;
    }

    protected override void OnUpdate()
    {
        util.Update();
        ragdollView.UpdateRagdoll();
    }

    protected override void OnLateUpdate() => _impactView.OnLateUpdate();

    /// <summary>Shows the outline through trees and houses, so that players do not lose sight of themselves.</summary>
    public void ShowThroughThings(bool isOn) =>
        outlineMeshRenderer.sceneObject.layer = RaycastExtension.GetLayer(isOn ? Const.Layers.XRay : Const.Layers.Default);

    /// <summary>The next agent begins upright, in the open and with empty hands.</summary>
    protected override void OnReleased()
    {
        base.OnReleased();
        util.ReleaseWeapon();
        util.SetGrenade(null, null);
        util.SetBag(null, null);
        StopActivity();
        (isInStealth, animator.values[StealthMode]) = (false, 0);
        LeaveBox();
        DisableRagdoll();
        animator.Play(animator.layers[0].layer.states[0].name);
        ShowThroughThings(false);
        arenaEntity = null;
    }

    private async Task Hide()
    {
        var owner = gen;
        await Time.Delay(BoxDelay);
        if (!isInStealth || gen != owner || _stealthBox is not null)
            return;

        (meshRenderer.isEnabled, outlineMeshRenderer.isEnabled) = (false, false);
        _stealthBox = pool.Take<StealthBoxView>(Const.FetchablesAssets.Templates.StealthBox);
        _stealthBox.transform.SetParent(transform, keepsWorldPlace: false);
        Play(SoundName.StealthIn);
    }

    private void LeaveBox()
    {
        (meshRenderer.isEnabled, outlineMeshRenderer.isEnabled) = (true, true);
        _stealthBox?.Release();
        _stealthBox = null;
    }
}
