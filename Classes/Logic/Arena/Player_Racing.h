#pragma once
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/NetCenter/RacingHandler.h"

class Hero;

// The ladder on which players fight for their ranks: each attacks the defence that others have set up. Friends fight in
// the same way for fun.
class Player_Racing {
  public:
    // ---- as the server last told it
    const MSG_RESP_NEW_RACING_INFO& GetRacingInfo() const;
    int GetRacingRank() const;
    int GetRacingNum() const;  // attempts left
    void SetRacingNum(u32 attempts);
    bool CanRace() const { return GetRacingNum() > 0; }
    int GetFreeRefreshRacing() const;
    void UseFreeRefresh();
    const MSG_RESP_FRONT_RANK& GetFrontRank(E_FrontRankType kind) const;  // nobody, until it was told
    int GetRewardRank() const;                                            // 0: no reward waits to be shown
    void SetRewardShown();

    // It rests for some minutes each day.
    bool CheckRacingTime(bool tells) const;
    static bool IsRacingOpen(int secondOfDay);

    // ---- the own defence
    using Defender = MSG_RESP_NEW_RACING_DEFEND_LINEUP::Defender;
    const Defender* GetRacingHeroPetInfo(int mark) const;  // null: none of his kind defends
    void UpdateRacingHero(MSG_REQUEST_NEW_RACING_SAVE_DEFEND_LINEUP& request);

    // ---- battles
    void RacingBattle(i64 opponent);
    const NewRacingEnemyInfo& GetOpponent() const;  // of the battle that runs, also a friend
    HeadInfo GetOpponentHead() const;
    const MSG_RESP_NEW_RACING_INFO_XDATA* GetRacingEnemyPetInfo(i64 opponent) const;  // null: nothing was told
    void RacingBattleBegin(const std::vector<Hero*>& heroes);
    void RacingBattleEnd(u8 result);

    void Server_RespRacinRank(const MSG_RESP_RACINRANK* m);
    void Server_RespRacingInfo(const MSG_RESP_NEW_RACING_INFO* m);
    void Server_RespRacingInfoX(const MSG_RESP_NEW_RACING_INFO_XDATA* m);
    void Server_RespRacinReward(const MSG_RESP_NEW_RACING_REWARD_INFO* m);
    void Server_RespRacingHero(const MSG_RESP_NEW_RACING_DEFEND_LINEUP* m);
    void Server_RespAddRacingNum(const MSG_RESP_NEW_RACING_ADD_NUM* m);
    void Server_RespRacingBattle(const MSG_RESP_NEW_RACING_BATTLE* m);
    void Server_RespFriendRacingInfo(const MSG_RESP_FRIEND_NEW_RACING_INFO* m);
    void Server_RespFrontRank(const MSG_RESP_FRONT_RANK* m);
    void Server_RespFightInit(const MSG_RESP_FIGHTINIT* m);
};
