#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/HolyFireHandler.h"
#include "localdata/LocalRecords.h"

enum E_HolyFireStage : u8 {
    HolyFire_Climb = 1,  // each member fights up the map
    HolyFire_Rest = 2,
    HolyFire_Defence = 3,  // members arrange the defence of what they have won
    HolyFire_Plunder = 4,  // members rob other alliances
    HolyFire_Over = 5,     // from this stage on nothing can be done
    HolyFire_Between = 6,
    HolyFire_Closed = 7,
};

inline constexpr NC::Event<> HolyFireChanged{4971};  // the stage, or what the player has
inline constexpr NC::Event<> HolyFireHeroesChanged{4972};
inline constexpr NC::Event<> HolyFireTargetsChanged{4973};
inline constexpr NC::Event<const MSG_RESP_FLAME_GUILD_MEMBER_INFO*> HolyFireMembersCame{4974};
inline constexpr NC::Event<> HolyFireReportsChanged{4975};

class Hero;
Hero* MakeHero(const FlameAssistHero& ally);  // belongs to the caller; null: the hero is unknown

// Holy Fire: an alliance feeds its fire, guards it and robs others. Holds what the server told.
class Player_HolyFire {
  public:
    static inline Single<Player_HolyFire> m_pThis;

    const MSG_RESP_FLAME_INFO_NEW& GetInfo() const { return m_info; }
    E_HolyFireStage GetStage() const { return E_HolyFireStage(m_info.stage); }
    float GetSecondsLeft() const { return m_left; }  // seconds left of the stage
    bool TakesPart() const { return m_info.takesPart; }
    bool HasJoined() const { return TakesPart() && (m_info.lentHero || m_info.HasDifficulty()); }
    void Update(float seconds);
    void LeaveAlliance();

    // ---- heroes: each fights once a stage, unless another task needs the hero
    bool IsCanAtk(int hero) const;
    bool IsAllyHero(int hero) const;  // true: the player lends the hero to the alliance
    bool IsDefHero(int hero) const { return m_defenders.contains(hero); }
    const std::vector<FlameAssistHero>& GetAllies() const { return m_allies; }  // heroes lent by other members
    const MSG_BATTLE_HERO_INFO* GetAssistHeroInfoById(int hero) const;          // null: not known yet

    // ---- other alliances
    const std::vector<MsgFlameGuildInfo>& GetTargets() const { return m_targets; }
    void ForgetReports() { m_reports.clear(); }
    const std::vector<MSG_GVG_FLAME_REPORT_TEMP>& GetReports() const { return m_reports; }  // the newest first
    const MSG_GVG_FLAME_REPORT_TEMP* GetReportInfoByUser(i64 user) const;
    // Only members of alliances that the player has looked at.
    const MsgFlameGuildMemberInfo* GetUserInfo(i64 user) const;
    // The user's layout, or the player's own while the other is unknown.
    const std::vector<BuildInfoEntry>& GetLayout(i64 user) const;
    void Arrange(const BuildingLayout& places);  // the player's own layout, after the server was told

    void Server_RespFlameInfoNew(const MSG_RESP_FLAME_INFO_NEW* message);
    void Server_RespFlameDataSync(const MSG_RESP_FLAME_DATA_SYNC* message);
    void Server_RespFlameAssistHeroInfo(const MSG_RESP_FLAME_ASSIST_HERO_INFO* message);
    void Server_RespFlameHeroInfo(const MSG_RESP_FLAME_HERO_INFO* message);
    void Server_RespFlameGuildInfo(const MSG_RESP_FLAME_GUILD_INFO* message);
    void Server_RespFlameGuildMemberInfo(const MSG_RESP_FLAME_GUILD_MEMBER_INFO* message);
    void Server_RespFlameReport(const MSG_RESP_GVG_FLAME_REPORT* message);
    void Server_RespFlameSetHeroBase(const MSG_RESP_FLAME_SETHEROBASE* message);
    void Server_RespBattleBuildInfo(const MSG_RESP_BATTLE_BUILDINFO* message);

  private:
    MSG_RESP_FLAME_INFO_NEW m_info = _closed();
    static MSG_RESP_FLAME_INFO_NEW _closed();
    float m_left = 0, m_untilAsked = 0;
    std::map<int, bool> m_usable;  // a hero without an entry may fight
    std::vector<FlameAssistHero> m_allies;
    std::set<int> m_defenders;
    std::map<int, MSG_BATTLE_HERO_INFO> m_records;
    std::vector<MsgFlameGuildInfo> m_targets;
    std::map<i64, MsgFlameGuildMemberInfo> m_members;
    std::vector<MSG_GVG_FLAME_REPORT_TEMP> m_reports;
    std::map<i64, std::vector<BuildInfoEntry>> m_layouts;
};
