// Where an item leads that isn't used in the bag. A row says what has to be, and what opens then:
//   static const ItemWays s_ways({{{121}, {.leaves = true, .open = [](auto&) { PlunderNewFrame::m_pThis->Show(); }}}});
#pragma once
#include "engine/Std.h"

class Hero;
struct T_ItemInfo;

struct ItemWay {
    int feature = 0;  // that has to be open; the check says what it needs
    u16 building = 0;
    int unbuilt = 0;                                     // what is said without the building
    bool (*isOpen)() = nullptr;                          // says why it isn't
    bool (*isWanted)(const T_ItemInfo& item) = nullptr;  // otherwise the bag offers no way
    bool leaves = false;                                 // the bag closes first, or it would cover what opens
    void (*open)(const T_ItemInfo& item) = nullptr;
};

class ItemWays {
  public:
    ItemWays(std::initializer_list<std::pair<std::vector<int>, ItemWay>> ways);  // by types of items
    static const ItemWay* Find(int itemType);                                    // null: it leads nowhere
};

void FollowItem(const T_ItemInfo& item);
bool CanFollowItem(const T_ItemInfo& item);  // something waits for it now

// ---- for several ways
Hero* FindBestHero(const std::function<bool(Hero&)>& suits);  // null: nobody does
void ShowHeroTalents();                                       // of the best hero
void ShowSoulArmsSkills();
