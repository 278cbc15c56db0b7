#pragma once
#include "Classes/Logic/Player/My.h"

union MSG_RESP_HEROAC_BUY;
union MSG_RESP_HEROAC_GET;
union MSG_RESP_HEROAC_INFO;
union MSG_RESP_HEROAC_PROBABILITY;
union MSG_RESP_HEROEXTRACTION_CLAIM;
union MSG_RESP_HEROEXTRACTION_GET;
union MSG_RESP_HEROEXTRACTION_INFO;
union MSG_RESP_HEROLOTTERY_GET;
union MSG_RESP_HEROLOTTERY_INFO;

// Pools of the Hall of Names that are open for a time: the limited pool for hero coins, the lottery, and the
// extraction, whose draws also fill boxes.
class Player_HeroPools {
  public:
    void CreateHeroByHeroMoney();
    void CreateHeroByHeroLimit(int coins);
    void CreateHeroByHeroLottery();
    void RequestHeroExtraAtionGetByType(int heroes);  // 1 or 10

    void Server_RespHeroACInfo(MSG_RESP_HEROAC_INFO* message);
    void Server_RespHeroAcProbability(MSG_RESP_HEROAC_PROBABILITY* message);
    void Server_RespHeroACGet(MSG_RESP_HEROAC_GET* message);
    void Server_RespHeroACBuy(MSG_RESP_HEROAC_BUY* message);
    void Server_RespHeroLotteryInfo(MSG_RESP_HEROLOTTERY_INFO* message);
    void Server_RespHeroLotteryGet(MSG_RESP_HEROLOTTERY_GET* message);
    void Server_RespHeroExtraAtion(MSG_RESP_HEROEXTRACTION_INFO* message);
    void Server_RespHeroExtraAtionProbability(MSG_RESP_HEROAC_PROBABILITY* message);
    void Server_RespHeroExtraAtionGet(MSG_RESP_HEROEXTRACTION_GET* message);
    void Server_RespHeroExtraAtionClaim(MSG_RESP_HEROEXTRACTION_CLAIM* message);

    // ---- as the server last told them
    const MSG_RESP_HEROAC_INFO& GetHeroACInfo();
    const MSG_RESP_HEROAC_PROBABILITY& GetHeroAcProbability();
    const MSG_RESP_HEROLOTTERY_INFO& GetHeroLotteryInfo();
    const MSG_RESP_HEROEXTRACTION_INFO& GetHeroExtraAtion();
    const MSG_RESP_HEROAC_PROBABILITY& GetHeroExtraAtionProbability();

    // ---- open pools; the hall's button shows a pool with news
    bool IsHeroRecruitLimit();
    void SetIsHeroRecruitLimit(bool open);
    float GetHeroLimitTime();
    bool IsHeroRecruitLimitBuild();
    void SetIsHeroRecruitLimitBuild(int marker);  // 1: the pool has news, 0: none, -1: not known yet
    int GetHeroRecruitLimitNeed();                // the coins that a draw costs
    void SetIsHeroRecruitLotteryBuild(int marker);
    bool IsHeroExtraActivity();
    void SetIsHeroExtraActivity(bool open);
    float GetHeroExtraTime();
    void SetIsHeroExtraActivityBuild(int marker);

    bool _updatePools(float seconds);  // true: a pool has closed
    void _resetPools();
};
