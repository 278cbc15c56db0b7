// Heroes are kept as {id, base: the row of the hero table, exp, skillExp, topExp, topLevel, revives: when, place: in
// the line-up, from 1, helpers: who stand by him, talent and talent2, inscription: its level, runes: in their places,
// spent: the day on which he fell in the league}.
#pragma once
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "sample/server/Server.h"
#include "sample/server/Table.h"

namespace sample {

Json::Value* findHero(Client& client, int id);                 // null: the player hasn't got this hero
const Json::Value* heroOf(const Json::Value& player, int id);  // of anybody
Row infoOfHero(const Json::Value& hero);
void sendCamps(Client& client, const Json::Value& owner);  // owner: another player
void sendLooks(Client& client, const std::string& owner);  // how far the looks of his heroes are improved
int lookOf(Client& client, int base);                      // the hero's row, or that of the look that he wears
const Json::Value& addHero(Client& client, int base);
void removeHero(Client& client, int id);
int skillLevelOf(const Json::Value& hero);
int talentOf(const Json::Value& hero);  // every hero has one from the beginning
int levelOfTalents(const Json::Value& hero);
int powerOfTalent(const Json::Value& hero);
int heroPlaces(Client& client);                         // free places for heroes
bool serves(Client& client, int hero);                  // at a building, or beside another hero
bool helps(const Json::Value& player, int hero);        // another hero; modes with such heroes leave him out
bool isSpent(Client& client, const Json::Value& hero);  // in the league, for today
bool canGiveUp(Client& client, const Json::Value& hero);
MSG_RESP_HEROINFO_TEMPEX heroEntry(Client& client, const Json::Value& hero);  // as all answers tell of a hero

// What the player used on a hero, by item and count.
enum E_Feeding : u32 { HeroExp = 1, HeroSkillExp = 4, HeroTopExp = 10 };
using Used = std::vector<std::pair<int, int>>;
Used usedIn(const RecordList<ItemInfo>& items);
bool feedHero(Client& client, u32 feeding, int hero, const Used& items);

}  // namespace sample
