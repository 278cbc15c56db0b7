/*
 * Declares the one manager of the user's hero line-ups and the kinds that it tells apart. Callers
 * look line-ups up by kind and number; changes go out through the Request methods, and the
 * server's replies come in through the Server_Resp methods.
 */
#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Std.h"

// Plain declarations are enough, since the class handles these types by pointer only.
class FormBase;
class Hero;
union MSG_REQUEST_SETHEROLINEUP;
union MSG_RESP_SETHEROLINEUP;
union MSG_RESP_UNCHARTED_SYNC_LINEUP;

enum EType_Team : int {
    Team_Standard = 0,  // kept by the server
    Team_SandTableHome = 1,
    Team_Dungeon = 2,
    Team_UnchartedHome = 3,
    Team_Championship = 4,
    Team_Any = 5,
};

enum EReqWay_UpdateTeam : int { UpdateTeam_Silent = 0, UpdateTeam_Toast = 1 };

// The user's hero line-ups: nine positions each, 0 where nobody stands. Their numbers count from 1.
class CHeroTeamMgr {
  public:
    static inline Single<CHeroTeamMgr> m_pThis;
    using Team = std::vector<int>;

    void Clear();
    void InitHeroTeam();
    // A Team is a plain vector, so its type doesn't enforce the nine positions; whoever builds or
    // reads one has to keep to them.
    const Team* GetHeroTeamInfo(int number) const;
    int GetEnableHeroTeamId() const;
    int GetEnableTeamId(EType_Team kind);
    int GetEnableTeamDungeonId() { return GetEnableTeamId(Team_Dungeon); }
    const Team* GetSandTableHomeTeam(int number);
    const Team* GetTeamDungeonTeam(int number);
    const Team* GetUnchartedHeroTeam(int number);
    bool IsHeroInTeam(EType_Team kind, Hero* hero);
    bool IsTeamEmpty(const Team& team) const;
    bool IsUNCHomeTeamEmpty();
    static bool IsHeroTeamInfoEqual(const Team* team, const Team* other);

    // The pointer carries no count, so the caller must provide all three line-ups in a row.
    void UpdateTeam(EType_Team kind, const Team* teams, bool save);  // three
    void SetTeamDungeonTeam(int number);
    void SetUNCHomeTeamActive(int number);
    void RequestUpdateHeroTeam(int number, MSG_REQUEST_SETHEROLINEUP* message, EReqWay_UpdateTeam way);
    void RequestActiveHeroTeam(int number, EReqWay_UpdateTeam way);
    void RequestActiveUNCTeam(int number);
    void Server_RespSetHeroLineup(MSG_RESP_SETHEROLINEUP* message);
    void Server_RespUnchartedSycnLineup(MSG_RESP_UNCHARTED_SYNC_LINEUP* message);
    void ClearReqUpdateTeamWays();

    void GotoTeamSetting(EType_Team kind, FormBase* over);
    void GotoTeamSettingWithHero(EType_Team kind, u16 hero, FormBase* over);
    void GotoHeroChampionshipEdit();
};
