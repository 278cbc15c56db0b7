#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/PvpHandler.h"

union MSG_RESP_RANKINFO;

inline constexpr NC::Event<> SeasonChanged{4991};        // anything that is known of the season
inline constexpr NC::Event<bool> SeasonRivalCame{4992};  // true: another opponent

// Season Battles, a tournament of players: its stage and the player's place in it, as the server last told them.
class Player_Season {
  public:
    static inline Single<Player_Season> m_pThis;
    void Update(float seconds);
    const MSG_RESP_PVP_SEASON_INFO& GetInfo() const { return m_info; }
    const MSG_RESP_PVP_PRELIM_RIVAL& GetRival() const { return m_rival; }
    std::optional<PvpSession> GetSession(int id) const;
    u32 GetTime() const { return u32(std::max(m_time, 0.f)); }  // full seconds left of the stage

    void SetBet(int division);
    void SetPrivilege(bool isOwned, bool isTaken);

    // ---- battles; only one request can wait for its answer
    void AttackPvp(MSG_REQUEST_PVP_APPLY_UPDATE_LINE_UP& lineUp);
    void DoRequestPvpBattleReport(int report);

    void Server_RespPvpSeasonInfo(const MSG_RESP_PVP_SEASON_INFO* message);
    void Server_RespPvpApply(const MSG_RESP_PVP_APPLY_UPDATE_LINE_UP* message);
    void Server_RespPvpPrelimRival(const MSG_RESP_PVP_PRELIM_RIVAL* message);
    void TakeRanking(const MSG_RESP_RANKINFO& page);

  private:
    MSG_RESP_PVP_SEASON_INFO m_info{};
    MSG_RESP_PVP_PRELIM_RIVAL m_rival{};
    float m_time = 0;  // seconds; at 0 the server is asked until it tells the next stage
};
