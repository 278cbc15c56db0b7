// The pages of little pictures that can be sent in chats.
#pragma once
#include "xml/XmlRow.h"

// Emoticon_Reserved: for players who came before LimitedTime.
enum E_EmoticonState : u8 { Emoticon_Hidden = 0, Emoticon_Reserved = 2 };

struct T_EmoticonTab {
    static constexpr u8 Heroes = 99;  // the page with the player's own heroes
    u8 ID = xml("ID");
    u8 Max = xml("Max");  // number of pictures
    u16 Order = xml("Order");
    E_EmoticonState State = xml("State");
    i32 LimitedTime = xml("LimitedTime");
};

namespace StaticDB {
const std::map<u8, T_EmoticonTab>& GetMapEmoticonTab();
}
