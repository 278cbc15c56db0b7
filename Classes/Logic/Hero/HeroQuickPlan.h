#pragma once
#include "Classes/DBC/ResInfo.h"

struct ResItemEx {
    i32 type;  // a player's resource type
    i64 amount;
};

// What quick growth costs for a hero, and how the player pays: first with items that stand for a resource, as few and
// as exactly as possible, then with the resource itself, if the server accepts that.
struct HeroQuickPlan {
    static constexpr u16 HeroExp = 26;
    static constexpr size_t MostItems = 30;  // the most items in one request

    std::vector<ResItemEx> needs;
    std::vector<ItemInfo> itemNeeds;

    void Cover(const std::array<u16, 2>& payable);  // payable: the resources with which the player may pay
    bool isEnough = false;
    std::vector<ItemInfo> items;
    std::array<i64, 2> paid{};       // amounts of the payable resources
    std::vector<ResItemEx> surplus;  // what the items give beyond the needs

  private:
    void _cover(const ResItemEx& need, const std::array<u16, 2>& payable);
};
