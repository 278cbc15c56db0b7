/*
 * Keeps the new players' bonuses in a table by city centre level, and passes the limits for
 * opening screens on to Player_Power without storing them here.
 */
#include "Classes/DBC/StaticDB_NewPlayer.h"

#include "Classes/DBC/Table.h"
#include "Classes/Logic/Player/Player_Power.h"

static Table<&T_NewPlayerAddition::CenterLevel> s_additions;
static DataFile _loadNewPlayerAdditionInfo("kq_data/WorldBonus.xml", [](XmlRow root) { s_additions.read(root); });

const T_NewPlayerAddition* StaticDB::GetNewPlayerAdditionInfoByCenterCityLevel(i32 level) {
    return _loadNewPlayerAdditionInfo(s_additions)[level];
}

// Sets the battle power and the city centre's level that open screens.
static DataFile _loadFeatureUIOpenBattlePower("kq_data/NewPlayer.xml", [](XmlRow root) {
    // Player_Power's instance has to exist before this file is read.
    for (XmlRow row : root) Player_Power::m_pThis->SetFeatureUILimit(row("KindID"), row("Fight"), row("centerLevel"));
});
