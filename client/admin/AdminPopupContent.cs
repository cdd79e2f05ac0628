using System.Globalization;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>All that developers can do. The server obeys only where it is not in production.</summary>
public sealed class AdminPopupContent
{
    private const int StartDelay = 100;
    private const uint FirstFreeTaskId = 100;

    // Items 106 to 109 colour the chat, for the tiers from 2 to 5.
    private const uint ChatItemOffset = 104;

    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    private readonly INotificationOwner _owner;
    private readonly List<(AdminTab tab, AdminControlItem item)> _items = [];

    public AdminPopupContent(ITarvexCore core, TarvexAppFlow flow, INotificationOwner owner)
    {
        (_core, _flow, _owner) = (core, flow, owner);
        AddCharacter();
        AddCommon();
        AddRender();
        AddTasks();
        AddBank();
        AddMatches();
        AddLeaderboards();
        AddDiary();
        AddTrades();
        AddTests();
    }

    /// <summary>Tabs that have a control.</summary>
    public IEnumerable<AdminTab> tabs => _items.Select(it => it.tab).Distinct().Order();

    private ITarvexAdminOps ops => _core.ops.admin;
    private ITarvexUserEntity me => _core.world.me;

    public IEnumerable<AdminControlItem> GetItems(AdminTab tab) =>
        _items.Where(it => it.tab == tab).Select(it => it.item).OrderBy(item => (int)item.type + 10 * item.groupIdx);

    public static string GetName(AdminTab tab) => tab switch
    {
        AdminTab.Character => "Персонаж",
        AdminTab.Common => "Общее",
        AdminTab.Render => "Камера",
        AdminTab.Notifications => "Нотификации",
        AdminTab.Task => "Задания",
        AdminTab.Bank => "Банк",
        AdminTab.Match => "Арена",
        AdminTab.Leaderboards => "Лидерборды",
        AdminTab.Server => "Сервер",
        AdminTab.Diary => "Дневник",
        AdminTab.Trades => "Обмены",
        _ => "Тесты",
    };

    private void AddCharacter()
    {
        Add(AdminTab.Character,
            new AdminLabelItem("Level", 1, () => $"{me.growth?.level ?? 0} ({me.growth?.xp ?? 0} xp)"),
            new AdminButtonItem("+1k xp", 1, () => ops.AddXp(1000)),
            new AdminButtonItem("+10k xp", 1, () => ops.AddXp(10_000)),
            new AdminButtonItem("+100k xp", 1, () => ops.AddXp(100_000)),
            new AdminLabelItem("Скорость перса", 2, GetCharacterSpeed),
            new AdminSliderItem("Модификатор скорости", 2, 0.1f, 3, () => AdminSettings.speedModificator, it => AdminSettings.speedModificator = it),
            new AdminButtonItem("-x к скорости", 2, () => ops.ChangeSpeed(-AdminSettings.speedModificator)),
            new AdminButtonItem("+x к скорости", 2, () => ops.ChangeSpeed(AdminSettings.speedModificator)),
            new AdminLabelItem("Бабло перса", 3, () => $"B: {me.money?.bollars ?? 0}, C: {me.money?.chaching ?? 0}"),
            new AdminButtonItem("+1k деняк", 3, () => ops.AddMoney(1000)),
            new AdminButtonItem("+100K деняк", 3, () => ops.AddMoney(100_000)),
            new AdminLabelItem("Здоровье перса", 4, () => $"cur: {me.health?.val ?? 0}, max: {me.health?.max ?? 0}"),
            new AdminCheckBoxItem("Бессмертие", 4, IsImmortal, MakeImmortal),
            new AdminButtonItem("Полечиться", 4, ops.RestoreHealth),
            new AdminButtonItem("Нанести себе урон", 4, ops.DecreaseHealth),
            new AdminButtonItem("Почистить инвентарь", 5, ops.ClearInventory),
            new AdminButtonItem("Зарядить амулет", 6, ops.ChargeCharm));
    }

    private void AddCommon() => Add(AdminTab.Common, new AdminButtonItem("Сбросить прогресс", 0, () =>
    {
        _flow.platform.LogOutAndIgnore();
        _flow.runner.DeleteCredsAndRestart();
    }));

    private void AddRender()
    {
        Add(AdminTab.Render,
            new AdminLabelItem("Игровое время", 0, () => TimeSpan.FromHours(_core.world.GetDayTime()).ToString(@"hh\:mm")),
            new AdminCheckBoxItem("Время из админки", 0, () => AdminSettings.isTimeOverriden, it => AdminSettings.isTimeOverriden = it),
            new AdminSliderItem("Время суток", 0, 0, 23, () => AdminSettings.hour, it => AdminSettings.hour = it),
            new AdminCheckBoxItem("Высота камеры из админки", 1, () => AdminSettings.overrideCamHeight, it => AdminSettings.overrideCamHeight = it),
            new AdminSliderItem("Высота камеры", 1, 10, 40, () => AdminSettings.debugCamHeight, it => AdminSettings.debugCamHeight = it));
    }

    private void AddTasks()
    {
        var (tutorial, step) = (AdminSettings.tutorialTasks, AdminSettings.tutorialSteps);
        var task = AdminChoice.Of(_core.refs.taskInfo.Where(task => task.id >= FirstFreeTaskId), LangExtensions.GetName, task => task.id);
        Add(AdminTab.Task,
            new AdminComboBoxItem("Tutorial", 1, tutorial),
            new AdminComboBoxItem("Goal", 1, step),
            new AdminButtonItem("Skip tutorial", 1, () => Use(tutorial, taskId => Use(step, stepId => ops.FastTrack(taskId, stepId)))),
            new AdminComboBoxItem("Task", 2, task),
            new AdminButtonItem("Start task", 2, () => Use(task, ops.StartTask)),
            new AdminButtonItem("Expire in 10 sec", 2, () => Use(task, ops.ExpireTask)),
            new AdminButtonItem("Solo max chance", 3, ops.IncreaseSoloTaskChance),
            new AdminButtonItem("Solo reset counter", 3, ops.ResetSoloTaskCounter));
    }

    private void AddBank()
    {
        var offer = AdminChoice.Of(_core.refs.bankInfo.Where(BankExtensions.IsOffer), LangExtensions.GetName, info => info.id);
        Add(AdminTab.Bank,
            new AdminComboBoxItem("Offers", 0, offer),
            new AdminButtonItem("Start offer", 0, () => Use(offer, ops.StartOfferPos)),
            new AdminButtonItem("Minimize inbox lifetime", 0, ops.MinimizeInboxLifeTime),
            new AdminButtonItem("Заполнить карман на 80%", 0, () => ops.FillBankAccountToPrecent(80)),
            new AdminButtonItem("Заполнить карман на 99%", 0, () => ops.FillBankAccountToPrecent(99)),
            new AdminButtonItem("Сбросить рекламные лимиты", 0, ops.ResetAdLimits),
            new AdminButtonItem("Выключить банк", 0, _flow.Admin_SetBankDisabled));
    }

    private void AddMatches()
    {
        var match = AdminSettings.matches ??= new AdminChoice([.. _core.refs.matchInfo.Select(info => ($"{info.id}: tier {info.limits?.tier ?? 0}", info.id))]);
        Add(AdminTab.Match,
            new AdminComboBoxItem("Matches", 0, match),
            new AdminButtonItem("Register", 0, () =>
            {
                if (me.match is null)
                    Use(match, ops.MatchRegister);
                else
                    _flow.logger.Log("Registered already");
            }),
            new AdminButtonItem("Start match", 0, () =>
            {
                if (me.match is not { } registered)
                    _flow.logger.Log("Register for a match first");
                else if (registered.startTick - StartDelay > me.currentTick)
                    ops.MatchStart(StartDelay);
            }),
            new AdminButtonItem("Finish match", 0, () => InMatch(ops.MatchFinish)),
            new AdminButtonItem("Prolong match", 0, () => InMatch(ops.MatchProlong)),
            new AdminLabelItem("Waiting", 1, () => Describe(me.match?.startTick - me.currentTick)),
            new AdminLabelItem("Expire", 1, () => Describe(_core.world.locationMatch?.expireTick - me.currentTick)),
            new AdminButtonItem("Open Regist Popup", 43, () => _flow.popupFactory.ShowMatchRegister().Forget()));

        static string Describe(long? ticks) =>
            ticks is { } left and > 0 ? $"Yes\n{left / TimeExtensions.TicksPerSecond / 60}m {left / TimeExtensions.TicksPerSecond % 60}s" : "No";
    }

    private void AddLeaderboards()
    {
        Add(AdminTab.Leaderboards,
            new AdminSliderItem("ЛБ", 1, 1, 3, () => AdminSettings.leaderboardId, it => AdminSettings.leaderboardId = it, isInt: true),
            new AdminTextFieldItem("+ рейтинг", 1, text => Parse(text, points => ops.AddLeaderboardPoints((uint)AdminSettings.leaderboardId, points))),
            new AdminTextFieldItem("+ награда за место", 1, text => Parse(text, place => ops.AddLeaderboardReward((uint)AdminSettings.leaderboardId, place))),
            new AdminSliderItem("Тир чата", 2, 2, 5, () => AdminSettings.chatTier, it => AdminSettings.chatTier = it, isInt: true),
            new AdminButtonItem("Дать окрас чата", 2, () => ops.AddChatDecor((uint)AdminSettings.chatTier + ChatItemOffset)),
            new AdminSliderItem("Кол-во побед", 3, 1, 100, () => AdminSettings.winsCount, it => AdminSettings.winsCount = it, isInt: true),
            new AdminButtonItem("Дать знак победителя ЛБ", 3, () => ops.AddLeaderboardBadge((uint)AdminSettings.winsCount)));

        static bool Parse(string text, Action<uint> use)
        {
            if (!uint.TryParse(text, CultureInfo.InvariantCulture, out var number))
                return false;

            use(number);
            return true;
        }
    }

    private void AddDiary()
    {
        Add(AdminTab.Diary,
            new AdminButtonItem("Add next level", 0, () =>
            {
                if (me.diary is { } diary)
                    ops.AddDiaryExp(me.GetDiaryCurrentLevelExpRange().to - diary.exp);
            }),
            new AdminButtonItem("Add 100 exp", 0, () => ops.AddDiaryExp(100)),
            new AdminButtonItem("Add 1000 exp", 0, () => ops.AddDiaryExp(1000)),
            new AdminButtonItem("Unlock premium", 0, ops.UnlockDiaryPremium),
            new AdminButtonItem("Set left 5 min", 0, () => ops.SetDiaryLeftTime(300)),
            new AdminButtonItem("Set left 1 min", 0, () => ops.SetDiaryLeftTime(60)));
    }

    private void AddTrades()
    {
        Add(AdminTab.Trades,
            new AdminButtonItem("Sell first inv slot", 0, () => Sell().Forget()),
            new AdminButtonItem("Promote", 0, _core.ops.TradePromote),
            new AdminButtonItem("ResetDailyTradeParams", 1, ops.ResetDailyTradeParams),
            new AdminButtonItem("Trade.BollarsEarned +100", 1, () => Raise(earned: 100)),
            new AdminButtonItem("Trade.BollarsSpent +100", 1, () => Raise(spent: 100)),
            new AdminButtonItem("Trade.TradesBought +10", 1, () => Raise(bought: 10)),
            new AdminButtonItem("Trade.TradesSold +10", 1, () => Raise(sold: 10)),
            new AdminButtonItem("+30 random trades", 2, () => AdminPopupPresenter.MakeTrades(_flow.net).Forget()));

        void Raise(uint earned = 0, uint spent = 0, uint bought = 0, uint sold = 0)
        {
            if (me.trade is { } trade)
                ops.SetTradeParams(trade.bollarsEarned + earned, trade.bollarsSpent + spent, trade.tradesBought + bought, trade.tradesSold + sold);
        }
    }

    private void AddTests()
    {
        var mob = AdminChoice.Of(_core.refs.mobInfo.Where(mob => mob.id != TarvexRefsWorld.PlayerMobId), mob => mob.GetNick(), mob => mob.id);
        Add(AdminTab.Test,
            new AdminButtonItem("Wreckline (exception)", 0, () => throw new InvalidOperationException("test exception please ignore")),
            new AdminComboBoxItem("Mobs", 2, mob),
            new AdminButtonItem("Spawn mob", 2, () => InPlace(() => Use(mob, ops.SpawnMob))));
    }

    private string GetCharacterSpeed()
    {
        var factor = me.stats is { } stats ? (100 + (int)stats.speed) / 100f : 0;
        return ((float)(_core.refs.mobInfo[TarvexRefsWorld.PlayerMobId]?.stats?.speed ?? 0) * factor).ToString("0.##", CultureInfo.InvariantCulture);
    }

    private bool IsImmortal() => _core.world.GetCurrentFieldSpace()?[me.location?.agentId ?? 0]?.immortal is not null;

    private void MakeImmortal(bool isImmortal) => InPlace(() => ops.MakeImmortal(isImmortal));

    private async Task Sell()
    {
        if (me.tradeInventory?.slots[0] is not { } slot)
            return;

        if (slot.isEmpty)
        {
            if (me.inventory?.slots.FirstOrDefault(it => !it.isEmpty) is not { } thing)
            {
                _flow.logger.LogError("nothing to sell");
                return;
            }

            _core.ops.DragItem(thing, slot);
            await _flow.delayer.DelayMs(500);
        }

        if (await _core.ops.TradePost(123))
            _flow.logger.Log("item is selling");
        else
            _flow.logger.LogError("failed to sell item");
    }

    private void InMatch(Action action)
    {
        if (_core.refs.pinInfo[me.pin?.id ?? 0]?.kind?.val.IsMatch() == true)
            action();
        else
            _flow.logger.Log("User has to be on match location");
    }

    private void InPlace(Action action)
    {
        if (_flow.sceneManager.currentScene is ArenaScenePresenter)
            action();
        else
            _flow.notificationManager.Show(_owner, NotificationType.NotifyWarning, new NotifyInfo("Работает только на локации", default));
    }

    private static void Use(AdminChoice choice, Action<uint> action)
    {
        if (choice.id is { } id)
            action(id);
    }

    private void Add(AdminTab tab, params ReadOnlySpan<AdminControlItem> items)
    {
        foreach (var item in items)
            _items.Add((tab, item));
    }
}
