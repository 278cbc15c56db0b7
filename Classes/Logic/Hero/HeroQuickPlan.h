#pragma once
#include "Classes/DBC/ResInfo.h"

struct ResItemEx {
    i32 type;  // of the player's resources
    i64 amount;
};

// What a hero's quick rise takes, and what the player gives for it: items that stand for a resource first, as few and
// as exactly as they go, and then what he has of the resource itself, if the server takes that.
struct HeroQuickPlan {
    static constexpr u16 HeroExp = 26, DungeonStars = 13;  // the stars are only needed, not paid
    static constexpr size_t MostItems = 30;                // in a request

    std::vector<ResItemEx> needs;
    std::vector<ItemInfo> itemNeeds;

    void Cover(const std::array<u16, 2>& payable);  // the resources of which he may give
    bool isEnough = false;
    std::vector<ItemInfo> items;
    std::array<i64, 2> paid{};       // of these resources
    std::vector<ResItemEx> surplus;  // that the items give beyond the needs

  private:
    void _cover(const ResItemEx& need, const std::array<u16, 2>& payable);
};
