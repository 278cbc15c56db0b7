#pragma once
#include "Classes/Logic/Player/My.h"

union MSG_RESP_HERO_TRAIN;
union MSG_RESP_HERO_TRAIN_DB;
union MSG_RESP_HERO_TRAIN_REWARD;

// The training camp: heroes who went there come back as one better hero.
class Player_HeroTrain {
  public:
    std::map<u8, i32>& GetHeroTrains();  // by slot the seconds left; 0: the reward waits
    bool GetHeroTrainIsComplete();       // of any slot
    void TakeHero(u8 slot);              // the reward
    void UpdateHeroTrainTimer(float seconds);

    void Server_RespHeroTrainDB(MSG_RESP_HERO_TRAIN_DB* message);
    void Server_RespHeroTrain(MSG_RESP_HERO_TRAIN* message);
    void Server_RespHeroTrainReward(MSG_RESP_HERO_TRAIN_REWARD* message);
    void _resetHeroTrains();
};
