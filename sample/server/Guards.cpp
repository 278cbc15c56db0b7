/*
 * Builds a small guarded place from a whole city that found lays out, and tells a client of its
 * buildings.
 */
#include "sample/server/Guards.h"

#include "sample/server/City.h"
#include "sample/server/Stages.h"

Json::Value sample::outpost(const Strength& strength, u32 seed, int most) {
    Json::Value city;
    found(city, strength, seed);
    Json::Value kept(Json::arrayValue);
    std::map<int, int> counts;
    for (const Json::Value& building : city["buildings"]) {
        const int base = building["base"].asInt();
        const bool isTower = base == Base_Tower || base == Base_Mortar || base == Base_ChimeTower;
        // The three kinds of tower share count 0; the other two count under their own base. With
        // most at 2, of a mortar and two towers the one listed last is dropped.
        if ((base == Base_City || base == Base_HeroSite || isTower) && ++counts[isTower ? 0 : base] <= most)
            kept.append(building);
    }
    city["buildings"] = kept;
    return city;
}

void sample::tellOutpost(Client& client, const Json::Value& city) {
    constexpr u8 OwnMap = 3;
    constexpr u32 Battleground = 5;
    Filled<MSG_RESP_CAMP_DUNGEON_BUILDING> told({.kind = OwnMap});
    told->map = Battleground;
    for (EctypeBuilding building : buildingEntries(city)) {
        building.stock = 0;  // nothing can be robbed
        told->buildings(building);
    }
    client.send(told);
}
