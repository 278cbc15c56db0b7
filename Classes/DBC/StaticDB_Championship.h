// The championship: what a day allows, the tiers, and the heroes who may take part in a season.
#pragma once
#include "xml/XmlRow.h"

struct ChampionshipSegment {
    u16 SegmentId = xml("SegmentId");
    u16 StarNum = xml("StarNum");
    u16 Points = xml("Points");
    u16 Value = xml("Value");  // what the tier is worth when the season ends
    i32 SegmentText = xml("SegmentText");
};

struct ChampionshipMap {
    u16 MapId = xml("MapId");
    u16 HeroNum = xml("HeroNum");  // heroes in a line-up
    u16 PointNum = xml("PointNum");
    i32 Text = xml("Text");
};

struct ChampionshipChips {
    i32 most = 0, least = 0;  // the most and the fewest chips that a battle brings
};

namespace StaticDB {

u8 GetChampionshipBattles();        // battles a day
size_t GetChampionshipPurchases();  // further battles that can be bought in a day
ChampionshipChips GetChampionshipChips();
i32 GetBuyCashNum(int left);  // price of another battle when `left` can still be bought; 0: none
const ChampionshipSegment* GetChampionshipSegmentItem(u32 points);  // the tier for exactly this number of points
const std::vector<i32>* GetChampCampType(int season);
bool HeroCampIsInChampCampType(int season, int camp);
const ChampionshipMap& GetChampionshipMapItem();

}  // namespace StaticDB
