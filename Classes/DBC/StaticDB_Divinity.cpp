/*
 * Loads casts and tiers from one XML file, then indexes the effects and levels nested in them by
 * ID. The indexes and each level's `tier` hold pointers into the two vectors, so these must not
 * change after loading. Irregular data is logged but still kept, so callers can meet incomplete
 * tiers or costs.
 */
#include "Classes/DBC/StaticDB_Divinity.h"

#include "Classes/DBC/Table.h"
#include "engine/Log.h"

static std::vector<T_DivinityEffectDotInfo> s_casts;
static std::vector<T_DivinityDotInfo> s_tiers;
static std::map<i32, const T_DivinityEffectInfo*> s_effects;
static std::map<i32, const T_DivinityLevelInfo*> s_levels;

static void complain(const char* what, int which) { engine::log("kq_data/Divinity.xml: %s %d", what, which); }

// Reports bad costs, which are still read, with zeros for missing numbers.
static void checkCosts(XmlValue costs, const char* what, int which) {
    XmlNumbers cost;
    const XmlEntries all = costs.all();
    // next() moves `at` forward and fills `cost`, so each entry is checked in turn and each bad
    // one gets its own log line.
    for (const char* at = costs.text; all.next(at, cost);)
        if (cost.count != 3) complain(what, which);
}

u8 T_DivinityDotInfo::GetTopStep() const {
    // The maximum of an empty range is undefined, hence the test. The highest Level is sought, so
    // the rows may be in any order.
    return levels.empty() ? 0 : std::ranges::max(levels, {}, &T_DivinityLevelInfo::Level).Level;
}

static DataFile _loadDivinity("kq_data/Divinity.xml", [](XmlRow root) {
    enum Section { Casts = 1, Tiers = 2 };
    for (XmlRow section : root) {
        const int kind = section("TypeID");
        if (kind != Casts && kind != Tiers) complain("a section of type", kind);
        for (XmlRow row : section) {
            if (kind == Casts) {
                checkCosts(row("Reinforce"), "the price of a cast in tier", row("DivinityLevel"));
                s_casts.push_back(Read<T_DivinityEffectDotInfo>(row));
            } else if (kind == Tiers) {
                for (XmlRow level : row) checkCosts(level("Cost"), "the cost of level", level("ID"));
                s_tiers.push_back(Read<T_DivinityDotInfo>(row));
            }
        }
    }
    // Pointers are taken only now that both vectors are complete: a push_back can move the
    // elements and leave earlier pointers dangling. If an ID occurs twice, the later entry wins.
    for (const T_DivinityEffectDotInfo& cast : s_casts)
        for (const T_DivinityEffectInfo& effect : cast.effects) s_effects[effect.ID] = &effect;
    for (T_DivinityDotInfo& tier : s_tiers) {
        // Levels 1, 2 and 4 are three entries with a top step of 4, so the gap is logged.
        if (tier.levels.size() != tier.GetTopStep()) complain("levels are missing in tier", tier.DivinityLevel);
        for (T_DivinityLevelInfo& level : tier.levels) {
            level.tier = &tier;
            s_levels[level.ID] = &level;
        }
    }
});

const T_DivinityEffectDotInfo* StaticDB::GetDivinityEffectDotInfo(int place) {
    // Looks up by place in the file, not by DivinityLevel.
    return Nth(_loadDivinity(s_casts), size_t(place));
}
const T_DivinityEffectInfo* StaticDB::GetDivinityEffectInfo(int id) {
    // ID 0 stands for no effect and gives null before any lookup.
    return id ? ValueOf(_loadDivinity(s_effects), id) : nullptr;
}
const T_DivinityLevelInfo* StaticDB::GetDivinityLevelInfo(int id) {
    return id ? ValueOf(_loadDivinity(s_levels), id) : nullptr;
}

const T_DivinityDotInfo* StaticDB::GetDivinityInfo(int tier) {
    const auto found =
        std::ranges::find_if(_loadDivinity(s_tiers), [&](const auto& one) { return one.DivinityLevel == tier; });
    // Tier 0 gives null even if a row has that number.
    return tier && found != s_tiers.end() ? &*found : nullptr;
}
