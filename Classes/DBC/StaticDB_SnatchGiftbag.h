// Gifts that players leave in chats. The first players who take them share them.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_SnatchGiftbagItem {
    u16 ID = xml("ID");
    TypeResInfoBig Consume = xml("Consume").of(3);
};

namespace StaticDB {

struct SnatchSettings {
    u16 RobNum = xml("RobNum");  // gifts that a player may take in a day
    i32 Limit = xml("Limit");    // limit for the currency of the gifts
    std::vector<T_SnatchGiftbagItem> gifts = kids();
};
const SnatchSettings& GetSnatchSettings();
const T_SnatchGiftbagItem* GetSnatchGiftbag(i32 id);

}  // namespace StaticDB
