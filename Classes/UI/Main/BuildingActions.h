// The actions of the buttons below the selected building.
#pragma once
#include "Classes/Logic/Payment/PayInfo.h"
#include "Classes/UI/Main/E_BtnFuncType.h"

class Building;

void DoBuildingAction(E_BtnFuncType function, Building* building);

// Raises all selected walls that have a next level.
struct WallUpgrade {
    std::vector<i32> walls;  // ids
    i32 amount = 0;          // total price
    E_PayInfoType type = Pay_Money;
};
WallUpgrade GetWallUpgrade();
