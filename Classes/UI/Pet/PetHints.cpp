// What the growth guide says about pets.
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Reward/GrowthHint.h"

constexpr u16 PetHouse = 77;

static bool canDraw() {
    return my<Player_Building>()->IsBuilt(PetHouse) && Player_Pet::m_pThis->HasGashaponInfo() &&
           Player_Pet::m_pThis->GetGashaponDraws() > 0;
}

static bool canRaiseAny() {
    int percent = 0;
    std::string text;
    return my<Player_Building>()->IsBuilt(PetHouse) &&
           std::ranges::any_of(GetMainPlayer()->GetPetList(),
                               [&](const auto& pet) { return Player_Pet::GetPetUpLvInfo(pet.second, percent, text); });
}

static const GrowthHint s_hints[] = {{1013, 70, canDraw}, {1014, 71, canRaiseAny}};
