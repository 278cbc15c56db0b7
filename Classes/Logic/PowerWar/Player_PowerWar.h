#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/PowerWarHandler.h"

enum E_PowerWarStage : int { PowerWar_None = 0, PowerWar_Enrolling = 1, PowerWar_Running = 2, PowerWar_Over = 3 };

inline constexpr NC::Event<> PowerWarChanged{4993};

// War of the camps: players choose one of two sides and attack the castles of the other.
class Player_PowerWar {
  public:
    static inline Single<Player_PowerWar> m_pThis;
    static bool CheckEntry();  // false: the player was told why the war can't be entered
    int GetStage() const { return m_info.stage; }
    int GetCamp() const { return m_info.side; }                              // 0: the player has no side yet
    u32 GetEndTime() const { return u32(m_info.end); }                       // the end of the stage, in server time
    const MSG_RESP_POWERWAR_SEASON_INFO& GetInfo() const { return m_info; }  // times in it are the server's
    const MSG_RESP_POWERWAR_BATTLE& GetBattle() const { return m_battle; }

    static int GetMostAttacks();
    int GetAttacksLeft() const { return std::max(GetMostAttacks() - m_info.attacks, 0); }
    int GetChangePrice() const;                    // starlight for changing to the other side
    std::array<PowerWarSide, 2> GetSides() const;  // the left side first

    void AttackPW(i64 user, bool revives);

    void Server_RespPWInfo(const MSG_RESP_POWERWAR_SEASON_INFO* message);
    void Server_RespPWBattle(const MSG_RESP_POWERWAR_BATTLE* message);
    void Server_RespPWBattleResult(const MSG_RESP_POWERWAR_BATTLE_RESULT* message);

  private:
    MSG_RESP_POWERWAR_SEASON_INFO m_info{};
    MSG_RESP_POWERWAR_BATTLE m_battle{};  // the last battle
    bool m_awaitsResult = false;          // only the first result counts
};
