#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/RedChallengeHandler.h"
#include "Classes/Net/NetCenter/TowerDefenseHandler.h"

// Modes that open with the battle power: the Ramparts and the Red Challenge.
class Player_GameSystem {
  public:
    static inline Single<Player_GameSystem> m_pThis;
    void Clear();
    void Update(float seconds);

    // ---- Ramparts
    void Server_RespTDInfo(const MSG_RESP_TD_INFO* message);
    void Server_RespTDCardReward(const MSG_RESP_TD_CARD_REWARD* message);
    void Server_RespTDBattleResult(const MSG_RESP_TD_BATTLE_RESULT* message);
    void Server_RespTDUpdate(const MSG_RESP_TD_UPDATE* message);
    void SetTDLevel(int level) { m_tdLevel = level; }  // the level of the present battle
    int GetTDLevel() const { return m_tdLevel; }
    bool IsTDActive() const { return !m_tdState; }
    bool IsHaveTDReward() const;
    u32 GetTDTime() const { return u32(m_tdTime); }
    std::string GetTDStatusTime() const;  // "": the season is over
    const TowerDefenceStages& GetTDStages() const { return m_tdStages; }
    int GetTDEntry(int difficulty) const { return int(m_tdStages[size_t(difficulty)].stage); }
    static int GetTDBuildID(int level, int x, int y);     // the building site at this place; 0: none
    static int GetTDMonsterRound(int level);              // number of waves
    static std::vector<int> GetTDMonsterKind(int level);  // six kinds at most

    // ---- Red Challenge
    const MSG_RESP_RED_CHALLENGE_INFO& GetRC() const { return m_rc; }
    bool IsRCActive() const { return m_rc.state.isOn == 1 && m_rcTime > 0; }
    bool IsRedChallengeComplete() const { return m_rc.state.boss.isFought == 1 && !m_rc.state.hp; }
    u32 GetRCTime() const { return u32(m_rcTime); }
    std::vector<TypeResInfoBig> GetRCReward(int level) const;  // level: from 1
    void Server_RespRedChallengeInfo(const MSG_RESP_RED_CHALLENGE_INFO* message);
    void Server_RespRedChallengeUpdate(const MSG_RESP_RED_CHALLENGE_UPDATE* message);
    void Server_RespRedChallengeRefresh(const MSG_RESP_RED_CHALLENGE_REFRESH* message);
    void Server_RespRedChallengeBattleResult(const MSG_RESP_RED_CHALLENGE_BATTLE_RESULT* message);
    void RefreshDailyRC();

    // ---- extra privileges of a paid season pass
    bool IsBattlePassVIP() const;
    // privilege 0: additional builders, 1: a lower price for finishing a bounty.
    int GetBPVIPPrivilegeData(int privilege) const;

  private:
    void _showTDStages();
    TowerDefenceStages m_tdStages{};
    float m_tdTime = 0;
    int m_tdLevel = 0;
    u8 m_tdState = 0;  // 0: the season is on
    void _clearRC();
    void _updateRCTimer(float seconds);
    MSG_RESP_RED_CHALLENGE_INFO m_rc{};
    float m_rcTime = 0;
};
