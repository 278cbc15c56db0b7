/*
 * Loads the tables of the fishing game and lays out single dives from them. The root's values are
 * read first, then readGroup sorts each group into its container by type. FillFishingElements
 * turns depths into rows of one interval each: Sea finds free rows, and Quotas decides how many
 * elements of each star may still be drawn. The rows point at elements inside the static table, so
 * a layout must not be used after the table has been read again.
 */
#include "Classes/DBC/StaticDB_Fishing.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/Tool_Text.h"

using Element = T_MiniGame_FishingElement;

// Map n sets bit n - 1, so {1, 3} gives 5; numbers outside 1 to 8 are dropped, since the mask has
// eight bits.
u8 Element::mapsOf(const std::vector<i32>& maps) {
    u32 bits = 0;
    for (i32 map : maps)
        if (map >= 1 && map <= 8) bits |= 1u << (map - 1);
    return u8(bits);
}

const T_MiniGame_FishingGear* T_MiniGame_Fishing::GearAt(u8 kind, u8 level) const {
    const auto* levels = Find(gear, kind);
    return levels ? Find(*levels, level) : nullptr;
}

static T_MiniGame_Fishing s_fishing;

static void readGroup(int type, XmlRow group) {
    enum { Seasons = 1, Rates, Levels, Elements, Gear, Stars, Lottery };
    T_MiniGame_Fishing& table = s_fishing;
    for (XmlRow row : group) {
        const u8 id = row("Param");
        if (type == Seasons) table.seasons[id] = Read<T_MiniGame_FishingSeason>(row);
        if (type == Levels) table.levels[id] = Read<T_MiniGame_FishingLevel>(row);
        // The deque keeps its elements in place as it grows, so these pointers stay valid. Of two
        // rows with one id, the later is found by id, but both stay in the list for random draws.
        if (type == Elements) table.elements[id] = &table.all.emplace_back(Read<Element>(row));
        if (type == Stars) table.stars[id] = Read<T_MiniGame_FishingStar>(row);
        if (type == Lottery) table.lottery.push_back(Read<T_MiniGame_FishingLottery>(row));
        // Param 1 holds the rates for level 1 of the sea, Param 2 those for the other levels.
        if (type == Rates && (id == 1 || id == 2))
            for (XmlRow rate : row)
                (id == 1 ? table.firstRates : table.rates)[rate("LevelType")] = Read<T_MiniGame_FishingRate>(rate);
        if (type == Gear)
            for (XmlRow level : row) table.gear[id][level("RodLevel")] = Read<T_MiniGame_FishingGear>(level);
    }
}

static DataFile _loadMiniGameFishing("kq_data/DiveFish.xml", [](XmlRow root) {
    // The fresh object has empty containers, so lists such as the lottery don't grow with a second
    // read.
    s_fishing = Read<T_MiniGame_Fishing>(root);
    for (XmlRow group : root) readGroup(group("TypeID"), group);
});

const T_MiniGame_Fishing& StaticDB::GetMiniGameFishingInfo() { return _loadMiniGameFishing(s_fishing); }

bool StaticDB::ReloadMiniGameFishing() {
    _loadMiniGameFishing.open("kq_data/DiveFish.xml");
    return _loadMiniGameFishing();
}

// ---- a dive

constexpr i64 Surface = 1000;  // the depth where the first row begins
constexpr int MostStars = 3;

namespace {

struct Sea {
    StaticDB::FishingRows& rows;
    i64 interval, deepest, shallowest;

    // Puts the element into a free row of its depths. False: it lives nowhere, or no free row was found.
    bool place(const Element& element) {
        constexpr int Attempts = 1000;
        // With an interval of 100, an element living from 1500 to 1800 may take rows 5 to 8.
        const i64 low = (std::max<i64>(element.MinDepth, shallowest) - Surface) / interval;
        const i64 high = (std::min<i64>(element.MaxDepth, deepest) - Surface) / interval;
        if (low < 0 || high < low) return false;
        // Random tries are capped, so that crowded depths can't keep the loop running forever.
        for (int i = 0; i < Attempts; ++i)
            if (rows.try_emplace(randomBetweenInt(int(high + 1), int(low)), &element).second) return true;
        return false;
    }
};

// How many elements of each star are still to come, and which elements there are.
struct Quotas {
    std::array<i64, MostStars + 1> left{};
    std::array<std::vector<const Element*>, MostStars + 1> candidates;

    Quotas(const std::vector<i32>& weights, i64 count) {
        const auto weight = [&](size_t i) { return i < weights.size() ? float(weights[i]) : 0.f; };
        i64 sum = 0;
        for (i32 weight : weights) sum += weight;
        if (count <= 0) return;
        // Stars 2 and 3 are rounded down and star 1 takes the remainder: weights {2, 1, 1} and a
        // count of 10 give 2, 2 and 6. If the weights add up to 0, everything goes to star 1.
        for (size_t star : {2, 3}) left[star] = sum ? i64(float(count) * (weight(star - 1) / float(sum))) : 0;
        left[1] = count - left[2] - left[3];
    }
    // Picks evenly among all elements that overlap the depths and whose star has quota left, so a
    // star with more candidates comes up more often until its quota is spent.
    const Element* draw(i64 from, i64 to) const {
        std::vector<const Element*> fitting;
        for (size_t star = 1; star <= MostStars; ++star)
            for (const Element* element : candidates[star])
                if (left[star] > 0 && element->MinDepth <= to && element->MaxDepth >= from) fitting.push_back(element);
        return fitting.empty() ? nullptr : fitting[size_t(randomBetweenInt(int(fitting.size()), 0))];
    }
};

}  // namespace

void StaticDB::FillFishingElements(FishingRows& rows, const std::vector<u8>& forced, u8 level, u8 map, E_FishType type,
                                   u32 deepest, u32 shallowest) {
    const T_MiniGame_Fishing& table = GetMiniGameFishingInfo();
    rows.clear();
    const T_MiniGame_FishingLevel* sea = Find(table.levels, level);
    const T_MiniGame_FishingRate* rate = Find(level == 1 ? table.firstRates : table.rates, type);
    if (!sea || !sea->Interval || !rate || deepest <= Surface) return;

    Sea dive{rows, sea->Interval, deepest, shallowest};
    // Forced elements go in first, while every row is still free.
    for (u8 id : forced)
        if (const Element* const* element = Find(table.elements, id)) dive.place(**element);

    const i64 depths = (deepest - Surface) / sea->Interval;
    const i64 count = (type == Fish_Fish ? depths : rate->FixedQty) - i64(forced.size());
    Quotas quotas(rate->CompleteRate, count);
    for (const Element& element : table.all)
        if (element.Star >= 1 && element.Star <= MostStars && element.FishType == type && element.LivesIn(map))
            quotas.candidates[element.Star].push_back(&element);

    if (type == Fish_Fish) {
        // Rows are filled from the bottom up, so the deepest ones draw while the quotas are
        // fullest. Forced rows are skipped, and a row for which nothing fits stays empty.
        for (i64 row = depths - 1; row >= 0; --row) {
            const i64 depth = Surface + row * sea->Interval;
            const Element* fish = rows.contains(int(row)) ? nullptr : quotas.draw(depth, depth + sea->Interval);
            if (!fish) continue;
            rows[int(row)] = fish;
            --quotas.left[fish->Star];
        }
        return;
    }
    // Other things may land anywhere in their range. A failed placement uses up one turn but no
    // quota.
    for (i64 i = 0; i < count; ++i)
        if (const Element* element = quotas.draw(shallowest, deepest); element && dive.place(*element))
            --quotas.left[element->Star];
}
