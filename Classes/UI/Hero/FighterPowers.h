#pragma once
#include "engine/Std.h"

class D_ItemNewCanvas;
class D_PetCanvas;
class D_TalentCanvas;
class Hero;

// Where a screen shows what a fighter can do; null: it doesn't. A tap on a cell tells more.
struct PowerCells {
    D_PetCanvas* pet = nullptr;
    D_TalentCanvas *skill = nullptr, *talent = nullptr, *soulArms = nullptr;
    std::array<D_ItemNewCanvas*, 2> runes{};
};

struct BossPowers {
    u16 skill = 0, talent = 0;
    std::array<u16, 2> runes{};
    u16 soulArmsSkill = 0;
    bool showsCap = false;  // how far the soul arms can be raised
};

void ShowPowers(const PowerCells& cells, Hero& hero);
void ShowPowers(const PowerCells& cells, const BossPowers& boss);
