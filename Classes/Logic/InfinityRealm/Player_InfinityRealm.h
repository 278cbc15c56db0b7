#pragma once
#include "Classes/DBC/StaticDB_InfinityRealm.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/InfinityRealmHandler.h"

inline constexpr NC::Event<> RealmChanged{4401};

// The user in the infinity realm, which his team explores layer by layer.
class Player_InfinityRealm {
  public:
    static inline Single<Player_InfinityRealm> m_pThis;
    enum E_Phase { Phase_Gathering = 1, Phase_Exploring = 2, Phase_Settling = 4, Phase_Over = 5 };

    int GetState() const { return m_season.phase; }
    bool IsRunning() const { return m_season.phase && m_season.phase != Phase_Over; }
    static bool CheckPower();  // tells him what he lacks
    static bool IsLockdown();  // shortly before midnight nothing is begun: he is told
    void Clear();
    void Update();  // once a second

    // ---- his season
    const MSG_RESP_IR_SEASON_INFO& GetSeason() const { return m_season; }
    const T_InfinityRealmInfo* GetLayer(int ahead = 0) const;  // 1: the next one. Null: there is none for him.
    const T_InfinityEvent* GetEvent() const { return StaticDB::GetInfinityRealmEventInfo(m_season.event); }
    int GetMostStamina() const;
    bool IsInTeam(int hero) const;
    bool HasLineUp() const;
    bool HasTeam() const { return m_season.team.id > 0; }
    int GetMembers() const;
    bool IsLeader() const { return HasTeam() && m_season.team.members[0].user == m_season.user; }
    bool HasApplicants() const { return IsLeader() && m_season.team.hasApplicants && !m_season.team.hasSetOut; }
    int GetMapHelpTime(int member) const { return m_season.team.members[size_t(member)].helpSeconds; }
    // What stands before him has so much of its strength left, in percent. A player always has all of it.
    static float StrengthOf(const MSG_IR_EVENT_STATE& encounter, float unfought);
    void ForgetNotice() { m_season.notice = 0; }

    // ---- after a fight
    int battleValue = 0;      // the spell that its battle begins with
    void ShowBattleAction();  // the battle has ended, or he has left it
    void ShowRewardInfo();    // what was held back

    void Server_RespInfinityRealmSrasonInfo(MSG_RESP_IR_SEASON_INFO* message);
    void Server_RespInfinityRealmLineUp(MSG_RESP_IR_UPDATE_LINE_UP* message);
    void Server_RespInfinityRealmOperate(MSG_RESP_IR_OPERATE* message);
    void Server_RespInfinityRealmSync(MSG_RESP_IR_SYNC* message);
    void Server_RespInfinityRealmBattleResult(MSG_RESP_IR_BATTLE_RESULT* message);
    void Server_RespInfinityRealmTeam(MSG_RESP_IR_TEAM_LIST* message);
    void Server_ResptInfinityRealmTeamCheckList(MSG_RESP_IR_TEAM_CHECK_LIST* message);
    void Server_ResptInfinityRealmRank(MSG_RESP_IR_RANK_INFO* message);
    void Server_RespInfinityRealmReport(MSG_RESP_IR_BATTLE_REPORT* message);
    void Server_RespInfinityRealmEnemy(MSG_RESP_IR_ENEMY_LIST* message);

  private:
    struct Fight {
        int event;  // that stands there after it
        float strength;
        bool isKilled;
    };
    bool _take(const MSG_RESP_IR_OPERATE& answer);
    bool _takeFind(const MSG_RESP_IR_OPERATE& answer);
    void _takeFight(const MSG_RESP_IR_OPERATE& answer);
    void _takeGoods();
    void _beginAnew();
    void _collectRewards(const MSG_RESP_IR_OPERATE& answer);

    alignas(8) MSG_RESP_IR_SEASON_INFO m_season{};
    i64 m_counted = 0;  // up to this second
    std::vector<TypeResInfoBig> m_rewards;
    std::optional<Fight> m_fight;  // to be shown once its battle has ended
    bool m_showsTeam = false;      // with the next answer: he has been taken into one
};
