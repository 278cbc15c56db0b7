/*
 * Loads chapters and their stages from one XML file, and builds display names and cleaned lists
 * for them. A chapter reads its own stages while it is constructed, through the static helpers at
 * the end, which remove empty entries. Stages are also kept in a flat table by ID, for lookups
 * that don't know the chapter.
 */
#include "Classes/DBC/StaticDB_Dungen.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/Tool_Text.h"

static T_DungenSettings s_settings;
static Table<&T_DungenInfo::ID> s_dungens;
static Table<&T_DungenGroup::KindID> s_groups;

static DataFile _loadDungenInfo("kq_data/Dungen.xml", [](XmlRow root) {
    s_settings = Read<T_DungenSettings>(root);
    // Stages are read here and again inside each chapter, so a stage in a chapter's list is a
    // different object from the one GetDungenInfo returns.
    for (XmlRow group : root) s_dungens.read(group);
    s_groups.read(root);
});

const T_DungenSettings& StaticDB::GetDungenSettings() { return _loadDungenInfo(s_settings); }
const std::map<u16, T_DungenGroup>& StaticDB::GetDungenGroups() { return _loadDungenInfo(s_groups); }
const std::map<u16, T_DungenInfo>& StaticDB::GetDungens() { return _loadDungenInfo(s_dungens); }
const T_DungenInfo* StaticDB::GetDungenInfo(u16 id) { return _loadDungenInfo(s_dungens)[id]; }
const T_DungenGroup* StaticDB::GetDungenGroup(u16 kind) { return _loadDungenInfo(s_groups)[kind]; }
i32 StaticDB::GetDungenNum() { return GetDungenSettings().DungenNum; }
i32 StaticDB::GetDungenAddCount() { return GetDungenSettings().AddCount; }

int StaticDB::GetDungensSum(int group) {
    size_t sum = 0;
    for (const auto& [kind, info] : s_groups)
        if (info.Group == group) sum += info.dungens.size();
    return static_cast<int>(sum);
}

// ---- names: harder chapters begin with their difficulty

static std::string nameOf(u32 text, int difficulty) {
    // Difficulty 1 uses the first prefix. Callers must pass 0 to 3, as a higher number would read
    // past the array.
    constexpr std::array<u32, 3> Prefixes{34374, 34531, 38059};
    if (!difficulty) return GetTextInfo(text);
    return "(" + std::string(GetTextInfo(Prefixes[difficulty - 1])) + ")" + GetTextInfo(text);
}

// Types 0 and 1 have no prefix; 2 and 3 get the first, 4 to 7 the second, and 8 and above the
// third.
std::string T_DungenInfo::GetName() const { return nameOf(TextID, Type < 2 ? 0 : Type < 4 ? 1 : Type < 8 ? 2 : 3); }
// Groups above 3 have no prefix and show the plain name.
std::string T_DungenGroup::GetName() const { return nameOf(NameID, Group <= 3 ? Group : 0); }

// ---- lists

std::vector<i32> T_DungenInfo::_skills(std::vector<i32> all) {
    std::erase(all, 0);
    return all;
}

std::map<u16, u8> T_DungenInfo::_limits(XmlValue text) {
    std::map<u16, u8> limits = text.of(2);
    // Key 0 names no stage, so a text of zeros leaves an empty map, which means no condition.
    limits.erase(0);
    return limits;
}

std::vector<T_DungenInfo> T_DungenGroup::_dungens(std::vector<T_DungenInfo> all) {
    std::erase_if(all, [](const T_DungenInfo& dungen) { return !dungen.ID; });
    return all;
}

std::vector<T_EctypeStarReward> T_DungenGroup::_starRewards(XmlValue text) {
    std::vector<T_EctypeStarReward> chests;
    // A std::string must not be built from a null pointer, so missing text ends here with no
    // chests.
    if (!text.text) return chests;
    for (const std::string& entry : SplitStdString(text.text, ";")) {
        std::vector<i32> numbers;
        KqPublic::GetIntValue(numbers, entry);
        T_EctypeStarReward& chest = chests.emplace_back();
        if (!numbers.empty()) chest.star = static_cast<u8>(numbers[0]);
        // After the stars come pairs of kind and amount: 3, 1, 100, 2, 0 makes a chest for 3 stars
        // with 100 of kind 1, as pairs with amount 0 are dropped. A last number without a partner
        // is ignored.
        for (size_t i = 1; i + 1 < numbers.size(); i += 2)
            if (const u16 amount = static_cast<u16>(numbers[i + 1]))
                chest.rewards.push_back({static_cast<u16>(numbers[i]), amount});
    }
    return chests;
}
