#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/PowerWarHandler.h"

enum E_PowerWarStage : int { PowerWar_None = 0, PowerWar_Enrolling = 1, PowerWar_Running = 2, PowerWar_Over = 3 };

inline constexpr NC::Event<> PowerWarChanged{4993};

// The war of two camps of alliances.
class Player_PowerWar {
  public:
    static inline Single<Player_PowerWar> m_pThis;
    static bool CheckEntry();  // says why he can't enter it
    int GetStage() const { return m_info.stage; }
    int GetCamp() const { return m_info.side; }                              // 0: the user has none
    u32 GetEndTime() const { return u32(m_info.end); }                       // of the stage, by the server's clock
    const MSG_RESP_POWERWAR_SEASON_INFO& GetInfo() const { return m_info; }  // its times are the server's
    const MSG_RESP_POWERWAR_BATTLE& GetBattle() const { return m_battle; }

    static int GetMostAttacks();
    int GetAttacksLeft() const { return std::max(GetMostAttacks() - m_info.attacks, 0); }
    int GetChangePrice() const;                    // credit, for the other side
    std::array<PowerWarSide, 2> GetSides() const;  // the left one first

    void AttackPW(i64 user, bool revives);

    void Server_RespPWInfo(const MSG_RESP_POWERWAR_SEASON_INFO* message);
    void Server_RespPWBattle(const MSG_RESP_POWERWAR_BATTLE* message);
    void Server_RespPWBattleResult(const MSG_RESP_POWERWAR_BATTLE_RESULT* message);

  private:
    MSG_RESP_POWERWAR_SEASON_INFO m_info{};
    MSG_RESP_POWERWAR_BATTLE m_battle{};  // the last one
    bool m_awaitsResult = false;          // a repeated one changes nothing
};
