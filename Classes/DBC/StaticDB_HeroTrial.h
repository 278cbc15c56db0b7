// Hero Trial: on each level each hero comes with other companions, and brings another reward.
#pragma once
#include "xml/XmlRow.h"

struct T_HeroBattleRewardInfo {
    enum E_Kind : i32 { Hero = 6, Item = 7, Soul = 8 };  // other numbers are resources
    i32 kind, hero, value, extra;  // hero: the one whose soul it is; value: an amount, or the id of a hero or an item
};

struct T_HeroBattleHeroInfo {
    i32 hero, level;
};

// What one hero does on one level
struct T_HeroBattleSubInfo {
    i32 Id;  // the hero
    std::vector<T_HeroBattleRewardInfo> rewards;
    std::vector<T_HeroBattleHeroInfo> heroes;
};

struct T_HeroBattleInfo {
    i32 Id = xml("Id");  // the level
    i32 NeedPower = xml("NeedPower");
    std::vector<T_HeroBattleSubInfo> subs = {};
};

namespace StaticDB {

struct HeroTrialSettings {
    i32 DungenNum = xml("DungenNum");  // attempts
    i32 CD = xml("CD");                // seconds until an attempt comes back
    i32 Refresh = xml("Refresh");      // price for three other heroes
};
const HeroTrialSettings& GetHeroTrialSettings();
int GetHeroBattleNeedPower(int level);
int GetHeroBattleHeroNumByHero(int hero, int level);
std::map<int, std::vector<T_HeroBattleRewardInfo>> GetHeroBattleHeroRewardByHero(int hero, int level);  // by kind
std::vector<int> GetHeroTrialHeroes(bool elite);  // heroes who can come

}  // namespace StaticDB
