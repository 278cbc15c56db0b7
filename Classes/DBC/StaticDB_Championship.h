// The championship of heroes: what a day allows, the tiers, and whose heroes may take part in a season.
#pragma once
#include "xml/XmlRow.h"

struct ChampionshipSegment {
    u16 SegmentId = xml("SegmentId");
    u16 StarNum = xml("StarNum");
    u16 Points = xml("Points");
    u16 Value = xml("Value");  // what it is worth when the season ends
    i32 SegmentText = xml("SegmentText");
};

struct ChampionshipMap {
    u16 MapId = xml("MapId");
    u16 HeroNum = xml("HeroNum");  // in a line-up
    u16 PointNum = xml("PointNum");
    i32 Text = xml("Text");
};

struct ChampionshipChips {
    i32 most = 0, least = 0;  // that a battle brings
};

namespace StaticDB {

u8 GetChampionshipBattles();        // of a day
size_t GetChampionshipPurchases();  // of more of them, in a day
ChampionshipChips GetChampionshipChips();
i32 GetBuyCashNum(int left);  // the price of another battle while so many can be bought; 0: none
const ChampionshipSegment* GetChampionshipSegmentItem(u32 points);  // the one with just so many
const std::vector<i32>* GetChampCampType(int season);
bool HeroCampIsInChampCampType(int season, int camp);
const ChampionshipMap& GetChampionshipMapItem();

}  // namespace StaticDB
