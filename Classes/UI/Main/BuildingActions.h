// The actions of the buttons below the selected building.
#pragma once
#include "Classes/Logic/Payment/PayInfo.h"
#include "Classes/UI/Main/E_BtnFuncType.h"

class Building;
struct BuildingLevel;

void DoBuildingAction(E_BtnFuncType function, Building* building);

// Raises all selected walls that may have a next level.
struct WallUpgrade {
    std::vector<i32> walls;  // ids
    i32 amount = 0, amountOfAll = 0;
    E_PayInfoType type = Pay_Money;
    const BuildingLevel* missing = nullptr;  // what the other walls need first
};
WallUpgrade GetWallUpgrade();
