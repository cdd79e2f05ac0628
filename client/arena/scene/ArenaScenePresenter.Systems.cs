/*
 * Decides which systems of a location run in which group, and in what order. AddSystems fills the
 * groups for the early update, the client's tick before and after its rules, the server's tick and
 * the frame, and hands two more systems to containers of the core and the flow. Systems are added
 * as they are written, so a line's place in a list is its place in the run. They work together
 * through what they are given in common, such as the arena world, the intent and the parts of the
 * HUD.
 */
using Ostrel;
using Tarvex.Core;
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
        // Systems that are given one of these share the same object, and that is how input
        // travels. For an attack, ArenaKeyboardInputSystem gets the intent and the attack button
        // in the early update, ArenaAttackInputSystem gets both before the client's rules, and
        // ArenaAttackIntentSystem, further down that list, gets both and ops as well. With an
        // intent system moved above its input system, a press would be noted only after the wishes
        // of that tick had been handled.
        var (intent, ops, notify, vibrator, sound) = (_flow.intent, _core.ops, _flow.notificationManager, _flow.vibrator, _flow.soundManager);

        // One vignette serves two ArenaDamageVignetteSystem objects, one in the client's group and
        // one in the server's. Unlike systems that take Client or Server, these two get the same
        // arguments and are not told their side; the two ArenaMinimapSystem objects are alike in
        // this. _observer goes further: the very same object stands in both groups, so it has to
        // cope with ticks of both kinds.
        var vignette = _flow.sharedScenePresenter.damageVignettePresenter;

        // Each frame, before anything that has arrived is read: keys and joystick.
        Fill(earlyUpdateSystem,
            new ArenaKeyboardInputSystem(this, intent, hud.attackButton, ops, _flow.lockManager),
            new ArenaJoystickInputSystem(intent, hud.dpad, _flow.lockManager));

        // Each tick of the client, before its rules run: buttons, then the wishes that become commands.
        Fill(beforeSystem,
            new ArenaGrenadeInputSystem(arenaWorld, hud.grenadeButton, hud.hands, intent),
            new ArenaAttackInputSystem(arenaWorld, hud.attackButton, hud.hands, intent),
            new ArenaReloadInputSystem(hud.reloadButton, hud.attackButton, arenaWorld, hud.hands, intent, vibrator),
            new ArenaInteractInputSystem(arenaWorld, hud.interactButton, hud.hands, intent, vibrator),
            new ArenaCharmInputSystem(hud.charmButton, intent),
            hud.hands,
            new ArenaEmoteIntentSystem(_core, arenaWorld, hud.hands, notify, intent),
            new ArenaSetAttackTargetInputSystem(arenaWorld, ops, hud.attackButton),
            new ArenaDetectInteractTargetSystem(arenaWorld),
            new ArenaConsumeIntentSystem(_core.world, arenaWorld, intent, ops, sound, vibrator),
            new ArenaGrenadeIntentSystem(this, arenaWorld, ops, hud.grenadeButton, notify, intent),
            new ArenaAttackIntentSystem(this, hud.attackButton, arenaWorld, notify, intent, ops),
            new ArenaActionIntentSystem(this, _core, arenaWorld, hud.hands, intent, notify, vibrator),
            new ArenaMoveIntentSystem(_core, hud.hands, intent),
            new ArenaStealthIntentSystem(this, arenaWorld, ops, intent, notify, vibrator),
            new ArenaLeaveBattleModeIntentSystem(intent, arenaWorld, ops),
            new ArenaEnterBattleModeIntentSystem(arenaWorld, ops, intent));

        // Each tick of the client, after its rules have run.
        Fill(clientSystem,
            new ArenaPlaceSystem(arenaWorld, Client, _core.time),
            new ArenaWeaponSystem(arenaWorld, Client),
            new ArenaBagSystem(arenaWorld, Client),
            new ArenaActivitySystem(arenaWorld, Client),
            new AgentBattleModeSystem(arenaWorld, Client),
            new AgentLegsBlendModeSystem(arenaWorld, Client),
            new ArenaImpactSystem(arenaWorld, sound, vibrator, Client),
            new ArenaHideGatheredSystem(arenaWorld, Client),
            new ArenaDamageVignetteSystem(arenaWorld, _flow.popup, vignette),
            // Goes by the prediction: when the server says that the jump is done, it is too late to cover it.
            new ArenaTeleportEffectsSystem(arenaWorld, blockout, sound),
            new ArenaEnemyInfoSystem(arenaWorld, hud.enemyHealthPanel),
            new ArenaGameModeUpdateSystem(arenaWorld),
            new ArenaStealthSystem(arenaWorld, Client),
            new ArenaIdlePlaySystem(arenaWorld),
            new ArenaProgressSystem(arenaWorld),
            new ArenaProgressRemoveSystem(arenaWorld),
            hud.interactButton, hud.reloadButton, hud.grenadeButton,
            new ArenaFlushHudStatusSystem(
                hud.dpad, hud.attackButton, hud.reloadButton, hud.interactButton, hud.quickSlotButton, hud.quickSlot2Button, hud.grenadeButton,
                hud.charmButton),
            new ArenaMinimapSystem(_core.world, arenaWorld),
            new ArenaMinimapSizeSystem(arenaWorld, isHomeLoc),
            new ArenaPopupIntentSystem(_flow, arenaWorld),
            new ArenaNpcSpeechSystem(arenaWorld, _core.world, notify),
            _observer);

        // Each tick of the server that has been applied.
        Fill(serverSystem,
            new ArenaShowTutorMarkSystem(_core.world, arenaWorld),
            new ArenaStunEffectSystem(arenaWorld),
            new ArenaNickBadgeSystem(_core.world, arenaWorld),
            new ArenaWorkbenchBadgeSystem(arenaWorld, _core.time),
            new ArenaGrenadeTimerSystem(arenaWorld, _core.time),
            new ArenaMineTimerSystem(arenaWorld, _core.time),
            new HomeActualizeSystem(arenaWorld),
            new ArenaUpdateBenchesSystem(arenaWorld),
            new ArenaDestroySystem(arenaWorld),
            new ArenaCreateSystem(arenaWorld),
            new ArenaWeaponSystem(arenaWorld, Server),
            new ArenaBagSystem(arenaWorld, Server),
            new ArenaPlaceSystem(arenaWorld, Server, _core.time),
            new ArenaActivitySystem(arenaWorld, Server),
            new AgentBattleModeSystem(arenaWorld, Server),
            new AgentLegsBlendModeSystem(arenaWorld, Server),
            new ArenaImpactSystem(arenaWorld, sound, vibrator, Server),
            new ArenaSteppedInPooSystem(arenaWorld, sound),
            new ArenaGrenadeLinkSystem(arenaWorld),
            new ArenaGrenadeExplodeSystem(arenaWorld, sound, vibrator),
            new ArenaDestroyGrenadeShellSystem(arenaWorld),
            new ArenaStealthSystem(arenaWorld, Server),
            new ArenaChestGlowSystem(arenaWorld.arenaSpace),
            new ArenaSurpriseChestSfxSystem(arenaWorld.arenaSpace, sound),
            new ArenaAgroSystem(arenaWorld, notify),
            new ArenaDamageVignetteSystem(arenaWorld, _flow.popup, vignette),
            new ArenaDressSystem(arenaWorld, Server),
            new ArenaPlayerSpeechSystem(arenaWorld, notify),
            new ArenaRemoveSpeechSystem(arenaWorld.arenaSpace),
            new ArenaPopupsSystems(arenaWorld, _core, _flow),
            new ArenaRagdollActualizeSystem(arenaWorld, Server),
            madness,
            hud.leaveBadge,
            new ArenaDialogSystem(_core.world, arenaWorld),
            new ArenaTaskRouteSystem(arenaWorld, _core.world),
            new ArenaMinimapSystem(_core.world, arenaWorld),
            new SceneReadySystem(_viewReadyTcs),
            new EventObserveSystem<ITarvexUserEventEntity>(_core.world.events)
                .AddListener(new ArenaExperienceEventListener(this, arenaWorld, notify))
                .AddListener(new ArenaLevelUpEventListener(arenaWorld))
                .AddListener(new ArenaMatchPtsEventListener(this, matchInfo, notify))
                .AddListener(new PromoteFinishedEventListener(this, arenaWorld, sound, notify))
                .AddListener(new ArenaBrokenEventListener(this, arenaWorld, sound, notify, vibrator))
                .AddListener(new ArenaCharmBollarsEarnedEventListener(this, arenaWorld, notify))
                .AddListener(new ArenaDiaryExperienceEventListener(this, _core, notify)),
            new EventObserveSystem<ITarvexFieldEventEntity>(arenaWorld.field.location.eventBus!.space)
                .AddListener(new ArenaImmortalEventListener(arenaWorld))
                .AddListener(new ArenaMineActivateEventListener(arenaWorld, sound))
                .AddListener(new ArenaMineExplodeEventListener(arenaWorld, sound))
                .AddListener(new ArenaResurrectionEventListener(arenaWorld, sound))
                .AddListener(new ArenaHealthEventListener(arenaWorld, notify))
                .AddListener(new ArenaMissEventListener(arenaWorld, sound, notify)),
            _observer);

        // Null where the location has no match, and then the group goes without it.
        // ArenaMatchPtsEventListener above has been given the same value, null included. Being
        // added here, it comes after _observer, which ends the fixed list. That list also has an
        // order of its own: weapon, bag and place systems follow ArenaDestroySystem and
        // ArenaCreateSystem, while the client's list begins with place.
        if (matchInfo is not null)
            serverSystem.Add(matchInfo);

        // While ticks of the server are late.
        _core.extrapSystemContainer.SetSystem(new ArenaExtrapolationPlaceSystem(arenaWorld, _core.time));

        // Each frame; the view adds what moves and draws. Its late systems run after all updates.
        var lateUpdateSystem = new CompoundSystem();
        // The group is still empty when it is handed over. That works because the container and
        // InitViewSystems get the same object, so what the view adds below belongs to the group
        // that is already set.
        _flow.arenaLateUpdateSystemContainer.SetSystem(lateUpdateSystem);
        // Goes in before the view's systems. If the view is not an ArenaSceneView, the cast gives
        // null and the next call is skipped: this method then adds just _rareTickSystem and _rps
        // to the frame, and the late group stays empty.
        Fill(updateSystem, _rareTickSystem);
        (_view as ArenaSceneView)?.InitViewSystems(_core, updateSystem, lateUpdateSystem, arenaWorld, _flow);
        // A call of its own, since it has to come after InitViewSystems to stand behind the view's
        // systems. Joined with the call above, it would run before them.
        Fill(updateSystem, _rps);
    }

    /// <summary>
    /// Appends one system or many in the order of the arguments, and clears nothing first. The
    /// arguments are all built, from left to right, before the first is added. If a constructor
    /// throws, this group is therefore left as it was, while groups filled by earlier calls keep
    /// their systems.
    /// </summary>
    private static void Fill(CompoundSystem group, params ReadOnlySpan<ISystem> systems)
    {
        foreach (var system in systems)
            group.Add(system);
    }
}
