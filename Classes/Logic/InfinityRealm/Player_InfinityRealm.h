#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/InfinityRealmHandler.h"
#include "engine/Log.h"
#include "engine/Std.h"

inline constexpr NC::Event<> RealmChanged{4401};

// The user in the infinity realm.
class Player_InfinityRealm {
  public:
    static inline Single<Player_InfinityRealm> m_pThis;
    void ShowBattleAction() { Unbuilt("Player_InfinityRealm::ShowBattleAction"); }
    int GetState() { return Unbuilt("Player_InfinityRealm::GetState"); }  // 0 and 5: it doesn't run
    bool IsRunning() {
        const int state = GetState();
        return state != 0 && state != 5;
    }
    static bool CheckPower();  // tells him what he lacks
    void Clear() { m_season = {}; }
    int battleValue = 0;  // what the server tells with a battle

    // ---- the team that explores it
    const MSG_RESP_IR_SEASON_INFO& GetSeason() const { return m_season; }
    bool IsInTeam(int hero) const;
    void Server_RespInfinityRealmSrasonInfo(MSG_RESP_IR_SEASON_INFO* message);
    void Server_RespInfinityRealmLineUp(MSG_RESP_IR_UPDATE_LINE_UP* message);

  private:
    MSG_RESP_IR_SEASON_INFO m_season{};
};
