// The great forge, an event: weapons grow in nine places, and other players buy them.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Net/NetCenter/MiniGameRecords.h"

// Both sizes are part of the wire layout: changing either one moves the fields that follow the
// arrays.
constexpr int ForgePlaces = 9, ForgeWeapons = 6;
struct WIRE ForgeMaterials {
    u16 counts[ForgeWeapons];
};

// Eight bytes each, so the nine places in MSG_RESP_AC_FORGE_INFO fill 40 to 111 and the purchases
// begin at 112.
struct WIRE ForgeWeaponBuilding {
    u32 seconds;
    u8 weapon, filler[3];  // weapon 0: the place is free
};

union MSG_RESP_AC_FORGE_INFO {
    RECORD(240, 6530);
    AT(4, u32 seconds; i64 owner; u32 currency; u16 tokens, hammers; ForgeMaterials materials;
       u8 activity, state, isSeen);
    AT(40, std::array<ForgeWeaponBuilding, ForgePlaces> places; std::array<ActivityGift, 40> purchases;
       std::array<ActivityGift, 20> gifts; u8 purchaseCount, giftCount, hasTask);
};

struct WIRE ForgeTaskProgress {
    u8 task, progress;
};

union MSG_RESP_ACFORGE_TASKINFO {
    RECORD(136, 6534);
    AT(4, u32 seconds; i64 user);
    // Six tasks of 2 bytes fill 96 to 107, right up to tokens at 108. Their count comes later in
    // the record, at 129.
    LIST(96, ForgeTaskProgress, 6, tasks, count);
    AT(108, u16 tokens, hammers; ForgeMaterials materials);
    AT(129, u8 count, done, hasTask);
};

union MSG_RESP_ACFORGE_BUILDING_WEAPON {
    RECORD(40, 6536);
    AT(4, u8 result);
    AT(6, u8 work, place);
    AT(16, ForgeWeaponBuilding building; ForgeMaterials materials; u16 hammers; u8 isSeen);
};

union MSG_RESP_ACFORGE_BUY {
    RECORD(180, 6542);
    AT(4, u8 result, kind, id, bought);
    AT(176, u32 currency);
};

struct WIRE ForgeWeapon {
    u16 price, held;
    u8 id, filler;
};

union MSG_RESP_ACFORGE_WEAPONINFO {
    RECORD(64, 6532);
    AT(4, u32 seconds);  // until prices change
    // Six weapons of 6 bytes fill 16 to 51, which puts tokens at 52 and result at 54.
    AT(16, std::array<ForgeWeapon, ForgeWeapons> weapons; u16 tokens; u8 result);
    AT(56, u8 isRefreshed, isFree);  // isFree: the next refresh
};

// An offer takes 48 bytes, 4 of them for HeadInfo, so ten offers from 16 end right before count at
// 496.
struct WIRE ForgeOffer {
    i64 user;
    std::array<char, 32> name;
    HeadInfo head;
    u16 price;
    u8 filler[2];
};

union MSG_RESP_ACFORGE_WEAPON_PRICE {
    RECORD(504, 6538);
    AT(4, u16 price);  // the smith's price
    AT(7, u8 weapon; i64 smith);
    LIST(16, ForgeOffer, 10, offers, count);
    AT(496, u8 count, result);
};

union MSG_RESP_ACFORGE_WEAPON_SELL {
    RECORD(32, 6540);
    AT(6, u16 left);
    AT(20, u32 currency; u8 result);
    AT(26, u8 weapon);
};

// Why the forge refuses a request.
enum E_ForgeResult : u8 {
    Forge_Done,
    Forge_Over = 2,
    Forge_TooLittle,
    Forge_PricesChanged,  // when selling
    // The same value as Forge_PricesChanged, so the number alone does not tell them apart: read it
    // by the answer it came in, 6540 for a sale or 6542 for a purchase. One switch cannot have a
    // case for both. Forge_MailboxFull goes on from here and is 5.
    Forge_SoldOut = 4,    // when buying
    Forge_MailboxFull
};

enum E_ForgeWork : u8 { ForgeWork_Begin, ForgeWork_FinishNow, ForgeWork_Collect };
enum E_ForgeGoods : u8 { ForgeGoods_Shop, ForgeGoods_Gift };

void RequestAcForgeWeaponInfo(int refreshes, int paysWithToken);  // asks for the weapons' prices
void RequestAcForgeTaskInfo(int claims, int task);
void RequestAcForgeBuilding(E_ForgeWork work, int place, int weapon);
void RequestAcForgeWeaponPrice(int weapon);  // asks for the weapon's buyers
void RequestAcForgeWeaponSell(i64 buyer, int weapon, int price, int count);
void RequestAcForgeBuy(int count, E_ForgeGoods kind, int goods);

union MSG_REQUEST_ACFORGEWEAPONINFO {
    RECORD(19, 6531);
    AT(17, u8 refreshes, paysWithToken);
};

union MSG_REQUEST_ACFORGETASKINFO {
    RECORD(19, 6533);
    AT(17, u8 claims, task);
};

// The record has place before work, while RequestAcForgeBuilding takes work first. Designated
// initializers must keep the record's order.
union MSG_REQUEST_ACFORGEBUILDING {
    RECORD(20, 6535);
    AT(17, u8 place, work, weapon);
};

// Only weapon is named, but the record is 745 bytes long all the same.
union MSG_REQUEST_ACFORGEWEAPONPRICE {
    RECORD(745, 6537);
    AT(17, u8 weapon);
};

// filler24 is named after its offset: it puts weapon at 25, price at 26 and count at 28, which
// ends the record at 30.
union MSG_REQUEST_ACFORGEWEAPONSELL {
    RECORD(30, 6539);
    AT(16, i64 buyer; u8 filler24, weapon; u16 price, count);
};

union MSG_REQUEST_ACFORGEBUY {
    RECORD(28, 6541);
    AT(24, u16 count; u8 kind, goods);
};
