#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/AllianceBattleHandler.h"

inline constexpr NC::Event<> ConsortiaBattleChanged{4995};  // the season, or what the player has done in the battle
inline constexpr NC::Event<const MSG_RESP_CONSORTIA_BATTLE_MEMBER*> ConsortiaBattleMembersCame{4996};
inline constexpr NC::Event<const MSG_RESP_CONSORTIA_BATTLE_RANK*> ConsortiaBattleRankCame{4997};
inline constexpr NC::Event<> ConsortiaBattleReportsCame{4998};

// Alliance Battle: five alliances attack each other's cities. Holds the season, and the player's part in it.
class Player_ConsortiaBattle {
  public:
    static inline Single<Player_ConsortiaBattle> m_pThis;

    // ---- the season
    bool IsConsortiaBattleInit() const;  // true once the server has told the season
    bool IsConsortiaBattleNotStart() const { return _isPhase(0); }
    bool IsConsortiaBattleStart() const { return _isPhase(1); }
    bool IsHaveCBQualification() const;  // true if the player's alliance takes part
    bool IsConsortiaBattleValid() const { return IsConsortiaBattleStart() && IsHaveCBQualification(); }
    float GetCountdown() const { return m_countdown; }  // seconds; below 0 while the next phase is awaited
    std::string GetWaitingDots() const;  // "One moment", with one more dot each second until the next phase begins
    u32 GetConsortiaBattleTime() const { return u32(std::max(m_countdown, 0.f)); }

    // ---- what the player has done in the battle
    const MSG_RESP_CONSORTIA_BATTLE_INFO& GetInfo() const { return m_info; }
    const MSG_RESP_CONSORTIA_BATTLE_INFO_INACTIVE& GetLastInfo() const { return m_last; }
    const MSG_RESP_CONSORTIA_BATTLE& GetBattle() const { return m_battle; }
    int GetChallengesLeft() const;
    bool IsBeaten(i64 user) const;
    bool CanRecover() const;  // true if an item can give the player new challenges
    void Recover();
    u32 GetOwnAlliance() const;  // 0: the player has no alliance
    // All five alliances, the best first. The last phase's stay while the next phase is awaited.
    const std::vector<ConsortiaBattleOpponentConsortia>& GetAlliances();

    const MSG_RESP_CONSORTIA_BATTLE_RANK* GetLastSeasonRankInfo(u32 alliance, int page) const;
    const MSG_RESP_CONSORTIA_BATTLE_RANK* GetSelfLastSeasonRankInfo() const;

    struct Reports {
        int held = 0, lost = 0;
        std::vector<ConsortiaBattleReport> list{};
    };
    const Reports& WatchConsortiaBattleReport();  // marks the reports as read
    int GetNewReports() const { return m_newReports; }

    // ---- requests; each is sent once until its answer
    void MyRequestConsortiaBattleTime();
    void MyRequestConsortiaBattleInfo();
    void MyRequestConsortiaBattleReport();
    void Update(float seconds);
    void LeaveAlliance();
    void Resume();

    void Server_RespConsortiaBattleTime(const MSG_RESP_CONSORTIA_BATTLE_TIME* message);
    void Server_RespConsortiaBattleInfo(const MSG_RESP_CONSORTIA_BATTLE_INFO* message);
    void Server_RespConsortiaBattleRank(const MSG_RESP_CONSORTIA_BATTLE_RANK* message);
    void Server_RespConsortiaBattleMember(const MSG_RESP_CONSORTIA_BATTLE_MEMBER* message);
    void Server_RespConsortiaBattle(const MSG_RESP_CONSORTIA_BATTLE* message);
    void Server_RespConsortiaBattleResult(const MSG_RESP_CONSORTIA_BATTLE_RESULT* message);
    void Server_RespConsortiaBattleInfoInactive(const MSG_RESP_CONSORTIA_BATTLE_INFO_INACTIVE* message);
    void Server_RespConsortiaBattleRankInactive(const MSG_RESP_CONSORTIA_BATTLE_RANK* message);
    void Server_RespConsortiaBattleReport(const MSG_RESP_CONSORTIA_BATTLE_REPORT* message);

  private:
    bool _isPhase(int phase) const;
    void _forgetLastSeason();
    void _handleCBError(int error);

    MSG_RESP_CONSORTIA_BATTLE_TIME m_time{};
    MSG_RESP_CONSORTIA_BATTLE_INFO m_info{};
    MSG_RESP_CONSORTIA_BATTLE_INFO_INACTIVE m_last{};
    MSG_RESP_CONSORTIA_BATTLE m_battle{};  // the last battle
    std::vector<ConsortiaBattleOpponentConsortia> m_alliances;
    std::vector<MSG_RESP_CONSORTIA_BATTLE_RANK> m_lastRanks;
    Reports m_reports, m_arriving;
    int m_newReports = 0;
    float m_countdown = 0, m_floor = 0;
    bool m_asksTime = false, m_asksInfo = false, m_asksReports = false;
    bool m_awaitsResult = false;  // only the first result counts
};
