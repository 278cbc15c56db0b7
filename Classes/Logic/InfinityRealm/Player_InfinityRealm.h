#pragma once
#include "Classes/DBC/StaticDB_InfinityRealm.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/InfinityRealmHandler.h"

inline constexpr NC::Event<> RealmChanged{4401};

// Infinity realm: the player's team searches a world layer by layer.
class Player_InfinityRealm {
  public:
    static inline Single<Player_InfinityRealm> m_pThis;
    enum E_Phase { Phase_Gathering = 1, Phase_Exploring = 2, Phase_Settling = 4, Phase_Over = 5 };

    int GetState() const { return m_season.phase; }
    bool IsRunning() const { return m_season.phase && m_season.phase != Phase_Over; }
    static bool CheckPower();  // false: the player was told what is missing
    static bool IsLockdown();  // true shortly before midnight, when no expedition can begin: the player is told
    void Clear();
    void Update();  // called once a second

    // ---- the player's season
    const MSG_RESP_IR_SEASON_INFO& GetSeason() const { return m_season; }
    // ahead 1: the next layer. Null: the player has no such layer.
    const T_InfinityRealmInfo* GetLayer(int ahead = 0) const;
    const T_InfinityEvent* GetEvent() const { return StaticDB::GetInfinityRealmEventInfo(m_season.event); }
    int GetMostStamina() const;
    bool IsInTeam(int hero) const;
    bool HasLineUp() const;
    bool HasTeam() const { return m_season.team.id > 0; }
    int GetMembers() const;
    bool IsLeader() const { return HasTeam() && m_season.team.members[0].user == m_season.user; }
    bool HasApplicants() const { return IsLeader() && m_season.team.hasApplicants && !m_season.team.hasSetOut; }
    int GetMapHelpTime(int member) const { return m_season.team.members[size_t(member)].helpSeconds; }
    // What an encounter has left of its strength, in percent. `unfought`: the value for an encounter without hit
    // points, such as a player.
    static float StrengthOf(const MSG_IR_EVENT_STATE& encounter, float unfought);
    void ForgetNotice() { m_season.notice = 0; }

    // ---- after a fight
    int battleValue = 0;      // the spell that the next battle begins with
    void ShowBattleAction();  // after the battle, or when the player has left it
    void ShowRewardInfo();    // shows rewards that had to wait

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
        int event;  // the event in this place after the fight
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
    i64 m_counted = 0;  // clocks were counted down to this second
    std::vector<TypeResInfoBig> m_rewards;
    std::optional<Fight> m_fight;  // shown once the battle has ended
    bool m_showsTeam = false;      // the next answer shows the team that the player has joined
};
