// How much of a resource the player has, whether the player can pay with it, and whether more of it fits. Resources are
// numbered in several schemes: the player's own numbers (E_PlayerResType) and those of rewards are the common ones.
#pragma once
#include "Classes/DBC/ResInfo.h"

class BaseFrame;
struct PayInfo;
enum E_PayAlertType : int;
enum enumITEM_TYPE : i32;

std::string GetResIco(u16 type);
i64 GetResNumByResType(u16 type, bool withItems);  // withItems: also what items in the bag would give
i64 GetResNumByRewardType(const TypeResInfoBig& reward);
i64 GetResNum(int rewardType, int id);

bool IsPlayerResFull(u16 type, u32 amount);  // an amount of 0 counts as 1 here
u32 GetPlayerResFullNum(u16 type);           // the room that is left
bool IsPlayerResEnough(u16 type, u32 amount);
bool IsPlayerTypeResEnough(const TypeResInfoBig* cost);
bool IsPlayerTypeResEnough(const TypeResInfo* cost);
bool IsPlayerRewardTypeResFull(u8 rewardType, u32 amount);
bool IsPlayerRewardTypeResFull(const std::vector<TypeResInfoBig>& rewards);         // true: the player was told
bool IsPlayerRewardTypeResAndItemFull(const std::vector<TypeResInfoBig>& rewards);  // true: the player was told

// These convert to a player's resource type; 0: none.
u16 RewardTypeChangeResType(int rewardType);
u16 ItemGiftTypeChangeResType(int giftType);
u16 GetChangeResType(int code);

class Player_Res {
  public:
    static u16 ConvertResourcesItem2PlayerResType(int index);
    static u16 ConvertPopFrameType2PlayerResType(int kind);
    static enumITEM_TYPE GetItemTypeFromResType(u16 type);  // 999999: no item brings the resource

    struct ResItem {
        i32 type, amount;
    };
    static bool IsOwnResItem(const std::vector<ResItem>& needs);  // true: items in the bag could cover what is missing
    // These offer to cover what is missing; false: the player has enough, or nothing can be offered.
    static bool AlertSupplyWithItem(const std::vector<ResItem>& needs, BaseFrame* owner = nullptr);
    static bool AlertSupplyWithItemToType(const std::vector<ResItem>& needs, E_PayAlertType alert,
                                          const std::vector<int>& order, BaseFrame* owner = nullptr);
    static bool AlertSupplyWithPayInfo(const PayInfo& price, const std::vector<int>& order,
                                       BaseFrame* owner = nullptr);  // owner: the screen of a new building
};
