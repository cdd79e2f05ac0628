using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using Vessel.Animation;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>How a player or mob looks. It decides nothing about the game: systems tell it what the agent does.</summary>
public sealed class ArenaAgentView : TarvexPoolable, INotificationOwner
{
    private const float AnchorAboveNeck = 0.8f;

    private float _yAnchor;

    public Animator animator = null!;
    public SkinnedMeshRenderer meshRenderer = null!;
    public SkinnedMeshRenderer outlineMeshRenderer = null!;

    /// <summary>The right hand. What it holds hangs below.</summary>
    public Transform grabRightTransform = null!;

    /// <summary>Where hits show.</summary>
    public Transform bloodPosition = null!;
    public Transform spineTransform = null!;
    public Transform neckTransform = null!;
    public Transform bagRoot = null!;

    /// <summary>The bones and all that hangs from them.</summary>
    public SceneObject rigObject = null!;

    /// <summary>The minimap shows this mob by a sprite of its own.</summary>
    public bool hasCustomMinimap;
    public string minimapName = "";

    /// <summary>How high above the ground the soles are.</summary>
    public float yAdjustment = 0.05f;

    public bool isActive => isEnabled;
    public ArenaAgentUtil util { get; private set; } = null!;
    public ArenaEntity? arenaEntity { get; private set; }
    public bool isInStealth { get; private set; }

    /// <summary>Over the head: badges, bubbles and bars stand there.</summary>
    public Vector3 anchor => transform.position with { Y = _yAnchor };

    public void Init(ArenaEntity entity) => arenaEntity = entity;

    public void SetSpeed(float newSpeed) => util.SetSpeed(newSpeed);

    protected override void OnAwake()
    {
        util = new ArenaAgentUtil(animator);
        _yAnchor = neckTransform.position.Y + AnchorAboveNeck;
    }

    protected override void OnUpdate() => util.Update();

    protected override void OnReleased()
    {
        base.OnReleased();
        util.StopActivity();
        arenaEntity = null;
    }
}
