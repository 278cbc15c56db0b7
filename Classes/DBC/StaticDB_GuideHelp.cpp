/*
 * Loads the help texts, the recommendations of the guidance screens and the cards of the battle
 * hall, and looks them up by type, level or function. GuideHelp.xml fills two lists at once: the
 * UseID of a group decides which list its types go to. Searches by level go through every type
 * that has the id, while searches by function look only into the first one. The pair readers at
 * the end turn the texts of a card into its two-value fields while the card is being read.
 */
#include "Classes/DBC/StaticDB_GuideHelp.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/Tool_Text.h"

// Each type has its own place on the heap, so pointers to it, such as T_GuideHelpInfo::type, stay
// valid when the vector grows.
template <class T>
using Types = std::vector<std::unique_ptr<const T>>;

static std::vector<T_HelpInfo> s_helps;
static Types<T_GuideHelpTypeInfo> s_guideHelps;
static Types<T_BattleEntraceInfo> s_entraces;
static i32 s_maxAbility;

static DataFile _loadHelpInfo("kq_data/Help.xml", [](XmlRow root) { s_helps = kids(root); });

static void addGuideHelp(XmlRow row) {
    constexpr i32 ByPower = 5;
    auto type = std::make_unique<T_GuideHelpTypeInfo>(Read<T_GuideHelpTypeInfo>(row));
    for (T_GuideHelpInfo& help : type->helps) {
        // Points to the object on the heap, which stays where it is when the unique_ptr is moved
        // into the list below.
        help.type = type.get();
        // Abilities of other types don't count towards the maximum, which stays 0 if type 5 has no
        // help.
        if (type->ID == ByPower) s_maxAbility = std::max(s_maxAbility, help.Ability);
    }
    s_guideHelps.push_back(std::move(type));
}

static DataFile _loadGuideHelpInfo("kq_data/GuideHelp.xml", [](XmlRow root) {
    for (XmlRow group : root)
        for (XmlRow type : group) {
            // A UseID of 1 marks guidance; groups with another number hold cards of the battle
            // hall.
            if (i32(group("UseID")) == 1)
                addGuideHelp(type);
            else
                s_entraces.push_back(std::make_unique<T_BattleEntraceInfo>(Read<T_BattleEntraceInfo>(type)));
        }
});

const Types<T_GuideHelpTypeInfo>& StaticDB::GetGuideHelpTypes() { return _loadGuideHelpInfo(s_guideHelps); }
const Types<T_BattleEntraceInfo>& StaticDB::GetBattleEntraces() { return _loadGuideHelpInfo(s_entraces); }
i32 StaticDB::GetGuideHelpMaxAbility() { return _loadGuideHelpInfo(s_maxAbility); }

// ---- getters

template <class T>
static const T* firstOf(const Types<T>& types, i32 id) {
    const auto found = std::ranges::find(types, id, [](const auto& type) { return type->ID; });
    return found == types.end() ? nullptr : found->get();
}

// Several types may share an id.
template <class T, class Entry, class Level>
static const Entry* byLevel(const Types<T>& types, std::vector<Entry> T::*entries, i32 id, Level Entry::*member,
                            i32 level) {
    // Goes on to the next type with this id if the first one lacks the level.
    for (const auto& type : types)
        if (type->ID == id)
            for (const Entry& entry : (*type).*entries)
                if (entry.*member == level) return &entry;
    return nullptr;
}

const T_GuideHelpTypeInfo* StaticDB::GuideHelpTypeInfoByType(i32 type) { return firstOf(GetGuideHelpTypes(), type); }

const T_GuideHelpInfo* StaticDB::GetGuideHelpInfo(i32 type, i32 level) {
    return byLevel(GetGuideHelpTypes(), &T_GuideHelpTypeInfo::helps, type, &T_GuideHelpInfo::Level, level);
}

const T_GuideHelpInfo* StaticDB::GetGuideHelpInfoByFunID(i32 type, i32 function) {
    const T_GuideHelpTypeInfo* info = GuideHelpTypeInfoByType(type);
    return info ? First(info->helps, &T_GuideHelpInfo::Function, function) : nullptr;
}

const T_BattleEntraceInfo* StaticDB::BattleEntraceTypeInfoByType(i32 type) {
    return firstOf(GetBattleEntraces(), type);
}

// Returns a copy of the cards, which is empty for an unknown type.
std::vector<T_EntraceInfo> StaticDB::GetEntraceListByType(i32 type) {
    const T_BattleEntraceInfo* info = BattleEntraceTypeInfoByType(type);
    return info ? info->cards : std::vector<T_EntraceInfo>();
}

const T_EntraceInfo* StaticDB::GetBattleEntraceInfo(i32 type, i32 level) {
    return byLevel(GetBattleEntraces(), &T_BattleEntraceInfo::cards, type, &T_EntraceInfo::Level1, level);
}

const T_EntraceInfo* StaticDB::GetBattleEntraceInfoByFunID(i32 type, i32 function) {
    if (const T_BattleEntraceInfo* info = BattleEntraceTypeInfoByType(type))
        for (const T_EntraceInfo& card : info->cards)
            if (std::ranges::count(card.Function, function)) return &card;
    return nullptr;
}

// ---- pairs: the first value that counts, and the last one after it

template <class T, class Counts>
static std::array<T, 2> pairOf(XmlValue text, T (*read)(const std::string& piece), Counts counts) {
    std::array<T, 2> pair{};
    if (!text.text) return pair;
    // The index is 0 until the first place holds a value that counts, then 1. As numbers,
    // "0;3;7;9" becomes 3 and 9: the 3 overwrites the 0, and the 9 overwrites the 7. A lone "5"
    // leaves the second place at 0.
    for (const std::string& piece : SplitStdString(text.text, ";")) pair[counts(pair[0])] = read(piece);
    return pair;
}

static i32 numberOf(const std::string& piece) { return KqPublic::Number(piece.c_str()); }

std::array<i32, 2> T_EntraceInfo::_numbers(XmlValue text) {
    // Numbers below 1 don't count, so a later piece overwrites them.
    return pairOf<i32>(text, numberOf, [](i32 first) { return first >= 1; });
}

std::array<bool, 2> T_EntraceInfo::_flags(XmlValue text) {
    return pairOf<bool>(
        text, [](const std::string& piece) { return numberOf(piece) > 0; }, [](bool first) { return first; });
}

std::array<std::string, 2> T_EntraceInfo::_texts(XmlValue text) {
    return pairOf<std::string>(
        text, [](const std::string& piece) { return piece; }, [](const std::string& first) { return !first.empty(); });
}
