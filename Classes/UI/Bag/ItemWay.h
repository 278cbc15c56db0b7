// Where the bag leads for an item that is used elsewhere. A row says what the way needs, and what it opens:
//   static const ItemWays s_ways({{{121}, {.leaves = true, .open = [](auto&) { PlunderNewFrame::m_pThis->Show(); }}}});
#pragma once
#include "Classes/Logic/Game/Features.h"

class Hero;
struct T_ItemInfo;

struct ItemWay {
    GameFeatureType feature{};  // the feature must be open; the check tells the player what it needs
    u16 building = 0;
    int unbuilt = 0;                                     // text for players who lack the building
    bool (*isOpen)() = nullptr;                          // false: tells the player why
    bool (*isWanted)(const T_ItemInfo& item) = nullptr;  // false: the bag offers no way
    bool leaves = false;                                 // the bag closes first, because it would cover the new screen
    void (*open)(const T_ItemInfo& item) = nullptr;
};

class ItemWays {
  public:
    ItemWays(std::initializer_list<std::pair<std::vector<int>, ItemWay>> ways);  // by types of items
    static const ItemWay* Find(int itemType);  // null: items of that type lead nowhere
};

void FollowItem(const T_ItemInfo& item);
bool CanFollowItem(const T_ItemInfo& item);  // true if the player can use the item now

// ---- shared by several ways
Hero* FindBestHero(const std::function<bool(Hero&)>& suits);  // null: no hero suits
void ShowHeroTalents();                                       // for the best hero
void ShowSoulArmsSkills();
