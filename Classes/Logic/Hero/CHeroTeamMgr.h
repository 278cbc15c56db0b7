#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

class FormBase;
class Hero;
union MSG_RESP_SETHEROLINEUP;
union MSG_RESP_UNCHARTED_SYNC_LINEUP;

enum EType_Team : int {
    Team_Standard = 0,  // the server keeps this line-up
    Team_SandTableHome = 1,
    Team_Dungeon = 2,
    Team_UnchartedHome = 3,
    Team_Championship = 4,
    Team_Any = 5,
};

enum EReqWay_UpdateTeam : int { UpdateTeam_Silent = 0, UpdateTeam_Toast = 1 };

// The player's hero line-ups: nine positions each, 0 for an empty one. Line-ups are numbered from 1.
class CHeroTeamMgr {
  public:
    static inline Single<CHeroTeamMgr> m_pThis;
    static constexpr size_t Positions = 9;
    static constexpr int NobodyFights = 34343;  // a text for battles without a chosen team
    using Team = std::vector<int>;

    CHeroTeamMgr() { Clear(); }
    void Clear();
    void InitHeroTeam();  // the standard line-up, from the heroes' slots

    // ---- reading
    const Team* GetHeroTeamInfo(int number) const { return number == 1 && !m_standard.empty() ? &m_standard : nullptr; }
    int GetEnableHeroTeamId() const;  // 1 when the standard line-up has a hero
    int GetEnableTeamId(EType_Team kind);
    int GetEnableTeamDungeonId() { return GetEnableTeamId(Team_Dungeon); }
    const Team* GetSandTableHomeTeam(int number) { return _team(Team_SandTableHome, number); }
    const Team* GetTeamDungeonTeam(int number) { return _team(Team_Dungeon, number); }
    const Team* GetUnchartedHeroTeam(int number);
    bool IsHeroInTeam(EType_Team kind, Hero* hero);
    bool IsTeamEmpty(const Team& team) const;
    bool IsUNCHomeTeamEmpty();
    static bool IsHeroTeamInfoEqual(const Team* team, const Team* other) { return *team == *other; }

    // ---- changing
    void UpdateTeam(EType_Team kind, const Team* teams, bool save);  // teams: three
    // Lets the server fight with this alternative for the city. One in which a hero stands twice isn't sent.
    void SendHomeTeam(int number, EReqWay_UpdateTeam way);
    void SetTeamDungeonTeam(int number);
    void SetUNCHomeTeamActive(int number);
    void RequestActiveHeroTeam(int number, EReqWay_UpdateTeam way);  // only if it is another one
    void RequestActiveUNCTeam(int number);
    void Server_RespSetHeroLineup(MSG_RESP_SETHEROLINEUP* message);
    void Server_RespUnchartedSycnLineup(MSG_RESP_UNCHARTED_SYNC_LINEUP* message);
    void ClearReqUpdateTeamWays() { m_pending.clear(); }

    // ---- screens
    void GotoTeamSetting(EType_Team kind, FormBase* over);
    void GotoTeamSettingWithHero(EType_Team kind, u16 hero, FormBase* over);
    void GotoHeroChampionshipEdit();

  private:
    struct Saved {  // three alternatives, kept on the device
        int active = 0;
        std::vector<Team> teams;
    };
    Saved& _loaded(EType_Team kind);
    Team* _team(EType_Team kind, int number);
    void _loadTeams(EType_Team kind);
    void _chooseActive(Saved& saved, const Team& current);
    void _chooseUsable(Saved& saved);
    Team _currentUncharted() const;
    bool _save(EType_Team kind);
    void _setSTHomeTeamActive(int number);

    Team m_standard;
    std::map<EType_Team, Saved> m_saved;
    struct Change {
        EReqWay_UpdateTeam way;
        int number;
    };
    std::deque<Change> m_pending;  // changes that the server hasn't answered yet
    std::shared_ptr<MSG_RESP_UNCHARTED_SYNC_LINEUP> m_uncharted;
};
