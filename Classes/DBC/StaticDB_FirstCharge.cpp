/*
 * Plain values come from the root of the file, the reward lists from its first child row, if there
 * is one.
 */
#include "Classes/DBC/StaticDB_FirstCharge.h"

#include "Classes/DBC/Table.h"

static T_FirstCharge s_firstCharge;
static DataFile _loadFirstCharge("kq_data/FirstRecharge.xml", [](XmlRow root) {
    s_firstCharge = Read<T_FirstCharge>(root);
    if (root.begin()) s_firstCharge.rewards = Read<T_FirstCharge::Rewards>(root.begin());
});

const T_FirstCharge& StaticDB::GetFirstCharge() { return _loadFirstCharge(s_firstCharge); }
