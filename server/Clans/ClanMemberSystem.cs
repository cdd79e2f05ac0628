namespace Tarvex.Server;

/// <summary>
/// Tells the player, who may have been away, which clan is theirs, and the clan how the player is. It comes after the requests, so that
/// an answer and what it means arrive together.
/// </summary>
public sealed class ClanMemberSystem(ServerUser user, ClanKeeper clans, LocationKeeper locations) : IExecuteSystem
{
    /// <summary>
    /// How long a member counts as online without a connection. Most are back by then, and friends who set out meanwhile want to meet them.
    /// </summary>
    private static readonly uint BreakTicks = TimeExtensions.InTicks(seconds: 30);

    public void Execute()
    {
        var clan = clans.FindOf(user.id);
        if (user.entity.clanComp?.clanId != clan?.id && (clan is not null || user.isListening))
            SetClan(clan);

        if (user.realm.GetCurrentFieldSpace(user.entity) is ({ } field, { } agent) && agent.clanComp?.id != clan?.id)
        {
            // The house is for members.
            if (field.location.GetKind() == PinKind.Clan)
                locations.Leave(user);
            else
                agent.SetClan(clan);
        }

        if (clan?.FindMember(user.id) is { } member)
            Describe(member, clan.chat);
    }

    private void SetClan(ServerClan? clan)
    {
        if (clan is null)
        {
            // Players who leave by choice have no clan any more by now.
            user.entity.RemoveClanComp().RemoveClanStateComp();
            user.eventSpace.CreateEntity().SetClanLost();
        }
        else // All that was said in the clan before counts as read.
            user.entity.SetClan(clan.id).SetClanState(ClanState.Ok).SetClanChatAwareness(user.entity.currentTick);
    }

    private void Describe(ClanMemberEntity member, ChatBuffer chat)
    {
        var (known, nick, level) = (member.userComp!, user.entity.nameComp?.nick ?? "", user.entity.growthComp?.level ?? 1);
        if (level > known.level)
            chat.Next().SetLeveledUpMessage(nick, level);
        if (level != known.level || nick != known.name)
            known.Set(user.id, known.role, nick, level);

        var pin = user.entity.pinComp?.id ?? 0;
        if (user.lastSeenTick + BreakTicks < user.realm.ticker.currentTick)
            member.RemoveOnlineComp();
        else if (member.onlineComp?.pinId != pin)
            member.SetOnline(pin);
    }
}

public static class ClanAgentExtensions
{
    public static void SetClan(this FieldEntity agent, ServerClan? clan)
    {
        if (clan is null)
            agent.RemoveClanComp();
        else
            agent.SetClan(clan.id, clan.name);
    }
}
