#pragma once
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/NetCenter/RacingHandler.h"

class Hero;

// The Racing Ladder: whoever beats a higher player takes that rank. Each attacks the defence that others have set up.
// Friends duel in the same way for fun.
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
    const MSG_RESP_FRONT_RANK& GetFrontRank(E_FrontRankType kind) const;  // empty until the server has told it
    int GetRewardRank() const;                                            // 0: no reward waits to be shown
    void SetRewardShown();

    // False: the ladder rests, for some minutes each day. `tells`: the player is told so.
    bool CheckRacingTime(bool tells) const;
    static bool IsRacingOpen(int secondOfDay);

    // ---- the player's defence
    using Defender = MSG_RESP_NEW_RACING_DEFEND_LINEUP::Defender;
    bool HasDefence() const;
    const Defender* GetRacingHeroPetInfo(int mark) const;  // null: no form of this hero defends
    void UpdateRacingHero(MSG_REQUEST_NEW_RACING_SAVE_DEFEND_LINEUP& request);

    // ---- battles
    void RacingBattle(i64 opponent);
    const NewRacingEnemyInfo& GetOpponent() const;  // the opponent in the present battle, also a friend
    HeadInfo GetOpponentHead() const;
    // null: the server hasn't told the opponent's pets
    const MSG_RESP_NEW_RACING_INFO_XDATA* GetRacingEnemyPetInfo(i64 opponent) const;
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
