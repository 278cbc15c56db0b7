#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/TowerDefenseHandler.h"
#include "engine/Log.h"

// The modes that open with the battle power.
class Player_GameSystem {
  public:
    static inline Single<Player_GameSystem> m_pThis;
    void Clear();
    void Update(float seconds);

    // ---- tower defence
    void Server_RespTDInfo(const MSG_RESP_TD_INFO* message);
    void Server_RespTDCardReward(const MSG_RESP_TD_CARD_REWARD* message);
    void Server_RespTDBattleResult(const char*) { Unbuilt("Player_GameSystem::Server_RespTDBattleResult"); }
    void Server_RespTDUpdate(const MSG_RESP_TD_UPDATE* message);
    void SetTDLevel(int) { Unbuilt("Player_GameSystem::SetTDLevel"); }  // of the battle
    bool IsTDActive() const { return !m_isTDOver; }
    bool IsHaveTDReward() const;
    u32 GetTDTime() const { return u32(m_tdTime); }
    const TowerDefenceStages& GetTDStages() const { return m_tdStages; }

    // ---- the red challenge
    void _clearRC() { Unbuilt("Player_GameSystem::_clearRC"); }
    void _updateRCTimer(float) { Unbuilt("Player_GameSystem::_updateRCTimer"); }
    void Server_RespRedChallengeInfo(const char*) { Unbuilt("Player_GameSystem::Server_RespRedChallengeInfo"); }
    void Server_RespRedChallengeUpdate(const char*) { Unbuilt("Player_GameSystem::Server_RespRedChallengeUpdate"); }
    void Server_RespRedChallengeRefresh(const char*) { Unbuilt("Player_GameSystem::Server_RespRedChallengeRefresh"); }
    void Server_RespRedChallengeBattleResult(const char*) {
        Unbuilt("Player_GameSystem::Server_RespRedChallengeBattleResult");
    }
    int GetState() { return Unbuilt("Player_GameSystem::GetState"); }
    int GetTDEntry(int) { return Unbuilt("Player_GameSystem::GetTDEntry"); }  // the battle's id, by its place
    int GetTDPurchasesLeft() { return Unbuilt("Player_GameSystem::GetTDPurchasesLeft"); }  // of strength, today
    bool IsRCActive() { return Unbuilt("Player_GameSystem::IsRCActive"); }
    u32 GetRCTime() { return Unbuilt("Player_GameSystem::GetRCTime"); }

    // ---- what a paid battle pass brings besides
    bool IsBattlePassVIP() const;
    int GetBPVIPPrivilegeData(int privilege) const;  // 0 builders more, 1 the price of finishing a bounty

  private:
    TowerDefenceStages m_tdStages{};
    float m_tdTime = 0;
    bool m_isTDOver = false;
};
