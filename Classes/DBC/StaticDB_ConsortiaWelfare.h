// What members of an alliance get for being active, and what counts as activity.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct DomainWelfareInfo {  // a kind of red packet
    u16 GiftsID = xml("GiftsID");
    u16 GiftsQuota = xml("GiftsQuota");
    u8 GiftsTotal = xml("GiftsTotal");  // shares
    u16 GiftsLevel = xml("GiftsLevel");
};

struct DomainWelfareChestsInfo {
    u16 ChestsID = xml("ChestsID");
    std::vector<TypeResInfoBig> rewards;
    u16 RequiredActivity = xml("RequiredActivity");
};

struct DomainWelfareSourceInfo {
    std::array<u16, 2> Skip = xml("Skip");  // the type and the row of the help that explains the source
    u16 Order = xml("Order");
};

namespace StaticDB {

const DomainWelfareInfo* GetDomainWelfareInfo(u16 gift);
const DomainWelfareChestsInfo* GetDomainWelfareChestsInfo(u16 level);         // level: of the alliance
const DomainWelfareChestsInfo* GetDomainWelfarePersonalChestInfo(u16 chest);  // chest: 1 to 3
const std::map<u16, DomainWelfareSourceInfo>& GetDomainWelfareSources();      // by their order
i32 GetDomainWelfareUnlimited();                                              // activity that fills the bar

}  // namespace StaticDB
