// What a player has given a hero beyond his levels, as the records of duels sum it up.
#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"
#include "sample/server/Server.h"

namespace sample {

void addWorn(MSG_BATTLE_HERO_INFO& record, const Json::Value& player, const Json::Value& hero);  // with suits' skills
void addArtifact(MSG_BATTLE_HERO_INFO& record, const Json::Value& player, const Json::Value& hero);
void addCampStars(MSG_BATTLE_HERO_INFO& record, const Json::Value& player, const Json::Value& hero);

void addFate(HeroBonus& bonus, const Json::Value& player, const Json::Value& hero);
int skillLevelsOfFate(const Json::Value& player, const Json::Value& hero);
void addLearned(HeroBonus& bonus, const Json::Value& player, const Json::Value& hero);  // in an alliance
void addNobility(HeroBonus& bonus, const Json::Value& player, const Json::Value& hero);
void addPeak(HeroBonus& bonus, const Json::Value& player, const Json::Value& hero);
void addProtector(HeroBonus& bonus, const Json::Value& player, const Json::Value& hero);
void addRunes(HeroBonus& bonus, const Json::Value& player, const Json::Value& hero);
void addSoulArms(HeroBonus& bonus, const Json::Value& player, const Json::Value& hero);

}  // namespace sample
