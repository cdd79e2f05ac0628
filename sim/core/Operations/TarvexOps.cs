namespace Tarvex.Core;

/// <summary>Writes each call as a record on the input entity, which goes out with the next packet.</summary>
public sealed class TarvexOps(InputEntity input, OperationsSystem opsSystem) : ITarvexOps
{
    private readonly InputEntity _input = input;
    private readonly OperationsSystem _opsSystem = opsSystem;

    /// <summary>A packet holds one request of a kind: the next ones wait here for their tick.</summary>
    private readonly List<(uint compId, Guid guid, Action<Guid> write)> _waiting = [];

    public ITarvexAdminOps admin { get; } = new TarvexAdminOps(input, opsSystem);

    public void SendEvent(ClientEvent id) => _input.EnsureSendEventComp().entries.Add((uint)id);
    public Task<IReadOnlyList<IUserInfo>> FindUser(string name) =>
        Ask<InputFindUserComponent, IReadOnlyList<IUserInfo>>(ReadUserInfo, [], guid => _input.SetFindUser(name, guid));
    public Task<IReadOnlyList<IClanInfo>> FindClan(string name) =>
        Ask<InputFindClanComponent, IReadOnlyList<IClanInfo>>(ReadClanInfo, [], guid => _input.SetFindClan(name, guid));
    public Task<IReadOnlyList<IClanInvite>> GetClanInvites() =>
        Ask<InputGetClanInvitesComponent, IReadOnlyList<IClanInvite>>(ReadClanInvites, [], guid => _input.SetGetClanInvites(guid));
    public Task<IReadOnlyList<IClanRequest>> GetClanRequests() =>
        Ask<InputGetClanRequestsComponent, IReadOnlyList<IClanRequest>>(ReadClanRequests, [], guid => _input.SetGetClanRequests(guid));
    public Task<IReadOnlyList<ILocationInfo>> GetLocations(uint pinId, uint stage) =>
        Ask<InputGetLocationsComponent, IReadOnlyList<ILocationInfo>>(ReadLocationInfo, [], guid => _input.SetGetLocations(pinId, (byte)stage, guid));
    public Task<IReadOnlyList<IMatchInfo>> GetMatches() =>
        Ask<InputGetMatchesComponent, IReadOnlyList<IMatchInfo>>(ReadMatchInfo, [], guid => _input.SetGetMatches(guid));
    public Task<IReadOnlyList<uint>> TakeDiaryReward(uint level, bool isFree) =>
        Ask<InputTakeDiaryRewardComponent, IReadOnlyList<uint>>(ReadUInts, [], guid => _input.SetTakeDiaryReward(level, isFree, guid));
    public Task<IReadOnlyList<uint>> TakeAllDiaryRewards() =>
        Ask<InputTakeAllDiaryRewardsComponent, IReadOnlyList<uint>>(ReadUInts, [], guid => _input.SetTakeAllDiaryRewards(guid));
    public void Move(Fixed dx, Fixed dy, Fixed vel) => _input.SetMove(dx, dy, vel);
    public void Attack(uint target) => _input.SetAttack(target);
    public Task<EnterResult> Enter(uint pinId, byte stage, Guid location) =>
        Ask<InputEnterComponent, EnterResult>(ReadEnum, EnterResult.NotOk, guid => _input.SetEnter(pinId, stage, location, guid));
    public void Join() => _input.SetJoin();
    public void Reborn() => _input.SetReborn();
    public void UpdateAttackTarget(uint id) => _input.SetUpdateAttackTarget(id);
    public void EnterBattleMode() => _input.SetEnterBattleMode();
    public void LeaveBattleMode() => _input.SetLeaveBattleMode();
    public void Interact(uint target) => _input.SetInteract(target);
    public Task<bool> Recycle(uint buildingId) =>
        Ask<InputRecycleComponent, bool>(ReadBool, false, guid => _input.SetRecycle(buildingId, guid));
    public void ConsumeItem(uint target, InventoryCode mode, uint slot) => _input.SetConsumeItem(target, mode, slot);
    public void DragItem(byte mode, uint target, uint srcSlot, uint dstSlot) => _input.SetDragItem(mode, target, srcSlot, dstSlot);
    public void SplitItem(uint target, byte mode, uint srcSlot, uint dstSlot) => _input.SetSplitItem(target, mode, srcSlot, dstSlot);
    public void MoveItem(byte mode, uint target, uint srcSlot, uint start, uint count) => _input.SetMoveItem(mode, target, srcSlot, start, count);
    public void DropItem(uint target, byte mode, uint slot) => _input.SetDropItem(target, mode, slot);
    public Task<CheckNameResult> CheckName(string name) =>
        Ask<InputCheckNameComponent, CheckNameResult>(ReadEnum, CheckNameResult.Wrong, guid => _input.SetCheckName(name, guid));
    public void Reload() => _input.SetReload();
    public void Aim(Fixed x, Fixed y) => _input.SetAim(x, y);
    public void DropAim() => _input.SetDropAim();
    public void ThrowGrenade(Fixed x, Fixed y) => _input.SetThrowGrenade(x, y);
    public Task<bool> UpgradeHome(uint homeEntityId, uint craftInfoId) =>
        Ask<InputUpgradeHomeComponent, bool>(ReadBool, false, guid => _input.SetUpgradeHome(homeEntityId, craftInfoId, guid));
    public Task<CreateClanResult> CreateClan(string name, string description, ClanImage image, ClanAccess access) =>
        Ask<InputCreateClanComponent, CreateClanResult>(ReadEnum, CreateClanResult.Failed, guid => _input.SetCreateClan(name, description, image, access, guid));
    public void Emote(ActivityType type) => _input.SetEmote(type);
    public Task<bool> SendClanInvite(Guid userId) =>
        Ask<InputSendClanInviteComponent, bool>(ReadBool, false, guid => _input.SetSendClanInvite(userId, guid));
    public Task<bool> AcceptClanInvite(Guid clanId) =>
        Ask<InputAcceptClanInviteComponent, bool>(ReadBool, false, guid => _input.SetAcceptClanInvite(clanId, guid));
    public Task<bool> SendClanRequest(Guid clanId) =>
        Ask<InputSendClanRequestComponent, bool>(ReadBool, false, guid => _input.SetSendClanRequest(clanId, guid));
    public Task<bool> AcceptClanRequest(Guid userId) =>
        Ask<InputAcceptClanRequestComponent, bool>(ReadBool, false, guid => _input.SetAcceptClanRequest(userId, guid));
    public void Stealth() => _input.SetStealth();
    public Task<bool> PlaceBuilding(uint gridX, uint gridY, uint angle, uint buildingInfoId) =>
        Ask<InputPlaceBuildingComponent, bool>(ReadBool, false, guid => _input.SetPlaceBuilding(gridX, gridY, angle, buildingInfoId, guid));
    public Task<bool> MoveBuilding(uint gridX, uint gridY, uint angle, uint buildingFieldId) =>
        Ask<InputMoveBuildingComponent, bool>(ReadBool, false, guid => _input.SetMoveBuilding(gridX, gridY, angle, buildingFieldId, guid));
    public Task<EditClanResult> EditClan(string description, ClanImage image, ClanAccess access) =>
        Ask<InputEditClanComponent, EditClanResult>(ReadEnum, EditClanResult.Failed, guid => _input.SetEditClan(description, image, access, guid));
    public Task<bool> JoinClan(Guid clanId) =>
        Ask<InputJoinClanComponent, bool>(ReadBool, false, guid => _input.SetJoinClan(clanId, guid));
    public Task<bool> RejectClanInvite(Guid clanId) =>
        Ask<InputRejectClanInviteComponent, bool>(ReadBool, false, guid => _input.SetRejectClanInvite(clanId, guid));
    public Task<bool> RejectClanRequest(Guid userId) =>
        Ask<InputRejectClanRequestComponent, bool>(ReadBool, false, guid => _input.SetRejectClanRequest(userId, guid));
    public Task<bool> KickFromClan(Guid userId) =>
        Ask<InputKickFromClanComponent, bool>(ReadBool, false, guid => _input.SetKickFromClan(userId, guid));
    public Task<bool> RemoveBuilding(uint buildingFieldId) =>
        Ask<InputRemoveBuildingComponent, bool>(ReadBool, false, guid => _input.SetRemoveBuilding(buildingFieldId, guid));
    public Task<bool> LeaveClan() =>
        Ask<InputLeaveClanComponent, bool>(ReadBool, false, guid => _input.SetLeaveClan(guid));
    public Task<bool> Craft(uint craftInfoId) =>
        Ask<InputCraftComponent, bool>(ReadBool, false, guid => _input.SetCraft(craftInfoId, guid));
    public Task<bool> PerkLevelUp(uint perkId) =>
        Ask<InputPerkLevelUpComponent, bool>(ReadBool, false, guid => _input.SetPerkLevelUp(perkId, guid));
    public Task<bool> PerkEquip(uint slotIndex, uint perkId) =>
        Ask<InputPerkEquipComponent, bool>(ReadBool, false, guid => _input.SetPerkEquip(slotIndex, perkId, guid));
    public Task<bool> PerkUnequip(uint slotIndex) =>
        Ask<InputPerkUnequipComponent, bool>(ReadBool, false, guid => _input.SetPerkUnequip(slotIndex, guid));
    public Task<bool> WorkbenchAddInQueue(uint fieldEntityId, uint recipeId, uint count) =>
        Ask<InputWorkbenchAddInQueueComponent, bool>(ReadBool, false, guid => _input.SetWorkbenchAddInQueue(fieldEntityId, recipeId, count, guid));
    public Task<bool> WorkbenchRemoveFromQueue(uint fieldEntityId) =>
        Ask<InputWorkbenchRemoveFromQueueComponent, bool>(ReadBool, false, guid => _input.SetWorkbenchRemoveFromQueue(fieldEntityId, guid));
    public Task<bool> TakeAll(uint target, uint start, uint count) =>
        Ask<InputTakeAllComponent, bool>(ReadBool, false, guid => _input.SetTakeAll(target, start, count, guid));
    public void PutAll(uint target, uint start, uint count) => _input.SetPutAll(target, start, count);
    public Task<bool> SendMessage(ChatType chat, string text) =>
        Ask<InputSendMessageComponent, bool>(ReadBool, false, guid => _input.SetSendMessage(chat, text, guid));
    public Task<bool> TakeInbox(uint inboxId) =>
        Ask<InputTakeInboxComponent, bool>(ReadBool, false, guid => _input.SetTakeInbox(inboxId, guid));
    public Task<uint> Buy(uint bankId) =>
        Ask<InputBuyComponent, uint>(ReadUInt, 0, guid => _input.SetBuy(bankId, guid));
    public Task<bool> ShopBuy(uint shopFieldId, uint slot, uint count) =>
        Ask<InputShopBuyComponent, bool>(ReadBool, false, guid => _input.SetShopBuy(shopFieldId, slot, count, guid));
    public Task<bool> CreatePlayer(string name, Gender gender, byte face, byte skinColor, byte woolColor, byte hairColor, uint perk) =>
        Ask<InputCreatePlayerComponent, bool>(ReadBool, false, guid => _input.SetCreatePlayer(name, gender, face, skinColor, woolColor, hairColor, perk, guid));
    public Task<bool> EditPlayer(string name, Gender gender, byte face, byte skinColor, byte woolColor, byte hairColor) =>
        Ask<InputEditPlayerComponent, bool>(ReadBool, false, guid => _input.SetEditPlayer(name, gender, face, skinColor, woolColor, hairColor, guid));
    public void FinishDialog() => _input.SetFinishDialog();
    public void InboxAck() => _input.SetInboxAck();
    public void TaskTrack(uint taskId) => _input.SetTaskTrack(taskId);
    public Task<bool> TakeReward(uint taskId) =>
        Ask<InputTakeRewardComponent, bool>(ReadBool, false, guid => _input.SetTakeReward(taskId, guid));
    public Task<bool> AtmExchange(uint atmId) =>
        Ask<InputAtmExchangeComponent, bool>(ReadBool, false, guid => _input.SetAtmExchange(atmId, guid));
    public Task<bool> AntiqueExchange(uint antiqueId) =>
        Ask<InputAntiqueExchangeComponent, bool>(ReadBool, false, guid => _input.SetAntiqueExchange(antiqueId, guid));
    public Task<bool> Collect(uint buildingId, uint slotIndex) =>
        Ask<InputCollectComponent, bool>(ReadBool, false, guid => _input.SetCollect(buildingId, slotIndex, guid));
    public Task<bool> Upgrade(uint buildingId) =>
        Ask<InputUpgradeComponent, bool>(ReadBool, false, guid => _input.SetUpgrade(buildingId, guid));
    public void Manage() => _input.SetManage();
    public void TaskAck(uint taskId) => _input.SetTaskAck(taskId);
    public Task<bool> TakeDailyBonus() =>
        Ask<InputTakeDailyBonusComponent, bool>(ReadBool, false, guid => _input.SetTakeDailyBonus(guid));
    public void Poo() => _input.SetPoo();
    public Task<bool> BuyPerkSlot(uint shopFieldId) =>
        Ask<InputBuyPerkSlotComponent, bool>(ReadBool, false, guid => _input.SetBuyPerkSlot(shopFieldId, guid));
    public Task<bool> BuyUpgrade(uint buildingId) =>
        Ask<InputBuyUpgradeComponent, bool>(ReadBool, false, guid => _input.SetBuyUpgrade(buildingId, guid));
    public void PresentTask(uint taskId) => _input.SetPresentTask(taskId);
    public void PresentSpecialPos(uint bankId) => _input.SetPresentSpecialPos(bankId);
    public void ReadMessage(ChatType chat, Tick tick) => _input.SetReadMessage(chat, tick);
    public void PresentFarmWarning() => _input.SetPresentFarmWarning();
    public void RateApp(RatePopup popup, RateAnswer answer) => _input.SetRateApp(popup, answer);
    public Task<bool> MatchRegister(uint id) =>
        Ask<InputMatchRegisterComponent, bool>(ReadBool, false, guid => _input.SetMatchRegister(id, guid));
    public Task<bool> MatchUnregister() =>
        Ask<InputMatchUnregisterComponent, bool>(ReadBool, false, guid => _input.SetMatchUnregister(guid));
    public Task<bool> ModifyItem(uint buildingId, uint craftId, uint target, InventoryCode mode, uint slot) =>
        Ask<InputModifyItemComponent, bool>(ReadBool, false, guid => _input.SetModifyItem(buildingId, craftId, target, mode, slot, guid));
    public void ResetActivity() => _input.SetResetActivity();
    public void LeaderboardRewardAck() => _input.SetLeaderboardRewardAck();
    public Task<uint> TakeLeaderboardPersonalReward(int index) =>
        Ask<InputTakeLeaderboardPersonalRewardComponent, uint>(ReadUInt, 0, guid => _input.SetTakeLeaderboardPersonalReward(index, guid));
    public Task<bool> UnequipByTier(uint tier) =>
        Ask<InputUnequipByTierComponent, bool>(ReadBool, false, guid => _input.SetUnequipByTier(tier, guid));
    public void ShowTrackedTaskPin(uint taskId) => _input.SetShowTrackedTaskPin(taskId);
    public void UseCharm() => _input.SetUseCharm();
    public Task<bool> MergeCharm(uint buildingId) =>
        Ask<InputMergeCharmComponent, bool>(ReadBool, false, guid => _input.SetMergeCharm(buildingId, guid));
    public void NoteWelcomeDiaryPopupHide() => _input.SetNoteWelcomeDiaryPopupHide();
    public Task<uint> TakeBollarsFromBankAccount(uint id, bool ads) =>
        Ask<InputTakeBollarsFromBankAccountComponent, uint>(ReadUInt, 0, guid => _input.SetTakeBollarsFromBankAccount(id, ads, guid));
    public Task<bool> TradePost(uint price) =>
        Ask<InputTradePostComponent, bool>(ReadBool, false, guid => _input.SetTradePost(price, guid));
    public Task<bool> TradeBuy(Guid tradeId) =>
        Ask<InputTradeBuyComponent, bool>(ReadBool, false, guid => _input.SetTradeBuy(tradeId, guid));
    public Task<bool> TradeFinish(Guid tradeId, bool cancel) =>
        Ask<InputTradeFinishComponent, bool>(ReadBool, false, guid => _input.SetTradeFinish(tradeId, cancel, guid));
    public Task<bool> TradeUpgrade() =>
        Ask<InputTradeUpgradeComponent, bool>(ReadBool, false, guid => _input.SetTradeUpgrade(guid));
    public void TradePromote() => _input.SetTradePromote();
    public Task<uint> TakeChachingsFromBankSubscription(uint id) =>
        Ask<InputTakeChachingsFromBankSubscriptionComponent, uint>(ReadUInt, 0, guid => _input.SetTakeChachingsFromBankSubscription(id, guid));
    public Task<bool> TradePaidUpgrade() =>
        Ask<InputTradePaidUpgradeComponent, bool>(ReadBool, false, guid => _input.SetTradePaidUpgrade(guid));
    public Task<bool> SortInventoryItems(uint targetId, InventoryStacksOrderFilter itemsOrderFilter, uint beginSlotsIdx, uint endSlotsIdx) =>
        Ask<InputSortInventoryItemsComponent, bool>(ReadBool, false, guid => _input.SetSortInventoryItems(targetId, itemsOrderFilter, beginSlotsIdx, endSlotsIdx, guid));
    public Task<bool> MarkHint(HintIndex hint) =>
        Ask<InputMarkHintComponent, bool>(ReadBool, false, guid => _input.SetMarkHint(hint, guid));
    public void AckMercy() => _input.SetAckMercy();
    public Task<bool> ChangeName(string name) =>
        Ask<InputChangeNameComponent, bool>(ReadBool, false, guid => _input.SetChangeName(name, guid));
    public Task<uint> TakeAdsBankReward(uint bankEntityId) =>
        Ask<InputTakeAdsBankRewardComponent, uint>(ReadUInt, 0, guid => _input.SetTakeAdsBankReward(bankEntityId, guid));
    public Task<bool> TakeAdsMonolithReward() =>
        Ask<InputTakeAdsMonolithRewardComponent, bool>(ReadBool, false, guid => _input.SetTakeAdsMonolithReward(guid));
    public Task<bool> StartAdActivity() =>
        Ask<InputStartAdActivityComponent, bool>(ReadBool, false, guid => _input.SetStartAdActivity(guid));

    /// <summary>Called when the input entity has been emptied.</summary>
    public void IssueWaiting()
    {
        for (var i = 0; i < _waiting.Count;)
        {
            var (compId, guid, write) = _waiting[i];
            if (_input.HasComponent(compId))
            {
                i++;
                continue;
            }

            _waiting.RemoveAt(i);
            write(guid);
        }
    }

    public void Refuse(Guid guid) => _opsSystem.Refuse(guid);

    /// <summary>Forgets everything that was asked but not answered: it belongs to another account.</summary>
    public void Clear()
    {
        _waiting.Clear();
        _input.RemoveAllComponents();
        _opsSystem.RefuseAll();
    }

    private Task<T> Ask<TRecord, T>(OperationReader<T> reader, T refused, Action<Guid> write) where TRecord : class
    {
        var guid = Guid.NewGuid();
        var compId = _input.space.GetComponentIndex<TRecord>();
        var task = _opsSystem.Add(guid, reader, refused);
        if (_input.HasComponent(compId) || _waiting.Exists(other => other.compId == compId))
            _waiting.Add((compId, guid, write));
        else
            write(guid);

        return task;
    }

    private static bool ReadBool(ITarvexOperationResultEntity answer, out bool result)
    {
        result = answer.boolResult?.val == 1;
        return answer.boolResult is not null;
    }

    private static bool ReadUInt(ITarvexOperationResultEntity answer, out uint result)
    {
        result = answer.uIntResult?.val ?? 0;
        return answer.uIntResult is not null;
    }

    private static bool ReadEnum<T>(ITarvexOperationResultEntity answer, out T result) where T : struct, Enum
    {
        result = (T)Enum.ToObject(typeof(T), answer.uIntResult?.val ?? 0);
        return answer.uIntResult is not null;
    }

    private static bool ReadUInts(ITarvexOperationResultEntity answer, out IReadOnlyList<uint> result) => Copy(answer.uIntsResult?.val ?? [], out result);
    private static bool ReadUserInfo(ITarvexOperationResultEntity answer, out IReadOnlyList<IUserInfo> result) => Copy(answer.userInfo?.users, out result);
    private static bool ReadClanInfo(ITarvexOperationResultEntity answer, out IReadOnlyList<IClanInfo> result) => Copy(answer.clanInfo?.clans, out result);
    private static bool ReadClanInvites(ITarvexOperationResultEntity answer, out IReadOnlyList<IClanInvite> result) => Copy(answer.clanInvites?.invites, out result);
    private static bool ReadClanRequests(ITarvexOperationResultEntity answer, out IReadOnlyList<IClanRequest> result) => Copy(answer.clanRequests?.requests, out result);
    private static bool ReadLocationInfo(ITarvexOperationResultEntity answer, out IReadOnlyList<ILocationInfo> result) => Copy(answer.locationInfo?.locations, out result);
    private static bool ReadMatchInfo(ITarvexOperationResultEntity answer, out IReadOnlyList<IMatchInfo> result) => Copy(answer.matchInfo?.matches, out result);

    // The answer goes back to its pool at the end of the tick, and its list with it.
    private static bool Copy<T>(IReadOnlyList<T>? list, out IReadOnlyList<T> result)
    {
        result = list is null ? [] : [.. list];
        return list is not null;
    }
}
