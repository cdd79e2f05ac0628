/*
 * Carries out an agent's simple commands: managing, reloading, emotes, promoting trade, battle
 * mode and hiding. Each system handles one input component and checks what is particular to its
 * command, then hands over to an extension method of the agent. TryStartActivity may refuse, so
 * what depends on the new activity has to wait for its answer.
 */
namespace Tarvex.Core.Systems.Field;

public sealed class ManageCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputManageComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputManageComponent command, Tick issuedTick) => agent.TryStartActivity(ActivityType.Manage);
}

public sealed class ResetActivityCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputResetActivityComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputResetActivityComponent command, Tick issuedTick)
    {
        // Going back to Move is itself a start of an activity, open only from those that are
        // resetable.
        if (agent.GetActivity().IsResetable())
            agent.TryStartActivity(ActivityType.Move);
    }
}

public sealed class ReloadCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputReloadComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputReloadComponent command, Tick issuedTick) => agent.TryReload();
}

public sealed class EmoteCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputEmoteComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputEmoteComponent command, Tick issuedTick)
    {
        // The type comes with the command, so it is checked first; otherwise an emote command
        // could start any activity. The duration is set only after a start, or it would fall on
        // the activity already running.
        if (!command.type.IsEmote())
            _realm.LogError($"wrong emote activity type from {agent.playerComp?.user ?? Guid.Empty}");
        else if (agent.TryStartActivity(command.type))
            agent.SetActivityDuration(command.type.GetEmoteDuration());
    }
}

public sealed class TradePromoteCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputTradePromoteComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputTradePromoteComponent command, Tick issuedTick)
    {
        // Comparing with true makes an agent without a user count as not in downtown.
        if (agent.GetUser()?.entity.IsInDowntown() == true)
            agent.TryStartActivity(ActivityType.TradePromote);
    }
}

/// <summary>
/// RemoveBattleModeSystem does not count down for players, so this is how they leave the mode while
/// their activity stays movable.
/// </summary>
public sealed class LeaveBattleModeCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputLeaveBattleModeComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputLeaveBattleModeComponent command, Tick issuedTick) => agent.RemoveBattleModeComp();
}

public sealed class EnterBattleModeCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputEnterBattleModeComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputEnterBattleModeComponent command, Tick issuedTick)
    {
        // Sets no countdown, as Tick.Zero means none.
        if (!_space.IsPeaceful())
            agent.SetBattleMode(Tick.Zero);
    }
}

public sealed class StealthCommandSystem(FieldSpace space, IRealm realm) : FieldCommandSystem<InputStealthComponent>(space, realm)
{
    protected override void Execute(FieldEntity agent, InputStealthComponent command, Tick issuedTick)
    {
        if (agent.statsComp is null)
            return;

        // One command serves both ways. Leaving asks no conditions, while entering needs an Ok
        // from CanEnterStealth, since EnterStealth does not check by itself.
        if (agent.IsInStealth())
            agent.LeaveStealth(OpenBoxReason.Auto, 0);
        else if (agent.CanEnterStealth() == AgentExtensions.CanEnterStealthResult.Ok)
            agent.EnterStealth();
    }
}
