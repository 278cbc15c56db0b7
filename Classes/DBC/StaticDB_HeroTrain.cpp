/*
 * Reads the conditions for training places, keyed by Type, and registers the battle power at which
 * the feature opens.
 */
#include "Classes/DBC/StaticDB_HeroTrain.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Player/Player_Power.h"

static std::map<u8, T_HeroTrain> s_places;
static DataFile _loadHeroTrain("kq_data/HeroTrain.xml", [](XmlRow root) {
    constexpr int Most = 100;
    Player_Power::m_pThis->SetFeatureOpenBattlePower(Feature_HeroTraining, root("Power"));
    // Rows without a Type, or with 100 and above, are not places.
    for (XmlRow row : root)
        if (row.has("Type") && int(row("Type")) < Most)
            s_places.insert_or_assign(u8(row("Type")), Read<T_HeroTrain>(row));
});

const std::map<u8, T_HeroTrain>& StaticDB::GetHeroTrains() { return _loadHeroTrain(s_places); }
// slot has to fit a u8.
const T_HeroTrain* StaticDB::GetHeroTrain(int slot) { return Find(GetHeroTrains(), u8(slot)); }
