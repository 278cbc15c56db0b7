// Gifts that players leave in chats, for the first who take them.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_SnatchGiftbagItem {
    u16 ID = xml("ID");
    TypeResInfoBig Consume = xml("Consume").of(3);
};

namespace StaticDB {

struct SnatchSettings {
    u16 RobNum = xml("RobNum");  // that one may take a day
    i32 Limit = xml("Limit");    // of what they are paid with
    std::vector<T_SnatchGiftbagItem> gifts = kids();
};
const SnatchSettings& GetSnatchSettings();
const T_SnatchGiftbagItem* GetSnatchGiftbag(i32 id);

}  // namespace StaticDB
