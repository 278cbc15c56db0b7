/*
 * Offers one shared object as the way into several modes, among them the TD battles, the red
 * challenge and the battle pass. Its methods fall into upkeep (Clear, RefreshDailyData, Update),
 * replies from the server, and questions about state, time and purchases. Each passes its own name
 * to Unbuilt, and the class declares no data, so nothing that a method receives is kept here.
 * Player::Init calls Clear() after that of Player_League and before that of Player_GVG.
 */
#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The modes that open with the battle power.
class Player_GameSystem {
  public:
    // Being static inline, it is defined right here, and all sources that include the header share
    // the one object.
    static inline Single<Player_GameSystem> m_pThis;
    void Clear() { Unbuilt("Player_GameSystem::Clear"); }
    void RefreshDailyData() { Unbuilt("Player_GameSystem::RefreshDailyData"); }
    void Update(float) { Unbuilt("Player_GameSystem::Update"); }
    // The replies come as a bare const char*, so the compiler can't tell one message from another;
    // the caller must pair each with its own method.
    void Server_RespTDInfo(const char*) { Unbuilt("Player_GameSystem::Server_RespTDInfo"); }
    void Server_RespTDCardReward(const char*) { Unbuilt("Player_GameSystem::Server_RespTDCardReward"); }
    void Server_RespTDBattleResult(const char*) { Unbuilt("Player_GameSystem::Server_RespTDBattleResult"); }
    void Server_RespTDUpdate(const char*) { Unbuilt("Player_GameSystem::Server_RespTDUpdate"); }
    void Server_RespRedChallengeInfo(const char*) { Unbuilt("Player_GameSystem::Server_RespRedChallengeInfo"); }
    void Server_RespRedChallengeUpdate(const char*) { Unbuilt("Player_GameSystem::Server_RespRedChallengeUpdate"); }
    void Server_RespRedChallengeRefresh(const char*) { Unbuilt("Player_GameSystem::Server_RespRedChallengeRefresh"); }
    void Server_RespRedChallengeBattleResult(const char*) {
        Unbuilt("Player_GameSystem::Server_RespRedChallengeBattleResult");
    }
    void SetTDLevel(int) { Unbuilt("Player_GameSystem::SetTDLevel"); }  // of the battle in tower defence
    int GetState() { return Unbuilt("Player_GameSystem::GetState"); }
    bool IsTDActive() { return Unbuilt("Player_GameSystem::IsTDActive"); }
    int GetTDEntry(int) { return Unbuilt("Player_GameSystem::GetTDEntry"); }  // the battle's id, by its place
    u32 GetTDTime() { return Unbuilt("Player_GameSystem::GetTDTime"); }
    int GetTDPurchasesLeft() { return Unbuilt("Player_GameSystem::GetTDPurchasesLeft"); }  // of strength, today
    bool IsRCActive() { return Unbuilt("Player_GameSystem::IsRCActive"); }
    u32 GetRCTime() { return Unbuilt("Player_GameSystem::GetRCTime"); }
    bool IsBattlePassVIP() { return Unbuilt("Player_GameSystem::IsBattlePassVIP"); }
    int GetBPVIPPrivilegeData(int) { return Unbuilt("Player_GameSystem::GetBPVIPPrivilegeData"); }
};
