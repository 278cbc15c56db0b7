#pragma once
#include "engine/Std.h"

class D_ItemNewCanvas;
class D_PetCanvas;
class D_TalentCanvas;
class Hero;

// Where a screen shows a fighter's skill, talents and the like; null: not at all. A tap on a cell explains what it
// shows.
struct PowerCells {
    D_PetCanvas* pet = nullptr;
    D_TalentCanvas *skill = nullptr, *talent = nullptr, *soulArms = nullptr;
    std::array<D_ItemNewCanvas*, 2> runes{};
    bool levelOnly = false;  // of the soul arms, without how far they can be raised
};

struct BossPowers {
    u16 skill = 0, talent = 0;
    std::array<u16, 2> runes{};
    u16 soulArmsSkill = 0;
    bool showsCap = false;  // also shows how far the soul arms can be raised
};

void ShowPowers(const PowerCells& cells, Hero& hero);
void ShowPowers(const PowerCells& cells, const BossPowers& boss);
