// What an alliance gives its members: gift packs, chests that all fill together, chests of their own, and what counts
// for them.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct DomainWelfareGiftsInfo {
    u16 GiftsID = xml("GiftsID");
    u16 GiftsQuota = xml("GiftsQuota");
    u8 GiftsTotal = xml("GiftsTotal");
    u16 GiftsLevel = xml("GiftsLevel");
};

struct DomainWelfareChestsInfo {
    u16 ChestsID = xml("ChestsID");
    std::vector<TypeResInfoBig> items;
    u16 RequiredActivity = xml("RequiredActivity");
};

struct DomainWelfarePersonalChestInfo {
    u16 ChestsID = xml("ChestsID");
    std::vector<TypeResInfoBig> items = xml("ItemID").from(1);
    u16 RequiredActivity = xml("RequiredActivity");
};

struct DomainWelfareSourceInfo {
    struct Screen {
        u16 first, second;
    };
    u16 SourceType = xml("SourceType");
    Screen Skip = xml("Skip").from(1);
    u16 Order = xml("Order");
};

namespace StaticDB {

extern i32 Unlimited;  // of the sources

const DomainWelfareGiftsInfo* GetDomainWelfareInfo(u16 gifts);
const DomainWelfareChestsInfo* GetDomainWelfareChestsInfo(u16 chest);
const DomainWelfarePersonalChestInfo* GetDomainWelfarePersonalChestInfo(u16 chest);

using DomainWelfareSources = std::map<u16, DomainWelfareSourceInfo>;
DomainWelfareSources::const_iterator GetDomainWelfareSourceInfoesBegin();
DomainWelfareSources::const_iterator GetDomainWelfareSourceInfoesEnd();

}  // namespace StaticDB
