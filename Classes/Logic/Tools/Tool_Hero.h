// How hero lists are filtered and ordered, and the pictures that go with heroes, qualities and attributes.
#pragma once
#include "engine/Std.h"

class D_Canvas;
class D_Image;
class Hero;
struct T_HeroInfo;
enum Hero_SiteType : i32;

// ---- orders: true when the first comes before the second
bool SortHero(const Hero* hero, const Hero* other);
bool SortHeroCollect(const Hero* hero, const Hero* other);  // locked heroes first
bool SortHeroLevel(const Hero* hero, const Hero* other);
bool SortHeroInfo(const T_HeroInfo* hero, const T_HeroInfo* other);
bool SortUnFightHero(const Hero* hero, const Hero* other);

// ---- filters. `button` switches them: its tag is the filter that is on.
using HeroList = std::vector<Hero*>;
using HeroMap = std::map<u32, Hero*>;
void HeroFilter(HeroList& heroes, D_Canvas* button);  // removes heroes who don't match
void HeroFilterSiteType(HeroList& heroes, Hero_SiteType site, const HeroMap& all);
void HeroFilterByPreference(HeroList& heroes, D_Canvas* button, int preference);
void HeroFilterByType(HeroList& heroes, D_Canvas* button, Hero_SiteType site, const HeroMap& all);

// ---- the background of a hero's head, and the badge of the protector of the hero's race
bool HasHeroProtector(int race);  // true for the five camps
void SetHeroBkgByRace(D_Image* image, int race, bool onlyWithProtector);
void SetHeroBkgByHero(D_Image* image, const Hero* hero);
void SetHeroBkg(D_Image* image, const T_HeroInfo* info);
void SetHeroCampByHero(D_Image* image, const Hero* hero);
void SetHeroCamp(D_Image* image, const T_HeroInfo* info);

// ---- pictures and texts; "" or 0 where there is none
std::string GetHeroAwakeResources(int level);
std::string GetHeroNewAwakeResources(int awake);
std::string GetHeroTitleResources(int title);
std::string GetHeroHolyBkg(int grade);
std::string GetHeroPicture(const T_HeroInfo& hero);  // the whole figure; this and the next two also for pets
std::string GetHeroCardIcon(const T_HeroInfo& hero);
std::string GetHeroHeadIcon(const T_HeroInfo& hero);
// In the older drawings, also for pets. size: "" for the whole figure, "_s" for the small head, "_sa" for the avatar.
std::string GetHeroPortrait(const T_HeroInfo& hero, const char* size = "");
std::string Tool_GetIconBoxBKG(int quality);  // the frame of an item, from 1 (green) to 5 (red)
std::string GetWeaponQualityBg(int grade);
std::string GetWeaponQualityBg2(int grade);
enum E_HERO_ATTR_TYPE : int {};  // hit points, attack, tenacity, hit damage, dodge, accuracy, critical; 7: none
std::string GetHeroAttrIcon(E_HERO_ATTR_TYPE attribute);
int GetHeroAttrText(E_HERO_ATTR_TYPE attribute);
