#pragma once
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"

// The smithy may still be under construction. Without one, the player is told so.
inline bool HasSmithy() {
    constexpr int NotBuilt = 160406;
    return !Refuse(!GetMainPlayer()->GetBuildingByBaseId(Base_Smithy), NotBuilt);
}
