/*
 * Loads the funds with their stages and looks them up by type; the stage lookups all build on
 * GetFundeInfo.
 */
#include "Classes/DBC/StaticDB_Fund.h"

#include "Classes/DBC/Table.h"

static Table<&T_FundInfo::Type> s_funds;
static DataFile _loadFundInfo("kq_data/Fund.xml", [](XmlRow root) { s_funds.read(root); });

namespace StaticDB {

const T_FundInfo* GetFundeInfo(int fund) { return _loadFundInfo(s_funds)[u16(fund)]; }

const std::vector<T_FundRewardInfo>& GetFundeRewardInfo(int fund) {
    // Stands in for an unknown fund, so that its size is 0 and its stage lookup gives null.
    static const std::vector<T_FundRewardInfo> none;
    const T_FundInfo* info = GetFundeInfo(fund);
    return info ? info->levels : none;
}

int GetFundeRewardSize(int fund) { return int(GetFundeRewardInfo(fund).size()); }

const T_FundRewardInfo* GetFundeParameterInfo(int fund, int level) {
    return First(GetFundeRewardInfo(fund), &T_FundRewardInfo::Lv, level);
}

}  // namespace StaticDB
