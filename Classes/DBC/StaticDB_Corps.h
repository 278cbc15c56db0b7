#pragma once
#include "xml/XmlRow.h"

// An alliance's banner.
struct T_CorpsBannerInfo {
    i32 ID = xml("ID");
    i32 Cash = xml("Cash");  // its price in credit
    std::string ImageIcon = xml("ImageIcon");
};

// One level of what an alliance researches for its members.
struct T_BuffInfo {
    u8 ID = xml("ID");
    u8 Level = xml("Level");
    u8 GroupID = xml("GroupID");
    i32 FrontID = xml("FrontID");
    i32 MagicID = xml("MagicID");
    i32 ResourcesAddition = xml("ResourcesAddition");
    i32 LowerHurt = xml("LowerHurt");
    i32 UpgradeMoney = xml("UpgradeMoney");
    i32 CostMoney = xml("CostMoney");
    i32 Num = xml("Num");
    i32 NameID = xml("NameID");
    i32 TextId = xml("TextId");
    std::string ImageIcon = xml("ImageIcon");
};

namespace StaticDB {

const T_CorpsBannerInfo* GetCorpsBannerInfo(int id);
const T_BuffInfo* GetBuffInfo(int id);

}  // namespace StaticDB
