#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/TopRaceHandler.h"

inline constexpr NC::Event<bool> TopRaceTasksChanged{4283};

// The race for the top: the player attacks cities of players with about the same rating, for points.
class Player_TopRace {
  public:
    static inline Single<Player_TopRace> m_pThis;
    void Update(float seconds);
    const MSG_RESP_BATTLE_PASS_INFO& GetInfo() const { return m_info; }
    E_TopRacePhase GetTopRaceState() const { return m_info.phase; }
    u32 GetTopRaceTime() const { return u32(std::ceil(m_phaseTime)); }  // seconds that are left of the phase
    u32 GetAttemptTime() const { return u32(std::ceil(m_attemptTime)); }

    // ---- tasks: those that can be claimed come first, claimed ones last
    const std::vector<TopRaceTask>& GetTasks() const { return m_tasks; }
    int GetTopTaskRedNum() const { return int(std::ranges::count_if(m_tasks, &TopRaceTask::IsClaimable)); }

    // ---- attempts
    static int GetPriceOf(int count, int purchasesLeft);  // the price of the next `count` attempts

    // ---- battles
    void DoRequestBattlePass(bool revived, int next);
    int GetBattlePassWait() const { return m_battle.wait; }  // seconds until there is another opponent
    bool IsOpponentNameless() const { return m_battle.isNameless == 1; }
    int GetBattlePassRating() const { return m_battle.rating; }
    int GetBattlePassOpponentRating() const { return m_battle.opponentRating; }

    void Server_RespBattlePassInfo(const MSG_RESP_BATTLE_PASS_INFO* message);
    void Server_RespBattlePass(const MSG_RESP_BATTLEPASS_PLAYER* message);
    void Server_RespUpdateTopTask(const MSG_RESP_UPDATE_TOPRACETASK* message);
    void Server_RespTopRaceNumber(const MSG_RESP_TOP_RACE_NUMBER* message);

  private:
    void SortTopTask();

    MSG_RESP_BATTLE_PASS_INFO m_info{};
    MSG_RESP_BATTLEPASS_PLAYER m_battle{};
    std::vector<TopRaceTask> m_tasks;
    float m_phaseTime = 0, m_attemptTime = 0;  // seconds; at 0 the server is asked again
};
