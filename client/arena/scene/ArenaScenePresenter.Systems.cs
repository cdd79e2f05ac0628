using Ostrel;
using static Game.FieldUniversalSystem.ExecutionMode;

namespace Game;

public sealed partial class ArenaScenePresenter
{
    /// <summary>
    /// The whole order of a location's frame. Systems of one name in two groups share the entities: the client's has those that are predicted,
    /// the server's the others.
    /// </summary>
    private void AddSystems()
    {
        // Each frame, before anything that has arrived is read: keys and joystick.
        Fill(earlyUpdateSystem);

        // Each tick of the client, before its rules run: buttons, then the wishes that become commands.
        Fill(beforeSystem);

        // Each tick of the client, after its rules have run.
        Fill(clientSystem,
            new ArenaPlaceSystem(arenaWorld, Client, _core.time),
            new ArenaGameModeUpdateSystem(arenaWorld),
            _observer);

        // Each tick of the server that has been applied.
        Fill(serverSystem,
            new HomeActualizeSystem(arenaWorld),
            new ArenaUpdateBenchesSystem(arenaWorld),
            new ArenaDestroySystem(arenaWorld),
            new ArenaCreateSystem(arenaWorld),
            new ArenaPlaceSystem(arenaWorld, Server, _core.time),
            new ArenaDestroyGrenadeShellSystem(arenaWorld),
            new SceneReadySystem(_viewReadyTcs),
            _observer);

        // While ticks of the server are late.
        _core.extrapSystemContainer.SetSystem(new ArenaExtrapolationPlaceSystem(arenaWorld, _core.time));

        // Each frame; the view adds what moves and draws. Its late systems run after all updates.
        var lateUpdateSystem = new CompoundSystem();
        _flow.arenaLateUpdateSystemContainer.SetSystem(lateUpdateSystem);
        Fill(updateSystem, _rareTickSystem);
        (_view as ArenaSceneView)?.InitViewSystems(_core, updateSystem, lateUpdateSystem, arenaWorld, _flow);
        Fill(updateSystem, _rps);
    }

    private static void Fill(CompoundSystem group, params ReadOnlySpan<ISystem> systems)
    {
        foreach (var system in systems)
            group.Add(system);
    }
}
