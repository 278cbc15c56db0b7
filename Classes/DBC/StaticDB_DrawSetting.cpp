/*
 * Turns one XML file into a single settings object: prices and discounts from the root, a few
 * kinds of draw from its rows, and a ladder of rewards. The ladder is converted from running
 * totals to the draws needed per step. All lookups start from GetDrawSettings, which passes the
 * object through the DataFile.
 */
#include "Classes/DBC/StaticDB_DrawSetting.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/Tool_Text.h"

static StaticDB::DrawSettings s_settings;

static XmlNumbers lastOf(XmlEntries entries) {
    XmlNumbers last;
    // The body is empty because next() itself overwrites `last`, which ends up with the final
    // entry.
    for (const char* at = entries.text; entries.next(at, last);) {
    }
    return last;
}

static T_DrawSettingInfo readKind(XmlRow row) {
    const auto extract = lastOf(row("ExtractType").all()).values, item = lastOf(row("itemtype").all()).values;
    // The values follow the field order of T_DrawSettingInfo, so reordering its fields would
    // silently mix them up.
    return {lastOf(row("Value").all()).values[0],
            extract[1],
            extract[2],
            item[0],
            item[1],
            item[2],
            SplitStdStringInt(std::string(row("ItemId")), ",;")};
}

// The file has thresholds that grow from step to step. Its first two entries belong to another feature.
static std::vector<T_HolyExtractReward> readLadder(XmlEntries entries) {
    constexpr int Foreign = 2, Whole = 4;
    std::vector<T_HolyExtractReward> ladder;
    XmlNumbers entry;
    int place = 0;
    u16 reached = 0;
    for (const char* at = entries.text; entries.next(at, entry);) {
        // `place` counts short entries too, so the first two are dropped by position whatever
        // their length.
        if (++place <= Foreign || entry.count < Whole) continue;
        const auto [threshold, kind, id, count] = entry.as<T_HolyExtractReward>();
        // exchange stores the new threshold and yields the previous one: 10, 30, 60 become 10, 20,
        // 30 draws. Thresholds must grow, or the unsigned difference wraps.
        ladder.push_back({u16(threshold - std::exchange(reached, threshold)), kind, id, count});
    }
    return ladder;
}

static DataFile _loadDrawSetting("kq_data/DrawSetting.xml", [](XmlRow root) {
    constexpr int FirstKind = 7, LastKind = 10;
    // This replaces the whole object with `kinds` empty, so it has to come before the loop that
    // fills them.
    s_settings = {u8(root("NormalCost")[1]), root("Discount").from(2), {}, readLadder(root("Resreward").all())};
    for (XmlRow row : root)
        if (const int kind = row("Type"); kind >= FirstKind && kind <= LastKind) s_settings.kinds[kind] = readKind(row);
});

const StaticDB::DrawSettings& StaticDB::GetDrawSettings() { return _loadDrawSetting(s_settings); }

const T_DrawSettingInfo* StaticDB::GetDrawInfoById(i32 drawId) {
    const auto& kinds = GetDrawSettings().kinds;
    // Kinds 9 and 10 are loaded but not searched here. If 7 and 8 share a drawId, 7 wins.
    for (int kind : {7, 8})
        if (const auto found = kinds.find(kind); found != kinds.end() && found->second.drawId == drawId)
            return &found->second;
    return nullptr;
}

const T_HolyExtractReward* StaticDB::GetHolyExtractRewardByIdx(size_t index) {
    const auto& ladder = GetDrawSettings().extractRewards;
    // Null is returned only for an empty ladder, where falling back to the first step is
    // impossible.
    return ladder.empty() ? nullptr : &ladder[index < ladder.size() ? index : 0];
}

i32 StaticDB::GetDrawSettingDiscount(i32 kind) { return ValueOf(GetDrawSettings().discounts, kind); }
