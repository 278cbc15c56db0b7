/*
 * Flattens the groups of PointShop.xml into one list in file order; each good takes its group's Id
 * from the parent row.
 */
#include "Classes/DBC/StaticDB_PointShop.h"

#include "Classes/DBC/Table.h"

static std::vector<T_Reputation_Good_Info> s_goods;
static DataFile _loadPointShop("kq_data/PointShop.xml", [](XmlRow root) {
    for (XmlRow group : root)
        for (XmlRow row : group) s_goods.push_back(Read<T_Reputation_Good_Info>(row));
});

const std::vector<T_Reputation_Good_Info>& StaticDB::GetReputationGoods() { return _loadPointShop(s_goods); }
