#include "Classes/DBC/StaticDB_Corps.h"

#include "Classes/DBC/Table.h"

enum E_Group { Group_Buffs = 1, Group_Banners = 3 };

static Table<&T_CorpsBannerInfo::ID> s_banners;
static Table<&T_BuffInfo::ID> s_buffs;

static DataFile _loadConsortiaInfo("kq_data/Corps.xml", [](XmlRow root) {
    for (XmlRow group : root)
        for (XmlRow row : group) {
            if (int(group("KindID")) == Group_Buffs) s_buffs.addFirst(Read<T_BuffInfo>(row));
            if (int(group("KindID")) == Group_Banners) s_banners.addFirst(Read<T_CorpsBannerInfo>(row));
        }
});

const T_CorpsBannerInfo* StaticDB::GetCorpsBannerInfo(int id) { return _loadConsortiaInfo(s_banners)[id]; }
const T_BuffInfo* StaticDB::GetBuffInfo(int id) { return id == u8(id) ? _loadConsortiaInfo(s_buffs)[u8(id)] : nullptr; }
