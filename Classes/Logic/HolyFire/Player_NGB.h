#pragma once
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/NetCenter/Best3Handler.h"
#include "Classes/Net/NetCenter/NGBHandler.h"
#include "engine/Log.h"

// The alliances' season battle: each member has three teams to attack with, and three that defend.
class Player_NGB {
  public:
    static constexpr int MostHeroes = 6;  // of a team

    bool HasNGBEntry() { return Unbuilt("Player::HasNGBEntry"); }
    const MSG_RESP_NGB_SEASON_INFO& GetNGBInfo() const;
    const MSG_RESP_NGB_LINE_UP& GetNGBBuilding() const;  // that he looks at
    bool CityIsFocus(int building) const;                // his leaders want it attacked
    void SetCityFocus();                                 // or no more

    // ---- his teams
    const Best3Teams& GetNGBLineup() const;
    const Best3Teams& GetNGBDefence() const;  // as the server has confirmed it
    bool ReadNGBLineup();                     // false: this device has none
    bool SetNGBLineup(Best3Teams teams, bool saves);
    bool SetNGBDefence(Best3Teams teams);     // these two refuse what can't fight
    void AttackNGBPlayer(const int* places);  // in which round each team fights

    void Server_RespNGBInfo(const MSG_RESP_NGB_SEASON_INFO* message);
    void Server_RespNGBLinrUp(const MSG_RESP_NGB_LINE_UP* message);
    void Server_RespNGBUpdateLineInfo(const MSG_RESP_NGB_UPDATE_LINE_UP* message);
    void Server_RespNGBBuildInfo(const MSG_RESP_NGB_ATTACK_BUILDING* message);
};
