// The world tree, and the two events that take turns with it.
#pragma once
#include "Classes/DBC/StaticDB_WorldTree.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Net/NetCenter/EventReward.h"
#include "Classes/Net/NetCenter/MiniGameRecords.h"

struct WIRE WORLDTREE_USERINFO {
    i64 user;
    u32 number;  // number of this watering among all, from 1
    HeadInfo head;
    std::array<char, 32> name;
    u8 apple, filler[7];
    std::string Name() const { return PlainText(TextOf(name)); }
};
static_assert(sizeof(WORLDTREE_USERINFO) == 56);

struct WIRE WORLDTREE_GIFT {
    i32 price;  // in diamonds
    u8 filler[9], id, bought, last;
};

enum E_WorldTreeState : u8 { WorldTree_Running, WorldTree_Ended = 3 };  // Ended: only the shop and the ranks are open

union MSG_RESP_AC_WORLDTREE_INFO {
    RECORD(1000, 6500);
    AT(4, u32 seconds; i64 owner; u32 currency; u16 waterings, counted;  // counted: those against the limit
       std::array<WORLDTREE_USERINFO, 10> waterers; std::array<WORLDTREE_GIFT, 20> gifts;
       std::array<ActivityGift, 40> purchases;
       u8 activity, state, isSeen, free, watererCount, purchaseCount, giftCount, hasAchievement;
       T_ThemeActivityMode variant; u8 waves; std::array<u8, 3> bosses);
};

union MSG_RESP_WORLDTREE_POUR {
    RECORD(752, 6502);
    AT(4, u8 result, kind; u16 waterings);
    AT(16, std::array<WORLDTREE_USERINFO, 10> waterers; std::array<EventReward, 20> rewards; u32 currency; u16 counted;
       u8 watererCount, free, rewardCount, hasAchievement, progress, isShown, boss);
};

union MSG_RESP_WORLDTREE_BUY {
    RECORD(196, 6508);
    AT(4, u8 result, kind, id, bought);
    AT(176, u32 currency);
    AT(191, u8 shop, lacksDiamonds);  // shop 1: the tree's
};

union MSG_RESP_WORLDTREE_ACHIEVEMENT_INFO {
    RECORD(88, 6506);
    AT(4, u32 allianceProgress);
    AT(16, std::array<std::array<u8, 30>, 2> claimed; std::array<u8, 2> claimedCounts; u16 progress;
       std::array<u8, 2> hasNews);  // by list: the player's own, his alliance's
};

union MSG_RESP_WORLDTREE_ACHIEVEMENT_GAIN {
    RECORD(188, 6510);
    AT(4, u32 allianceProgress);
    AT(16, std::array<EventReward, 20> rewards; u32 currency; u16 progress; u8 rewardCount, id, result, list, hasNews);
};

enum E_WorldTreeGoods : u8 { WorldTreeGoods_Shop, WorldTreeGoods_Gift };

// kind: 0 free, 1 once, 2 ten times; 11 and 12 with the other watering item
void RequestWorldTreePour(u8 kind, T_ThemeActivityMode mode, u8 boss);
void RequestWorldTreeAchieveInfo();
// Packs have the event and the count the other way round.
void RequestWorldTreeBuy(E_WorldTreeGoods kind, u8 id, u16 countOrMode, u8 modeOrCount);
void RequestWorldTreeAchievementGain(u8 list, u8 id, T_ThemeActivityMode mode);

union MSG_REQUEST_WORLDTREEPOUR {
    RECORD(66, 6501);
    AT(8, u64 me; u8 kind, mode, filler18, boss);
};

union MSG_REQUEST_WORLDTREEBUY {
    RECORD(29, 6507);
    AT(8, u64 me; u8 filler16[8]; u16 countOrMode; E_WorldTreeGoods kind; u8 id, modeOrCount);
};

union MSG_REQUEST_WORLDTREEACHIEVEMENTGAIN {
    RECORD(23, 6509);
    AT(8, u64 me; u8 filler16[4], list, id, mode);
};
