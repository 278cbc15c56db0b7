// Fates: maps with a story each, and what the fates of the heroes on them give and cost.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_HFMapChapterInfo {
    u8 needed;  // number of the map's heroes whose fate is active
    i32 story;
    ItemInfo item;  // the chapter's reward
};

struct T_HeroFateMapInfo {
    u8 ID = xml("ID");
    i32 NameId = xml("NameId");
    std::string Image = xml("Image");
    std::vector<T_HFMapChapterInfo> chapters = _chapters(xml("NeedNo"), xml("StoryId"), xml("GiveItem"));

  private:
    static std::vector<T_HFMapChapterInfo> _chapters(std::vector<i32> needs, std::vector<i32> stories,
                                                     std::vector<ItemInfo> items);
    static std::vector<T_HFMapChapterInfo> _chapters(XmlValue needs, XmlValue stories, XmlValue items) {
        return _chapters(needs.pieces(), stories.pieces(), std::vector<ItemInfo>(items.all()));
    }
};

struct T_HeroFateInfo {
    struct Substitute {
        u16 item = 0, perHero = 0;
    };
    u8 Type = xml.parent()("Type");  // the kind of levels that the fate has
    u8 Map = xml("Map");
    u16 HeroMark = xml("HeroMark");
    std::string Image_A = xml("Image_A");
    std::string Image_B = xml("Image_B");
    Substitute ItemNeed = xml("ItemNeed").from(2);
};

// A level of a fate, and the price of the next level.
struct T_HeroFateLvInfo {
    u8 Lv = xml("Lv");
    u8 Type = xml("Type");      // what the level adds: 1 to 7: a place of a hero's bonus; 8: levels of the hero's skill
    u8 HeroNO = xml("HeroNO");  // number of other forms of the hero
    i32 Data = xml("Data");
    i32 Fate = xml("Fate");  // points of the map
    i32 GS = xml("GS");      // the sum of all levels up to this one
    std::vector<TypeResInfoBig> costs = _costs();

  private:
    static std::vector<TypeResInfoBig> _costs();
};

namespace StaticDB {

const std::map<u8, T_HeroFateMapInfo>& GetHeroFateMaps();
const T_HeroFateMapInfo* GetHeroFateMapInfo(u8 map);
bool IsHeroFateMapOpen(u8 map);
std::vector<u8> GetOpenHeroFateMaps();

const T_HeroFateInfo* GetHeroFateInfo(u16 mark);
const std::map<u16, T_HeroFateInfo>* GetHeroFateByMap(u8 map);  // by mark; null: no hero is on the map
const T_HeroFateLvInfo* GetHeroFateLvInfoByType(u8 type, u8 level);
const std::vector<T_HeroFateLvInfo>* GetHeroFateLvVec(u16 mark);
int GetHeroFateMax();  // number of all fates

}  // namespace StaticDB
