// Soul arms, which heroes carry. player["soulArms"]: {id: {level, stage: 2 after the advance, open: a broken through
// level, soul, skill, refined: attributes, top: the highest ones, tier: what they reach together}}
#pragma once
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Hero/HeroRecords.h"
#include "sample/server/Heroes.h"

namespace sample {

const Json::Value& armsOf(const Json::Value& player, const Json::Value& hero);  // null: the hero carries none
std::optional<EctypeSoulArms> armsInBattle(const Json::Value& player, const Json::Value& hero, u16 id);
const SoulArmsSkillInfo* workingSkill(const Json::Value& arms);  // at the level to which attributes and soul raise it
int qualityOfAttributes(const Json::Value& arms);
size_t digestOfArms(Client& client);  // differs as soon as anything has changed

bool feedSoulArms(Client& client, u32 feeding, const Used& items);  // false: they feed something else

}  // namespace sample
