// Only for a while: packs for a player who lacks something.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/Record.h"

// What the player lacks; the server chooses the pack by it.
enum GiftLack : int { Lack_Runes = 1, Lack_Artifact = 2, Lack_TopLevel = 3, Lack_Inscription = 4, Lack_Heroes = 15 };

struct WIRE PackReward {
    u16 amount, id;
    u8 kind, filler;
};

enum E_PackPayment : u8 { Pack_ForDiamonds = 1, Pack_ForCredit, Pack_ForDeeds };

// A part of a pack. Each part is sold by itself.
struct WIRE TriggerGiftSubInfo {
    u32 target;  // number of deeds
    u32 price;   // in diamonds
    u16 creditPrice;
    u8 rowTag, filler, bought, payKind, rewardCount, claimed;
    u32 progress;
    std::array<PackReward, 6> rewards;
    std::vector<TypeResInfoBig> all() const;
};
static_assert(sizeof(TriggerGiftSubInfo) == 56);

enum E_PackUpdate : u8 { Pack_IsNew = 1, Pack_Rows };

struct WIRE TriggerGiftInfo {
    u32 remainSec;
    u16 giftId;
    u8 updateKind, rowCount;
    std::array<char, 128> name;
    std::array<char, 256> desc;
    std::array<TriggerGiftSubInfo, 6> rows;
    std::string Name() const { return TextOf(name); }
    std::string Description() const { return TextOf(desc); }
    std::vector<TriggerGiftSubInfo> Rows() const;
};
static_assert(sizeof(TriggerGiftInfo) == 728);

union MSG_RESP_TRIGGERGIFT_INFO {
    RECORD(736, 1951);
    AT(4, u8 active, trigger, isComplete, hasPack; TriggerGiftInfo pack);
};

union MSG_RESP_TRIGGERGIFT_BUY {
    RECORD(9, 1953);
    AT(4, u16 pack; u8 row, result, lacksDiamonds);
};

union MSG_RESP_TRIGGERGIFT_UPDATE {
    RECORD(736, 1955);
    AT(4, u8 trigger);
    AT(8, TriggerGiftInfo pack);
};

void RequestTriggerGiftInfo();
void RequestTriggerGiftBuy(int pack, int button);
void RequestTriggerGiftLack(int id, int lack);  // id: of the missing thing
void RequestOpTagSignIn(int entry);             // entry: one of the days to sign in on

union MSG_REQUEST_TRIGGERGIFTBUY {
    RECORD(11, 1952);
    AT(8, u16 pack; u8 button);
};

union MSG_REQUEST_TRIGGERGIFTLACK {
    RECORD(13, 1956);
    AT(8, i32 id; u8 lack);
};

union MSG_REQUEST_OPTAGSIGNIN {
    RECORD(21, 6146);
    AT(20, u8 entry);
};
