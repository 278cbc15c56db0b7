#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/MonopolyHandler.h"

inline constexpr NC::Event<> MonopolyChanged{4377};  // everything below was told anew

// The long journey, a board game with dice: what the player has, where the figure stands, and the teams for duels.
class Player_Monopoly {
  public:
    static inline Single<Player_Monopoly> m_pThis;
    const MSG_RESP_AC_MONOPOLY_INFO& GetMonopolyInfo() const { return m_info; }
    const MSG_RESP_MONOPOLY_ROLL& GetMonopolyShakeInfo() const { return m_roll; }  // the last roll
    const MSG_RESP_MONOPOLY_BATTLE_INFO& GetMonopolyBattleInfo(bool isAttacking = true) const {
        return m_teams[isAttacking];
    }
    i64 GetEndTime() const { return m_end; }                                   // 0: unknown
    bool IsLastDay() const;                                                    // on the last day nobody rolls or fights
    static int GetGridLevel(const MSG_RESP_AC_MONOPOLY_INFO& info, int grid);  // grid: from 1
    bool IsAllGridsLvMax() const;

    // Whether the dice roll by themselves. Each account keeps its own choice.
    void SetMonopolyAutoCheck(bool rolls);
    bool GetMonopolyAutoCheck() const;

    void SetMonopolyRqauestIsNeedTip(bool tells) { m_tellsUpdate = tells; }
    void AttackMonopolyBattle();

    void Server_RespAcMonopolyInfo(MSG_RESP_AC_MONOPOLY_INFO* message);
    void Server_RespAcMonopolyShakeDice(MSG_RESP_MONOPOLY_ROLL* message);
    void Server_RespAcMonopolyBuyDice(MSG_RESP_MONOPOLY_BUYDICE* message);
    void Server_RespAcMonopolyExchange(MSG_RESP_MONOPOLY_EXCHANGE* message);
    void Server_RespAcMonopolyUpdateHero(MSG_RESP_MONOPOLY_UPDATE_HERO* message);
    void Server_RespAcMonopolyBattleInfo(MSG_RESP_MONOPOLY_BATTLE_INFO* message);
    void Server_RespAcMonopolyMatch(MSG_RESP_MONOPOLY_MATCH* message);
    void Server_RespAcMonopolyBattleBegin(MSG_RESP_MONOPOLY_BATTLE_BEGIN* message);
    void Server_RespAcMonopolyBattleResult(MSG_RESP_MONOPOLY_BATTLE_RESULT* message);
    void Server_RespRefreshHolyLotteryInfo(MSG_RESP_MONOPOLY_HOLY_GET* message);

  private:
    void _setLevel(int grid, u8 level);

    MSG_RESP_AC_MONOPOLY_INFO m_info{};
    MSG_RESP_MONOPOLY_ROLL m_roll{};
    std::array<MSG_RESP_MONOPOLY_BATTLE_INFO, 2> m_teams{};
    i64 m_end = 0;
    bool m_tellsUpdate = false;
};
