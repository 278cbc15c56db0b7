// What windows tell about a building's look: whether the player has it, and what it or its next level costs.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"

class Building;
class D_Canvas;
struct T_BuildSkinInfo;
struct T_BuildSkinLvlInfo;

struct BuildSkinOffer {
    enum State { CanGet, CanRise, Waits, Missing, IsHighest };  // in the order of the codex
    explicit BuildSkinOffer(const T_BuildSkinInfo& skin);
    bool CanPay() const { return held >= cost.amount; }

    const T_BuildSkinLvlInfo *owned, *next;  // null: the player lacks the look; it can't grow any more
    TypeResInfoBig cost;
    int held;
    State state;
};

bool IsBuildSkinWorn(const T_BuildSkinInfo& skin);
std::vector<T_HeroProperty> GetBuildSkinProperties(const BuildSkinOffer& offer);
// The level of the picture that shows the look. Null: the player hasn't built the building.
int GetBuildSkinPicture(const T_BuildSkinInfo& skin, const Building* building);
// A look in a list: the building in it, on a ground that is grey until the player has the look.
void FillSkinCell(D_Canvas& cell, const T_BuildSkinInfo& skin, const Building* building);
