/*
 * Reads the growth plans in file order, each with its sections. For a section, readType takes the
 * common fields, then the picture or figure, then the heroes or pairs that its TypeID calls for.
 */
#include "Classes/DBC/StaticDB_Upgrade.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "engine/Log.h"

static std::vector<T_UpgradeInfo> s_plans;

struct EntryNames {
    E_UpgradeSection section;
    const char *id, *amount;
};
// Sections not listed here get no pairs. For soldiers and spells the amount is a level.
static constexpr EntryNames Entries[] = {
    {Upgrade_Pets, "PetId", "Num"},    {Upgrade_Items, "ItemId", "Num"},     {Upgrade_Soldiers, "SoldierId", "Lv"},
    {Upgrade_Spells, "MagicId", "Lv"}, {Upgrade_Equipment, "ItemId", "Num"}, {Upgrade_Holy, "ItemId", "Num"},
};

// "12,3" becomes node {12, 3}; other text is a picture's name. Nobility comes first because its
// single number would otherwise end up as a name.
static void readIcon(XmlRow row, T_UpgradeType& type) {
    const std::string icon = row("Icon");
    const std::vector<std::string> parts = SplitStdString(icon, ",");
    if (type.TypeID == Upgrade_Nobility)
        type.node.id = atoi(icon.c_str());
    else if (parts.size() == 2)
        type.node = {atoi(parts[0].c_str()), atoi(parts[1].c_str())};
    else
        type.Icon = icon;
}

static T_UpgradeType readType(XmlRow row) {
    T_UpgradeType type = Read<T_UpgradeType>(row);
    readIcon(row, type);
    // Such a section keeps its texts and picture, but HasEntries() stays false.
    if (int(row("View")) != 1) return type;
    if (type.TypeID == Upgrade_Heroes) type.heroes = kids(row);
    const auto* names = std::ranges::find(Entries, type.TypeID, &EntryNames::section);
    if (names != std::end(Entries))
        for (XmlRow entry : row) type.entries.push_back({entry(names->id), entry(names->amount)});
    return type;
}

static DataFile _loadUpgradeInfo("kq_data/Upgrade.xml", [](XmlRow root) {
    constexpr size_t Plans = 3;
    for (XmlRow row : root) {
        T_UpgradeInfo& plan = s_plans.emplace_back(Read<T_UpgradeInfo>(row));
        for (XmlRow type : row)
            if (type.has("Text1")) plan.types.push_back(readType(type));
    }
    // A different count is only logged; the plans read remain available.
    if (s_plans.size() != Plans) engine::log("_loadUpgradeInfo: %zu plans", s_plans.size());
});

const std::vector<T_UpgradeInfo>& StaticDB::GetUpgradeInfos() { return _loadUpgradeInfo(s_plans); }
