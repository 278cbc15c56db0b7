// Pets are kept as player()["pets"]: {id: {cards, level, skillExp, talent, hero, drawn: [[attribute, percent]]}}. When
// one grows up its id changes, and its mark stays.
#pragma once
#include "sample/server/Heroes.h"
#include "sample/server/Relics.h"

namespace sample {

void givePet(Client& client, int pet, int copies);  // the first one is the pet itself, the others are its cards
bool hasGreatPet(Client& client);
bool takePetCards(Client& client, int pet, int count);
int levelOfPet(Client& client, int pet);  // 0: the player doesn't have it
bool hasPet(const Json::Value& player, int hero);
int skillLevelOfPet(int id, const Json::Value& pet);
void releasePet(Client& client, int hero);  // the hero has left
bool feedPet(Client& client, u32 feeding, int pet, const Used& items);

void tellNest(Client& client);  // in which eggs hatch: player()["nest"] is [{kind, seconds, ends}]

// The bonus of pets that the player owns together: a percentage, or a number.
enum E_PetBonus { MoreBattles = 999, HatchTime = 1000, BuildingTime = 1003, BuildingPrice = 1004, RevivalTime = 1008 };
int petBonus(const Json::Value& player, E_PetBonus bonus);
BonusForAll albumBonus(const Json::Value& player);  // of the album's pages that he has turned

}  // namespace sample
