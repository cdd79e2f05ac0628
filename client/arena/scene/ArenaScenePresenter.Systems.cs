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
        var (intent, ops, notify, vibrator) = (_flow.intent, _core.ops, _flow.notificationManager, _flow.vibrator);

        // Each frame, before anything that has arrived is read: keys and joystick.
        Fill(earlyUpdateSystem,
            new ArenaKeyboardInputSystem(intent, arenaWorld, ops, _flow.lockManager),
            new ArenaJoystickInputSystem(intent, hud.dpad, _flow.lockManager));

        // Each tick of the client, before its rules run: buttons, then the wishes that become commands.
        Fill(beforeSystem,
            new ArenaGrenadeInputSystem(arenaWorld, hud.grenadeButton, intent),
            new ArenaAttackInputSystem(arenaWorld, hud.attackButton, intent),
            new ArenaReloadInputSystem(hud.reloadButton, hud.attackButton, arenaWorld, intent, vibrator),
            new ArenaInteractInputSystem(arenaWorld, hud.interactButton, intent, vibrator),
            new ArenaCharmInputSystem(hud.charmButton, intent),
            new ArenaEmoteIntentSystem(_core, arenaWorld, notify, intent),
            new ArenaSetAttackTargetInputSystem(arenaWorld, ops, hud.attackButton),
            new ArenaDetectInteractTargetSystem(arenaWorld),
            new ArenaConsumeIntentSystem(_core.world, arenaWorld, intent, ops, vibrator),
            new ArenaGrenadeIntentSystem(this, arenaWorld, ops, hud.grenadeButton, notify, intent),
            new ArenaAttackIntentSystem(this, hud.attackButton, arenaWorld, notify, intent, ops),
            new ArenaActionIntentSystem(this, _core, arenaWorld, intent, notify, vibrator),
            new ArenaMoveIntentSystem(_core, intent),
            new ArenaStealthIntentSystem(this, arenaWorld, ops, intent, notify, vibrator),
            new ArenaLeaveBattleModeIntentSystem(intent, arenaWorld, ops),
            new ArenaEnterBattleModeIntentSystem(arenaWorld, ops, intent));

        // Each tick of the client, after its rules have run.
        Fill(clientSystem,
            new ArenaPlaceSystem(arenaWorld, Client, _core.time),
            new ArenaEnemyInfoSystem(arenaWorld, hud.enemyHealthPanel),
            new ArenaGameModeUpdateSystem(arenaWorld),
            hud.interactButton, hud.reloadButton, hud.grenadeButton,
            new ArenaFlushHudStatusSystem(
                hud.dpad, hud.attackButton, hud.reloadButton, hud.interactButton, hud.quickSlotButton, hud.quickSlot2Button, hud.grenadeButton,
                hud.charmButton),
            new ArenaMinimapSystem(_core.world, arenaWorld),
            new ArenaMinimapSizeSystem(arenaWorld, isHomeLoc),
            new ArenaPopupIntentSystem(_flow, arenaWorld),
            _observer);

        // Each tick of the server that has been applied.
        Fill(serverSystem,
            new ArenaShowTutorMarkSystem(_core.world, arenaWorld),
            new HomeActualizeSystem(arenaWorld),
            new ArenaUpdateBenchesSystem(arenaWorld),
            new ArenaDestroySystem(arenaWorld),
            new ArenaCreateSystem(arenaWorld),
            new ArenaPlaceSystem(arenaWorld, Server, _core.time),
            new ArenaDestroyGrenadeShellSystem(arenaWorld),
            hud.leaveBadge,
            new ArenaTaskRouteSystem(arenaWorld, _core.world),
            new ArenaMinimapSystem(_core.world, arenaWorld),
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
