#pragma once
#include "Classes/Logic/Player/My.h"

union MSG_RESP_HERO_TRAIN;
union MSG_RESP_HERO_TRAIN_DB;
union MSG_RESP_HERO_TRAIN_REWARD;

// The training camp: the player gives heroes away and gets one better hero.
class Player_HeroTrain {
  public:
    std::map<u8, i32>& GetHeroTrains();  // seconds left, by slot; 0: the reward can be taken
    bool GetHeroTrainIsComplete();       // true if a slot's training is over
    void TakeHero(u8 slot);              // takes the slot's reward
    void UpdateHeroTrainTimer(float seconds);

    void Server_RespHeroTrainDB(MSG_RESP_HERO_TRAIN_DB* message);
    void Server_RespHeroTrain(MSG_RESP_HERO_TRAIN* message);
    void Server_RespHeroTrainReward(MSG_RESP_HERO_TRAIN_REWARD* message);
    void _resetHeroTrains();
};
