/*
 * Translates game events into calls to one analytics service. Events with an environment come
 * through Track or TrackEconomy, where Report updates level and money at the service and returns
 * the parameters for the event itself. What the client tells on its own goes through the small
 * Track methods to Send, which adds no environment. In both paths the group becomes the event's
 * name and the action a parameter. The connect and pause counters go along with tutorial steps.
 */
using Tarvex.Core;

namespace Game;

/// <summary>Reports everything that happens, under the names of its group and action. Silent without a service.</summary>
public sealed class TallyTracker(ITarvexCore core, IAnalyticsService? service) : ITrackerClient, ITarvexEconomyTracker
{
    public static class ParamName
    {
        public const string Action = "action";
        public const string Label = "label";
        public const string Source = "source";
        public const string ErrorText = "error_text";
        public const string Item = "item";
        public const string ItemExt = "item_ext";
        public const string Value = "value";
        public const string Pin = "pin";
        public const string Target = "target";
        public const string ConnectCounter = "connect_counter";
        public const string PauseCounter = "pause_counter";
    }

    public enum PopupId
    {
        ArenaLowPower = 1,
        ArenaBadEquip = 2,
    }

    /// <summary>
    /// The values are those of TrackAction, which lets TrackPopup cast one to the other. A new
    /// member must take its value from there too.
    /// </summary>
    public enum PopupAction
    {
        Show = TrackAction.Show,
        Accept = TrackAction.Accept,
        Decline = TrackAction.Decline,
    }

    /// <summary>
    /// Steps already told by TrackClientFunnel. They are kept as long as this tracker lives.
    /// </summary>
    private readonly HashSet<TrackTutorialAction> _funnel = [];

    public bool hasService => service is not null;

    /// <summary>How often the player came back to the running game.</summary>
    public static int pauseCounter { get; set; }

    public void AppStarted(string userId, string appVer) => service?.Start(userId, appVer);

    public void Track(in TrackEvent evt, in TrackEnvironment env, TrackSecond? second)
    {
        if (service is null)
            return;

        // Report does more than collect: level and money have reached the service before the event
        // is sent.
        var parameters = Report(service, evt, env);
        if (second is { } other)
        {
            parameters.AddRange(
            [
                ("second_power", other.power), ("second_level", other.level), ("second_payments", other.payments),
                ("second_clan_players_on_loc", other.clanPlayersOnLoc), ("second_clan_power_on_loc", other.clanPowerOnLoc),
                ("second_enter_counter", other.entryCounter), ("second_enter_eventtime", other.entryTime),
                ("second_value", other.deathCounter),
            ]);
        }

        // Adds the same two counters that TrackClientFunnel sends, so steps from either path can
        // be compared.
        if (evt.group == TrackGroup.Funnel)
            parameters.AddRange([(ParamName.ConnectCounter, core.connectCounter), (ParamName.PauseCounter, (long)pauseCounter)]);
        service.Send(evt.group.ToStringCache(), parameters);
    }

    public void TrackEconomy(in TrackEvent trackEvent, in TrackEnvironment trackEnvironment, in TrackEconomy trackEconomy)
    {
        if (service is null)
            return;

        var eco = trackEconomy;
        service.Send(trackEvent.group.ToStringCache(),
        [
            .. Report(service, trackEvent, trackEnvironment),
            ("bollars", eco.bollars), ("forsale", eco.sale), ("weapon", eco.weapon), ("armor", eco.armor), ("grenades", eco.grenade),
            ("heal", eco.heal), ("food", eco.food), ("books", eco.book), ("resources", eco.resource),
        ]);
    }

    public void UserLoaded(string playerName, string clanName, string clanId, uint level, string region, AbGroup? ab)
    {
        if (service is null)
            return;

        service.SetProperty("player_name", playerName);
        service.SetProperty("clan_name", clanName);
        service.SetProperty("clan_id", clanId);
        service.SetProperty("server", region);
        // Without a group the property is not touched.
        if (ab is { } group)
            service.SetProperty("ab", group.ToString());
        service.SetLevel((int)level);
    }

    /// <summary>A step of the tutorial. Each counts once.</summary>
    public void TrackClientFunnel(TrackTutorialAction action)
    {
        // Add returns false for a step that is already in the set, so a repeated call sends
        // nothing. Funnel events that come through Track do not pass this check.
        if (_funnel.Add(action))
        {
            Send(TrackGroup.Funnel, TrackAction.Done, (ParamName.Item, (int)action), (ParamName.ConnectCounter, core.connectCounter),
                (ParamName.PauseCounter, (long)pauseCounter));
        }
    }

    public void TrackNotificationOpen(int id) => Send(TrackGroup.Push, TrackAction.Enter, (ParamName.Item, id));

    public void TrackPlatform(bool isBound) => Send(TrackGroup.Save_Link, TrackAction.Check, (ParamName.Item, isBound ? 1 : 0));

    public void TrackBind() => Send(TrackGroup.Save_Link, TrackAction.Connected);

    public void TrackTear() => Send(TrackGroup.Save_Link, TrackAction.Disconnected);

    public void TrackRate(int popup, int reason, int answer) =>
        Send(TrackGroup.Rate_Window, TrackAction.Rate, (ParamName.Item, popup), (ParamName.ItemExt, reason), (ParamName.Value, answer));

    public void TrackGameStyle(GameStyleAnswer answer) =>
        Send(TrackGroup.Survey, TrackAction.Game_Style, (ParamName.Item, (int)answer.group), (ParamName.Value, (int)answer.cardType));

    public void TrackLocationLoading(TrackAction action, int pin, int rtt) =>
        Send(TrackGroup.Loading, action, (ParamName.Item, rtt), (ParamName.Pin, pin));

    public void TrackEnterOnMapWhenDiaryActive(ITarvexUserEntity user)
    {
        if (user.IsDiaryActive())
        {
            // A missing diary counts as level 0 with 0 exp.
            Send(TrackGroup.Battlepass_Novice, TrackAction.Scores, (ParamName.ItemExt, (long)(user.diary?.awardedLevel ?? 0)),
                (ParamName.Value, (long)(user.diary?.exp ?? 0)));
        }
    }

    public void TrackAd(TrackAction action, string placement, string? adNetwork = null, string? error = null)
    {
        List<(string, object)> parameters = [(ParamName.Label, placement)];
        // The source and the error are sent only if given, so a report without error_text had none
        // to tell.
        if (adNetwork is not null)
            parameters.Add((ParamName.Source, adNetwork));
        if (error is not null)
            parameters.Add((ParamName.ErrorText, error));
        Send(TrackGroup.Ad, action, [.. parameters]);
    }

    /// <summary>
    /// The parameter names are general ones and mean something else here: item is rtt, item_ext is
    /// fps, value is memory and target is scene. Whoever reads the reports depends on this mapping.
    /// </summary>
    public void TrackTech(int rtt, int fps, int pin, int scene, int memory) => Send(
        TrackGroup.Tech_Data, TrackAction.Check, (ParamName.Item, rtt), (ParamName.ItemExt, fps), (ParamName.Value, memory),
        (ParamName.Target, scene), (ParamName.Pin, pin));

    public void TrackPopup(PopupId popupId, PopupAction popupAction) =>
        Send(TrackGroup.Popup, (TrackAction)popupAction, (ParamName.Item, (int)popupId));

    /// <summary>Tells of level and money, which the service keeps itself.</summary>
    /// <returns>What else there is to say.</returns>
    private static List<(string name, object value)> Report(IAnalyticsService service, in TrackEvent evt, in TrackEnvironment env)
    {
        service.SetLevel(env.level);
        // The event's own value wins, and the environment's level fills in when there is none. A
        // value of 7 reports 7; no value with env.level 6 reports 6.
        if (evt is { group: TrackGroup.Level, action: TrackAction.Level })
            service.LevelUp(evt.value ?? env.level);

        List<(string, object)> parameters =
        [
            (ParamName.Pin, env.pin), ("power", env.power), ("clan_players", env.clanPlayers),
            ("clan_players_on_loc", env.clanPlayersOnLoc), ("clan_power_on_loc", env.clanPowerOnLoc),
            (ParamName.Action, evt.action.ToStringCache()),
        ];
        Add(ParamName.Item, evt.item);
        Add(ParamName.ItemExt, evt.itemExt);
        Add("tier", evt.tier);
        Add(ParamName.Target, evt.target);
        // Both currencies use the names coins and coins_total. If an event changes both, each name
        // comes twice, bollars first, so the order of these two calls tells them apart.
        AddMoney("bollars", evt.bollars, env.bollars);
        AddMoney("chaching", evt.chaching, env.chaching);
        // Sent as a double, unlike the other numbers here, which stay integers.
        if (evt.value is { } amount)
            parameters.Add((ParamName.Value, (double)amount));
        return parameters;

        void Add(string name, int? value)
        {
            // Null is left out, while zero is sent.
            if (value is { } known)
                parameters.Add((name, known));
        }

        void AddMoney(string currency, int? change, int total)
        {
            // Null means that the event does not concern this currency, so neither the parameters
            // nor the service hear of it.
            if (change is not { } coins)
                return;

            parameters.AddRange([("coins", coins), ("coins_total", total)]);
            // The parameter keeps its sign, but the service gets a size and a direction. A change
            // of -50 is sent as coins -50 and told as 50 with isGain false. Zero also counts as no
            // gain.
            service.AddMoney(currency, Math.Abs(coins), isGain: coins > 0);
        }
    }

    /// <summary>
    /// The action goes first, then the caller's parameters in their order. Without a service the
    /// call does nothing, so callers need no check of their own.
    /// </summary>
    private void Send(TrackGroup group, TrackAction action, params ReadOnlySpan<(string name, object value)> parameters) =>
        service?.Send(group.ToStringCache(), [(ParamName.Action, action.ToStringCache()), .. parameters]);
}
