// The season tournament.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_PvpKing {
    struct Points {
        i32 won, lost;
    };
    i32 EnrollComat = xml("EnrollComat");               // the least battle power
    i32 EnrollNum = xml("EnrollNum");                   // so many take part
    i32 FirstNum = xml("FirstNum");                     // battles before the groups are drawn
    i32 RefreshNum = xml("RefreshNum");                 // other rivals
    i32 CutExpend = xml("CutExpend");                   // credits for another session
    Points IntegralValue = xml("IntegralValue").of(2);  // for a battle
    std::vector<TypeResInfoBig> WorldValue = xml("WorldValue").of(3);
};

namespace StaticDB {

const T_PvpKing& GetPvpKing();

}  // namespace StaticDB
