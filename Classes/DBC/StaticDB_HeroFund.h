#pragma once
#include "xml/XmlRow.h"

// Funds for heroes: a task that pays out a fund.
struct T_HeroFund {
    i32 ID = xml("ID");
    i32 Text = xml("Text");
    i32 Parameter = xml("Parameter");
    i32 Label = xml("Label");
};

namespace StaticDB {

const T_HeroFund* GetHeroFundTask(u32 id);

}  // namespace StaticDB
