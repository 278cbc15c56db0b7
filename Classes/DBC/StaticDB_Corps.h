#pragma once
#include "xml/XmlRow.h"

// An alliance's banner.
struct T_CorpsBannerInfo {
    i32 ID = xml("ID");
    i32 Cash = xml("Cash");  // its price in credit
    std::string ImageIcon = xml("ImageIcon");
};

namespace StaticDB {

const T_CorpsBannerInfo* GetCorpsBannerInfo(int id);

}  // namespace StaticDB
