/*
 * Reads the nobility ranks with their two sets of talents, and hands each rank's features and gift
 * package to Player_Power. The talent lookups share one scan, eachTalent, which walks the ranks in
 * file order and lets a visitor end it early. Results are mostly pointers into s_ranks, and each
 * talent also points back to its rank, so the list must not grow or move once it is filled.
 */
#include "Classes/DBC/StaticDB_Nobility.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/Tool_Text.h"

static std::vector<T_NobilityInfo> s_ranks;

// "1,3,20;5,101,2;0,4,100#2,...": level, type and value of a talent's level, then its price
static std::vector<T_NobilityTalentAdd> readTalents(const std::string& text, const T_NobilityInfo* rank) {
    std::vector<T_NobilityTalentAdd> talents;
    for (const std::string& entry : SplitStdString(text, "#")) {
        // Empty text or a trailing # would otherwise add a talent without numbers.
        if (entry.empty()) continue;
        // XmlValue gets only the characters' address, so entry has to stay alive while numbers is
        // in use.
        const XmlValue numbers{entry.c_str()};
        // In the example above, 1,3,20 is dropped and 5,101,2 and 0,4,100 remain as the price.
        std::vector<TypeResInfoBig> cost = numbers.from(1);  // the first entry is the talent itself
        if (!cost.empty()) cost.erase(cost.begin());
        talents.push_back({i16(numbers[0]), rank, T_NobilityTalentType(numbers[1]), numbers[2], std::move(cost)});
    }
    return talents;
}

static void readFeatures(XmlRow row, int rank) {
    for (int n = 1; n <= 3; ++n) {
        const auto value = [&](const char* name) { return row((name + std::to_string(n)).c_str()); };
        // The first missing TitleID ends the search: with TitleID1 and TitleID3 but no TitleID2,
        // only the first feature is added.
        if (!value("TitleID").text) return;
        T_GameFeature feature{value("TitleID"), value("Comment"), value("ComIcon"), value("Reward")};
        // Zeros are only fillers here: 5, 0, 7 becomes 5, 7.
        std::erase(feature.Reward, 0);
        Player_Power::m_pThis->AddGameFeatureFromDB(rank, feature);
    }
}

static void readGift(XmlRow row, int rank) {
    if (!row.has("GiftPackage")) return;
    T_NobilityGiftPackage gift{row("GiftName"), row("Price"), {}};
    // RewardInfo takes amount, id and kind, the reverse of TypeResInfoBig, so the fields are
    // passed one by one.
    for (const TypeResInfoBig& reward : std::vector<TypeResInfoBig>(row("GiftPackage").from(1)))
        gift.GiftPackage.push_back({reward.amount, reward.id, u8(reward.kind)});
    Player_Power::m_pThis->AddNobilityGiftPackageFromDB(rank, gift);
}

static DataFile _initNobilityInfo("kq_data/Rank.xml", [](XmlRow root) {
    // All ranks are created before any talent is read, because the talents store the address of
    // their rank.
    s_ranks = kids(root);
    for (XmlRow row : root) {
        T_NobilityInfo& rank = s_ranks[row.position() - 1];
        rank.Add = readTalents(row("Add"), &rank);
        rank.WarAdd = readTalents(row("WarAdd"), &rank);
        readFeatures(row, rank.index);
        readGift(row, rank.index);
    }
});

// Visits the talents' levels of all ranks in order, until the visitor returns false.
template <class F>
static void eachTalent(E_NobilityType nobility, F visit) {
    for (const T_NobilityInfo& rank : _initNobilityInfo(s_ranks))
        for (const T_NobilityTalentAdd& talent : nobility == Nobility_Ordinary ? rank.Add : rank.WarAdd)
            if (!visit(talent)) return;
}

template <class F>
static const T_NobilityTalentAdd* firstTalent(E_NobilityType nobility, F fits) {
    const T_NobilityTalentAdd* first = nullptr;
    eachTalent(nobility, [&](const T_NobilityTalentAdd& talent) {
        if (fits(talent)) first = &talent;
        // False after the first hit ends the scan, so later talents can't replace it.
        return !first;
    });
    return first;
}

const T_NobilityInfo* StaticDB::GetNobilityInfo(i32 index) {
    // Nth counts from 1. Adding a size_t makes the sum unsigned, so index -1 becomes 0.
    return Nth(_initNobilityInfo(s_ranks), index + size_t(1));
}

const T_NobilityInfo* StaticDB::GetNobilityInfoByBattlePower(i32 power) {
    // This call goes through the loader, so the loop below can use s_ranks directly. It also makes
    // rank 0 the answer for a power below every threshold.
    const T_NobilityInfo* reached = GetNobilityInfo(0);
    for (const T_NobilityInfo& rank : s_ranks) {
        // Might has to rise from rank to rank: with 0, 100 and 500, a power of 300 stops at 500
        // and gives the rank for 100.
        if (rank.Might > power) break;
        reached = &rank;
    }
    return reached;
}

const T_NobilityTalentAdd* StaticDB::GetNobilityTalentAdd(i32 level, E_NobilityType nobility) {
    return firstTalent(nobility, [&](const T_NobilityTalentAdd& talent) { return talent.level == level; });
}

const T_NobilityTalentAdd* StaticDB::GetFirstNobilityTalentAdd(T_NobilityTalentType type, E_NobilityType nobility) {
    return firstTalent(nobility, [&](const T_NobilityTalentAdd& talent) { return talent.type == type; });
}

void StaticDB::GetNobilityTalentAdd(NobilityTalents& owned, u32 level, E_NobilityType nobility) {
    owned.clear();
    eachTalent(nobility, [&](const T_NobilityTalentAdd& talent) {
        if (u32(talent.level) > level) return false;
        // Later levels overwrite earlier ones of the same type. If a type has levels at 1, 5 and
        // 9, nobility level 6 leaves the one from 5.
        owned[talent.type] = &talent;
        return true;
    });
}

void StaticDB::GetNextNobilityTalentAdd(NobilityTalents& next, u32 from, u32 to, E_NobilityType nobility) {
    next.clear();
    eachTalent(nobility, [&](const T_NobilityTalentAdd& talent) {
        if (u32(talent.level) > to) return false;
        // Unlike above, try_emplace keeps the first talent of each type: for levels 1, 5 and 9,
        // the range 4 to 9 gives the one from 5.
        if (u32(talent.level) >= from) next.try_emplace(talent.type, &talent);
        return true;
    });
}

void StaticDB::GetNobilityTalentAddValue(std::map<T_NobilityTalentType, T_NobilityTalent>& owned, u32 level,
                                         E_NobilityType nobility) {
    NobilityTalents talents;
    GetNobilityTalentAdd(talents, level, nobility);
    owned.clear();
    // The values are copied, so the caller holds no pointers into the ranks.
    for (const auto& [type, talent] : talents) owned[type] = {type, talent->value};
}

bool StaticDB::GetNobilityLvAttrValue(u32 attributes[7], u32 level, E_NobilityType nobility) {
    // Cleared before the level is checked, so the array is valid even when the result is false.
    std::fill_n(attributes, 7, 0);
    if (!level) return false;
    NobilityTalents talents;
    GetNobilityTalentAdd(talents, level, nobility);
    for (const auto& [type, talent] : talents)
        if (type >= 1 && type <= Rules::TalentsOfNobility) attributes[Rules::PlaceOfNobility(type)] = talent->value;
    return true;
}

i32 StaticDB::GetNobilityLvPer(u32 level, E_Nobility_LvPerType type) {
    if (!level) return 0;
    NobilityTalents talents;
    GetNobilityTalentAdd(talents, level, Nobility_Ordinary);
    // Percentages start at talent type 8: 0 asks for 8 and 7 for 15. Anything larger asks for type
    // 0, which is outside the talents' numbering.
    const auto talent = talents.find(T_NobilityTalentType(type < 8 ? type + 8 : 0));
    return talent == talents.end() ? 0 : talent->second->value;
}
