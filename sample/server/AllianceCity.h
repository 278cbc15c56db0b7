// The city that an alliance builds together. Its leader builds and posts heroes, its treasury pays, and all members
// help the heroes grow.
//
// alliance["city"] is {buildings: [{id, kind, level, x, y, done: when its work ends, hero: who is posted there}],
// heroes: [{id, base, exp, skill, star}], next: the attack that isn't held yet, ...}. Of a building that is new the
// level is 0 until it stands.
#pragma once
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "sample/server/Alliance.h"
#include "sample/server/Table.h"

namespace sample {

// The rows of ConsortiaHomes.xml by their ids
enum E_CityKind { CityHall = 1, CityPost = 4, CityNest = 7, CityWall = 8, CityMarket = 9 };

Json::Value& allianceCity(Server& server, Json::Value& alliance);  // founded when first asked for
void finishWorks(Server& server, Json::Value& alliance);           // those whose time is over
Row cityLevel(int kind, int level);                                // null: there is no such level
Json::Value* findCityBuilding(Json::Value& city, int id);
int highestCityLevel(const Json::Value& city, int kind);  // 0: there is no such building
MSG_RESP_DOMAIN_BUILDINFO_TEMP cityBuildingEntry(Server& server, const Json::Value& building);
void announceBuilding(Server& server, const Json::Value& alliance, const Json::Value& building, int operation);

// Works of the leader; false: not possible, and nothing changes.
bool buildInCity(Server& server, Json::Value& alliance, int kind, int x, int y);
bool upgradeInCity(Server& server, Json::Value& alliance, int building);

// ---- heroes
int levelOfCityHero(const Json::Value& hero);
int skillLevelOfCityHero(const Json::Value& hero);
Json::Value* findCityHero(Json::Value& city, int id);
MSG_RESP_GUILD_HERO_INFO_TEMP cityHeroEntry(const Json::Value& hero);
void tellCityHeroes(Client& client, Json::Value& city);
// Any member can help, by a row of Donate.xml; false: the hero can't grow by this gift.
enum E_CityGift : u8 { GiftOfExp = 0, GiftOfSkill = 1, GiftOfStars = 2 };
bool helpCityHero(Server& server, Json::Value& alliance, int hero, E_CityGift gift, int amount);

// ---- the defence
struct Attack {
    bool isHeld;
    int seconds;
};
Attack defendCity(Server& server, Json::Value& alliance);  // against the next attack

}  // namespace sample
