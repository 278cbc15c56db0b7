#pragma once
#include "engine/Log.h"
#include "xml/XmlRow.h"

// An alliance's banner.
struct T_CorpsBannerInfo {
    i32 ID = xml("ID");
    i32 Cash = xml("Cash");  // its price in credit
    std::string ImageIcon = xml("ImageIcon");
};

// What an alliance can do for its members' battles.
struct T_BuffInfo {
    i32 ID, Level;
    i32 MagicID;  // the spell that it casts
    std::string ImageIcon;
    i32 ResourcesAddition;  // percent of what is robbed
};

namespace StaticDB {

inline const T_BuffInfo* GetBuffInfo(int) { return Unbuilt("StaticDB::GetBuffInfo"); }
const T_CorpsBannerInfo* GetCorpsBannerInfo(int id);

}  // namespace StaticDB
