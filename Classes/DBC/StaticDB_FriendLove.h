// Friendship Dial: the hearts that friends send each other, and what the dial costs.
#pragma once
#include "xml/XmlRow.h"

struct DialRefresh {
    i32 price, perDay;  // perDay 0: any number
};

namespace StaticDB {

struct FriendLoveSettings {
    i32 FLStar = xml("FLStar", 2);       // the rank of nobility that opens the dial
    i32 FLMaxNum = xml("FLMaxNum", 30);  // hearts that a player can keep
    i32 FLNum = xml("FLNum", 30);        // hearts that a player can collect in a day
    i32 FLOne = xml("FLOne", 10);        // hearts for a turn
    DialRefresh ReGem = xml("ReGem").of(2).otherwise(DialRefresh{150, 0});
};
const FriendLoveSettings& GetFriendLoveSettings();

}  // namespace StaticDB
