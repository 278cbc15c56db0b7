#include "sample/server/Guards.h"

#include "sample/server/City.h"

Json::Value sample::outpost(const Strength& strength, u32 seed, int most) {
    Json::Value city;
    found(city, strength, seed);
    Json::Value kept(Json::arrayValue);
    std::map<int, int> counts;
    for (const Json::Value& building : city["buildings"]) {
        const int base = building["base"].asInt();
        const bool isTower = base == Tower || base == 32 || base == 33;
        if ((base == CityCentre || base == HeroPost || isTower) && ++counts[isTower ? 0 : base] <= most)
            kept.append(building);
    }
    city["buildings"] = kept;
    return city;
}

void sample::tellOutpost(Client& client, const Json::Value& city) {
    constexpr u8 OwnMap = 3;
    constexpr u32 Battleground = 5;
    constexpr size_t First = 16, Size = 12;
    Message buildings(1818, 1024);
    u8 count = 0;
    for (const Json::Value& building : city["buildings"]) {
        const size_t at = First + Size * count;
        if (at + Size > buildings.bytes().size()) break;
        ++count;
        buildings.set<u16>(at + 4, u16(building["id"].asUInt()))
            .set<u16>(at + 6, u16(building["x"].asUInt()))
            .set<u16>(at + 8, u16(building["y"].asUInt()));
        buildings.set<u8>(at + 10, u8(building["level"].asUInt() - 1)).set<u8>(at + 11, u8(building["base"].asUInt()));
    }
    client.send(buildings.set<u8>(6, OwnMap).set<u8>(7, count).set<u32>(8, Battleground));
}
