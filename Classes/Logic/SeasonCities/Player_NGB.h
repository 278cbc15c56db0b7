#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/NetCenter/Best3Handler.h"
#include "Classes/Net/NetCenter/NGBHandler.h"

inline constexpr NC::Event<> NGBChanged{4981};  // the season, or the player's attacks
inline constexpr NC::Event<const MSG_RESP_NGB_ENTER_BATTLEFIELD*> NGBFieldCame{4982};
inline constexpr NC::Event<const MSG_RESP_NGB_MEMBER_INFO*> NGBMembersCame{4983};
inline constexpr NC::Event<const MSG_RESP_NGB_REPORT*> NGBReportCame{4984};
inline constexpr NC::Event<const MSG_RESP_NGB_REPORT_DETAIL*> NGBDeedsCame{4985};
inline constexpr NC::Event<> NGBTeamsCame{4389};  // somebody's teams have come

// Season battle: two alliances storm each other's cities for four days. Each member has three teams to attack with, and
// three that defend.
class Player_NGB {
  public:
    static constexpr int MostHeroes = 6;  // in a team

    const MSG_RESP_NGB_SEASON_INFO& GetNGBInfo() const;
    bool HasNGBEntry() const;  // true: the player's alliance fights now
    void EnterNGBCity(E_NGBSide side, int city);
    const MSG_RESP_NGB_LINE_UP& GetNGBBuilding() const;  // the building that the player looks at
    // True: the building has fallen, in the city that the player has entered.
    bool CheckNGBMapBuild(int building) const;
    bool CityIsFocus(int building) const;  // true: the alliance's leaders have marked the building as a target
    void SetCityFocus();                   // marks the chosen building as a target, or unmarks it

    // ---- the player's teams
    const Best3Teams& GetNGBLineup() const;
    const Best3Teams& GetNGBDefence() const;  // as the server has confirmed them
    int GetNGBEmptyLineup() const;            // number of empty attacking teams
    void ReadNGBLineup();
    bool SetNGBLineup(Best3Teams teams, bool saves);
    bool SetNGBDefence(Best3Teams teams);     // this and the attack refuse teams that can't fight
    void AttackNGBPlayer(const int* places);  // places: the round in which each team fights
    // Null: the line-up isn't known yet.
    const std::vector<MSG_BATTLE_HERO_INFO>* GetVecNGBBattleLineInfo(i64 user) const;

    void Server_RespNGBInfo(const MSG_RESP_NGB_SEASON_INFO* message);
    void Server_RespMemberInfo(const MSG_RESP_NGB_MEMBER_INFO* message);
    void Server_RespNGBReport(const MSG_RESP_NGB_REPORT* message);
    void Server_RespReportDetail(const MSG_RESP_NGB_REPORT_DETAIL* message);
    void Server_RespNGBBuyCount(const MSG_RESP_NGB_ATTACK_NUM_BUY* message);
    void Server_RespNGBAttExchange(const MSG_RESP_NGB_ATTACK_NUM_EXCHANGE* message);
    void Server_RespNGBBattleField(const MSG_RESP_NGB_ENTER_BATTLEFIELD* message);
    void Server_RespNGBEnterCity(const MSG_RESP_NGB_ENTER_CITY* message);
    void Server_RespNGBLinrUp(const MSG_RESP_NGB_LINE_UP* message);
    void Server_RespNGBUpdateLineInfo(const MSG_RESP_NGB_UPDATE_LINE_UP* message);
    void Server_RespNGBBuildInfo(const MSG_RESP_NGB_ATTACK_BUILDING* message);
    void Server_RespNGBBattleLineInfo(const MSG_RESP_NGB_BATTLE_LINE_INFO* message);
};
