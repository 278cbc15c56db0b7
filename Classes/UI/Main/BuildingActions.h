// What the buttons below the selected building do.
#pragma once
#include "Classes/Logic/Payment/PayInfo.h"
#include "Classes/UI/Main/E_BtnFuncType.h"

class Building;

void DoBuildingAction(E_BtnFuncType function, Building* building);

// The next level of all selected walls that can have one.
struct WallUpgrade {
    std::vector<i32> walls;  // ids
    i32 amount = 0;          // for all of them
    E_PayInfoType type = Pay_Money;
};
WallUpgrade GetWallUpgrade();
