using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>The inside of a house. Those in there cannot be seen until the player or somebody of the same clan walks in; then the roof stays open.</summary>
public sealed class RoofTriggerArea : Component
{
    private readonly HashSet<ArenaAgentView> _agents = [];
    private readonly HashSet<ArenaChestView> _chests = [];
    private readonly HashSet<ArenaAgentView> _teammates = [];
    private bool _isRoofVisible = true;

    /// <summary>Shown while the roof is closed.</summary>
    public List<SceneObject> roofParts = [];

    /// <summary>Light from within, once it is open.</summary>
    public List<SceneObject> lightmaps = [];

    public void OnEntered(SceneObject part, SceneObject other)
    {
        if (!_isRoofVisible)
            return;

        if (other.Get<ArenaChestView>() is { } chest)
        {
            _chests.Add(chest);
            chest.arenaEntity?.AddRoofCollider(this, part);
        }

        if (other.Get<ArenaAgentView>() is not { } agent)
            return;

        _agents.Add(agent);
        if (agent.arenaEntity is not { } entity)
            return;

        if (entity.IsMeOrTeamMate())
            _teammates.Add(agent);
        entity.AddRoofCollider(this, part);
        UpdateVisibility();
    }

    public void OnExited(SceneObject part, SceneObject other)
    {
        if (other.Get<ArenaAgentView>() is not { arenaEntity: { } entity } agent)
            return;

        entity.RemoveRoofCollider(this, part);
        if (entity.IsUnderRoofArea(this))
            return;

        _agents.Remove(agent);
        _teammates.Remove(agent);
    }

    protected override void OnAwake() => ShowRoof(true);

    private void UpdateVisibility()
    {
        if (_teammates.Count == 0)
            return;

        _isRoofVisible = false;
        ShowRoof(false);
        foreach (var agent in _agents)
            agent.arenaEntity?.RemoveRoofArea(this);
        foreach (var chest in _chests)
            chest.arenaEntity?.RemoveRoofArea(this);
    }

    private void ShowRoof(bool isOn)
    {
        foreach (var part in roofParts)
            part.SetSafeActive(isOn);
        foreach (var light in lightmaps)
            light.SetSafeActive(!isOn);
    }
}

/// <summary>One of the boxes that make up the inside of a house.</summary>
public sealed class RoofTriggerElement : Component
{
    public RoofTriggerArea area = null!;

    protected override void OnTriggerEnter(SceneObject other) => area.OnEntered(sceneObject, other);

    protected override void OnTriggerExit(SceneObject other) => area.OnExited(sceneObject, other);
}
