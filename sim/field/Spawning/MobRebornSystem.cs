/*
 * Keeps a queue of spawns with the tick at which each is due. The constructor queues every dynamic
 * enemy spawn for at once, Execute creates the mobs that are due and then queues the spawns of
 * those just killed. Which mob comes is decided anew each time by a script, whose name depends on
 * the stage and, in a match, on how long it has run.
 */
namespace Tarvex.Core.Systems.Field;

/// <summary>Fills the dynamic spawns of a location: where a mob from one was killed, another one comes.</summary>
public sealed class MobRebornSystem : IExecuteSystem
{
    /// <summary>
    /// Counted in ticks. If the 1200 of DifficultyTicks are two minutes, this is two seconds, and
    /// the delay in a match twenty.
    /// </summary>
    private const uint RebornDelay = 20;
    private const uint MatchRebornDelay = 200;
    private const uint DifficultyTicks = 1200;

    private readonly FieldSpace _field;
    private readonly FieldSignalSpace.Group _mobKilledSignals;
    private readonly Dictionary<uint, SpawnInfoEntity> _spawns = [];

    // The delay is the same for all of a location, so the queue is in order.
    private readonly Queue<TickSpawn> _queue = [];

    public MobRebornSystem(FieldSpace field)
    {
        _field = field;
        _mobKilledSignals = field.signalSpace.GetGroup<FieldSignalActiveComponent, FieldSignalMobKilledComponent>();
        foreach (var spawn in field.info.EnsureSpawnInfoSubspaceComp().space)
        {
            if (spawn is not { wavedComp.waveType: WaveType.Dynamic, enemyComp: not null })
                continue;

            _spawns.Add(spawn.id, spawn);
            _queue.Enqueue(new TickSpawn(field.currentTick, spawn));
        }
    }

    public void Execute()
    {
        // Without this component nothing is created and no kill is queued either; the entries
        // already waiting stay in the queue.
        if (_field.location.rebornMobsComp is null)
            return;

        // The queue is in order of ticks, so the first entry that isn't due yet ends the search.
        while (_queue.TryPeek(out var next) && next.tick <= _field.currentTick)
            CreateMob(_queue.Dequeue().spawn);

        foreach (var signal in _mobKilledSignals)
        {
            var mob = _field.GetEntity(signal.mobKilledComp!.id);
            // Only dynamic spawns are in the dictionary, so a killed mob from any other spawn is
            // not replaced. A mob that is gone or has no spawn is looked up as 0.
            if (_spawns.TryGetValue(mob?.spawnRefComp?.spawnId ?? 0, out var spawn))
                _queue.Enqueue(new TickSpawn(_field.currentTick + GetRebornDelay(), spawn));
        }
    }

    private void CreateMob(SpawnInfoEntity spawn)
    {
        if (_field.realm is not IServerRealm realm)
            return;

        var name = GetScript();
        using var chunk = ChunkPool.Instantiate();
        realm.script.Invoke(name, chunk);
        if (chunk.mobs.Count == 0)
        {
            realm.LogError($"script {name} generated 0 mobs");
            return;
        }

        // Only the first mob of the script is used, even if it yields more.
        var id = chunk.mobs[0];
        if (_field.refs.mobInfoSpace.GetEntity(id) is not { } info)
            realm.LogError($"script {name} generated unknown mob {id}");
        else if (_field.CreateEnemy(info, spawn.RollPlacement(QzRandom.global), Team.EnemyA) is { } mob)
            mob.LinkSpawnEntity(spawn, owner: null);
        else
            realm.LogError($"script {name} generated uncreatable mob {id}");
    }

    private uint GetRebornDelay() => _field.location.GetKind() == PinKind.Match ? MatchRebornDelay : RebornDelay;

    private string GetScript()
    {
        // A shared script named forest gives forest_dynamic, and forest_dynamic_2 in a match at
        // difficulty 2.
        var script = $"{_field.location.GetPinInfo()?.StageInfoComp(_field.location.pinComp?.stage ?? 0)?.sharedScript}_dynamic";
        return _field.location.matchComp is { } match ? $"{script}_{GetDifficulty(match)}" : script;
    }

    /// <summary>A match gets harder after two minutes, and again after four.</summary>
    private uint GetDifficulty(LocationMatchComponent match)
    {
        var duration = _field.refs.matchInfo[match.infoId]?.schedule?.duration ?? 0;
        // The time played is the whole duration less what is left: 6000 ticks with 4500 to go make
        // 1500, which is difficulty 2.
        var age = duration - (match.expireTick - _field.currentTick);
        return age < DifficultyTicks ? 1u : age < 2 * DifficultyTicks ? 2u : 3u;
    }

    private readonly record struct TickSpawn(Tick tick, SpawnInfoEntity spawn);
}
