using System.Numerics;
using Game.Art.Motion;
using Vessel.Animation;
using Vessel.Scene;

namespace Game;

public enum RagdollState
{
    Disabled = 0,
    Enabled = 1,
    Freezed = 2,
}

/// <summary>Lets the agent fall and go flat like a towel, and lie there until it lives again.</summary>
public sealed class ArenaAgentRagdollView(ArenaAgentView agentView)
{
    private const float RagdollFreezeTime = 7;
    private const float MinPushedMass = 0.5f;
    private const float PushFactor = 2;

    // Seconds after which the falling body goes flat, and how long that takes.
    private const float FlatAfter = 0.45f;
    private const float FlatWithin = 0.5f;
    private static readonly Vector3 Flat = new(1.12f, 0.3f, 1.12f);

    private readonly Ragdoll _ragdoll = new(agentView.animator.rig!);
    private float _ragdollTimer;

    public RagdollState state { get; private set; }

    /// <param name="dmgVector">Where the last hit pushes. An agent that lies already is not pushed again.</param>
    public void EnableRagdoll(Vector3 dmgVector)
    {
        if (state != RagdollState.Disabled)
            return;

        (state, _ragdollTimer, agentView.animator.isEnabled) = (RagdollState.Enabled, RagdollFreezeTime, false);
        _ragdoll.Begin(agentView.ragdollParts, part => part.mass > MinPushedMass ? PushFactor * dmgVector / part.mass : Vector3.Zero);
    }

    /// <summary>Once a frame.</summary>
    public void UpdateRagdoll()
    {
        if (state != RagdollState.Enabled)
            return;

        _ragdollTimer -= Time.deltaTime;
        _ragdoll.Step(Time.deltaTime);
        var flatness = Math.Clamp((RagdollFreezeTime - _ragdollTimer - FlatAfter) / FlatWithin, 0, 1);
        agentView.animator.rig!.transform.localScale = Vector3.Lerp(Vector3.One, Flat, flatness);
        // The hand of a fallen shooter no longer aims: the gun turns to how it is carried.
        agentView.util.weaponRoot.localRotation = Quaternion.Slerp(agentView.util.weaponRoot.localRotation, Quaternion.Identity, flatness);
        if (_ragdollTimer <= 0)
            state = RagdollState.Freezed;
    }

    /// <summary>Gives the body back to its animator, which shakes it out.</summary>
    public void DisableRagdoll()
    {
        if (state == RagdollState.Disabled)
            return;

        (state, agentView.animator.isEnabled) = (RagdollState.Disabled, true);
        agentView.animator.TakeOverLying();
        agentView.animator.Play(Clips.ShakeOut.name);
    }
}
