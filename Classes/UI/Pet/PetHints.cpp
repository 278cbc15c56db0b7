// Hints of the growth guide about pets.
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/UI/Pet/PetPage.h"
#include "Classes/UI/Reward/GrowthHint.h"

// Lists two growth hints with their conditions: both need a built pet house, the first also a draw
// left, the second a pet that can be raised.
static bool canDraw() {
    return my<Player_Building>()->IsBuilt(Base_PetHouse) && Player_Pet::m_pThis->GetGashaponDraws() > 0;
}

static bool canRaiseAny() { return my<Player_Building>()->IsBuilt(Base_PetHouse) && CanRaiseAnyPet(); }

static const GrowthHint s_hints[] = {{1013, 70, canDraw}, {1014, 71, canRaiseAny}};
