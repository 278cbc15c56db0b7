#include "Classes/DBC/StaticDB_Corps.h"

#include "Classes/DBC/Table.h"

constexpr int Banners = 3;  // the kind of the group that lists them

static Table<&T_CorpsBannerInfo::ID> s_banners;

static DataFile _loadConsortiaInfo("kq_data/Corps.xml", [](XmlRow root) {
    for (XmlRow group : root)
        if (int(group("KindID")) == Banners)
            for (XmlRow row : group) s_banners.addFirst(Read<T_CorpsBannerInfo>(row));
});

const T_CorpsBannerInfo* StaticDB::GetCorpsBannerInfo(int id) { return _loadConsortiaInfo(s_banners)[id]; }
