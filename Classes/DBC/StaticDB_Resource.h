#pragma once
#include "xml/XmlRow.h"

// How screens show a kind of resource.
struct PlayerResInfo {
    u16 Id = xml("Id");
    std::string Icon = xml("Icon");
    i32 NameID = xml("NameID");
    i32 Tip = xml("Tip");
    i32 TipType = xml("TipType");
};

namespace StaticDB {

const PlayerResInfo* GetPlayerResInfo(u16 id);

}  // namespace StaticDB
