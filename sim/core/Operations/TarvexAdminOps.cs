namespace Tarvex.Core;

/// <summary>What developers can ask of a server that is not in production.</summary>
public interface ITarvexAdminOps
{
    void ChangeSpeed(float delta);
    void RestoreHealth();
    void DecreaseHealth();
    void KillAround();
    void GiveItem(int item, uint count, uint damage, uint charge, uint durability, uint armor);
    void AddXp(uint amount);
    void MakeImmortal(bool activate);
    void AddPerkPoints(uint perkId);
    void AddMoney(uint amount);
    void FastTrack(uint taskId, uint step);
    void FillCollection(uint benchId);
    void FreeCraft(uint craftId);
    void StartTask(uint taskId);
    void ExpireTask(uint taskId);
    void StartOfferPos(uint bankId);
    void IncreaseSoloTaskChance();
    void ResetSoloTaskCounter();
    void Enter(uint pinId);
    void FinishTask(uint taskId);
    void MatchRegister(uint matchId);
    void MatchStart(uint delay);
    void MatchFinish();
    void MatchProlong();
    void ClearInventory();
    void AddChatDecor(uint itemId);
    void AddLeaderboardBadge(uint val);
    void AddLeaderboardPoints(uint leaderboardId, uint points);
    void AddLeaderboardReward(uint leaderboardId, uint place);
    void ChargeCharm();
    void AddDiaryExp(uint val);
    void UnlockDiaryPremium();
    void SetDiaryLeftTime(uint leftSeconds);
    void SpawnMob(uint mobId);
    void MinimizeInboxLifeTime();
    void FillBankAccountToPrecent(uint percent);
    void SetTradeParams(uint bollarsEarned, uint bollarsSpent, uint tradesBought, uint tradesSold);
    void ResetDailyTradeParams();
    void SetAb(AbTestName test, AbGroup group);
    void ResetAdLimits();
}

public sealed class TarvexAdminOps(InputEntity input, OperationsSystem opsSystem) : ITarvexAdminOps
{
    private readonly InputEntity _input = input;

    /// <summary>Changes the client's reference data only: the server goes on with its own speed.</summary>
    public void ChangeSpeed(float delta) =>
        opsSystem.world.refsWorld.mobInfoSpace.EnsureEntity(TarvexRefsWorld.PlayerMobId).EnsureStatsComp().speed += (Fixed)delta;

    public void RestoreHealth() => _input.SetAdminRestoreHealth();
    public void DecreaseHealth() => _input.SetAdminDecreaseHealth();
    public void KillAround() => _input.SetAdminKillAround();
    public void GiveItem(int item, uint count, uint damage, uint charge, uint durability, uint armor) =>
        _input.SetAdminGiveItem(item, count, damage, charge, durability, armor);
    public void AddXp(uint amount) => _input.SetAdminAddXp(amount);
    public void MakeImmortal(bool activate) => _input.SetAdminMakeImmortal(activate);
    public void AddPerkPoints(uint perkId) => _input.SetAdminAddPerkPoints(perkId);
    public void AddMoney(uint amount) => _input.SetAdminAddMoney(amount);
    public void FastTrack(uint taskId, uint step) => _input.SetAdminFastTrack(taskId, step);
    public void FillCollection(uint benchId) => _input.SetAdminFillCollection(benchId);
    public void FreeCraft(uint craftId) => _input.SetAdminFreeCraft(craftId);
    public void StartTask(uint taskId) => _input.SetAdminStartTask(taskId);
    public void ExpireTask(uint taskId) => _input.SetAdminExpireTask(taskId);
    public void StartOfferPos(uint bankId) => _input.SetAdminStartOfferPos(bankId);
    public void IncreaseSoloTaskChance() => _input.SetAdminIncreaseSoloTaskChance();
    public void ResetSoloTaskCounter() => _input.SetAdminResetSoloTaskCounter();
    public void Enter(uint pinId) => _input.SetAdminEnter(pinId);
    public void FinishTask(uint taskId) => _input.SetAdminFinishTask(taskId);
    public void MatchRegister(uint matchId) => _input.SetAdminMatchRegister(matchId);
    public void MatchStart(uint delay) => _input.SetAdminMatchStart(delay);
    public void MatchFinish() => _input.SetAdminMatchFinish();
    public void MatchProlong() => _input.SetAdminMatchProlong();
    public void ClearInventory() => _input.SetAdminClearInventory();
    public void AddChatDecor(uint itemId) => _input.SetAdminAddChatDecor(itemId);
    public void AddLeaderboardBadge(uint val) => _input.SetAdminAddLeaderboardBadge(val);
    public void AddLeaderboardPoints(uint leaderboardId, uint points) => _input.SetAdminAddLeaderboardPoints(leaderboardId, points);
    public void AddLeaderboardReward(uint leaderboardId, uint place) => _input.SetAdminAddLeaderboardReward(leaderboardId, place);
    public void ChargeCharm() => _input.SetAdminChargeCharm();
    public void AddDiaryExp(uint val) => _input.SetAdminAddDiaryExp(val);
    public void UnlockDiaryPremium() => _input.SetAdminUnlockDiaryPremium();
    public void SetDiaryLeftTime(uint leftSeconds) => _input.SetAdminSetDiaryLeftTime(leftSeconds);
    public void SpawnMob(uint mobId) => _input.SetAdminSpawnMob(mobId);
    public void MinimizeInboxLifeTime() => _input.SetAdminMinimizeInboxLifeTime();
    public void FillBankAccountToPrecent(uint percent) => _input.SetAdminFillBankAccountToPrecent(percent);
    public void SetTradeParams(uint bollarsEarned, uint bollarsSpent, uint tradesBought, uint tradesSold) =>
        _input.SetAdminSetTradeParams(bollarsEarned, bollarsSpent, tradesBought, tradesSold);
    public void ResetDailyTradeParams() => _input.SetAdminResetDailyTradeParams();
    public void SetAb(AbTestName test, AbGroup group) => _input.SetAdminSetAb(test, group);
    public void ResetAdLimits() => _input.SetAdminResetAdLimits();
}
