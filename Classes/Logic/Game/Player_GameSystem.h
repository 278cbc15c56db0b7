#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/RedChallengeHandler.h"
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
    void Server_RespTDBattleResult(const MSG_RESP_TD_BATTLE_RESULT* message);
    void Server_RespTDUpdate(const MSG_RESP_TD_UPDATE* message);
    void SetTDLevel(int level) { m_tdLevel = level; }  // of the battle
    int GetTDLevel() const { return m_tdLevel; }
    bool IsTDActive() const { return !m_tdState; }
    bool IsHaveTDReward() const;
    u32 GetTDTime() const { return u32(m_tdTime); }
    std::string GetTDStatusTime() const;  // "": it is over
    const TowerDefenceStages& GetTDStages() const { return m_tdStages; }
    int GetTDEntry(int difficulty) const { return int(m_tdStages[size_t(difficulty)].stage); }
    static int GetTDBuildID(int level, int x, int y);     // the site there; 0: none
    static int GetTDMonsterRound(int level);              // so many waves come
    static std::vector<int> GetTDMonsterKind(int level);  // six at most

    // ---- the red challenge
    const MSG_RESP_RED_CHALLENGE_INFO& GetRC() const { return m_rc; }
    bool IsRCActive() const { return m_rc.state.isOn == 1 && m_rcTime > 0; }
    bool IsRedChallengeComplete() const { return m_rc.state.boss.isFought == 1 && !m_rc.state.hp; }
    u32 GetRCTime() const { return u32(m_rcTime); }
    std::vector<TypeResInfoBig> GetRCReward(int level) const;  // from 1
    void Server_RespRedChallengeInfo(const MSG_RESP_RED_CHALLENGE_INFO* message);
    void Server_RespRedChallengeUpdate(const MSG_RESP_RED_CHALLENGE_UPDATE* message);
    void Server_RespRedChallengeRefresh(const MSG_RESP_RED_CHALLENGE_REFRESH* message);
    void Server_RespRedChallengeBattleResult(const MSG_RESP_RED_CHALLENGE_BATTLE_RESULT* message);
    void RefreshDailyRC();

    // ---- what a paid battle pass brings besides
    bool IsBattlePassVIP() const;
    int GetBPVIPPrivilegeData(int privilege) const;  // 0 builders more, 1 the price of finishing a bounty

  private:
    void _showTDStages();
    TowerDefenceStages m_tdStages{};
    float m_tdTime = 0;
    int m_tdLevel = 0;
    u8 m_tdState = 0;  // 0: it goes on
    void _clearRC();
    void _updateRCTimer(float seconds);
    MSG_RESP_RED_CHALLENGE_INFO m_rc{};
    float m_rcTime = 0;
};
