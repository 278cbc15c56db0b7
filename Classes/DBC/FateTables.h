// The table of fates with what follows from it. The game has one, the stand-in server another.
#pragma once
#include "Classes/DBC/StaticDB_HeroFate.h"
#include "Classes/DBC/Table.h"

struct FateTables {
    std::map<u8, Table<&T_HeroFateInfo::HeroMark>> heroes;  // by map
    std::map<u8, std::vector<T_HeroFateLvInfo>> levels;     // by type
    int most = 0;

    void read(XmlRow root);
    const T_HeroFateInfo* hero(u16 mark) const;
    const T_HeroFateLvInfo* level(u8 type, size_t level) const;
};
