/*
 * Describes a pet from its static data alone: a normal pet gets its attack and speed, a great one
 * a line on how it is obtained.
 */
#include "Classes/UI/Pet/HeroPetTrainPetInfoPropertySubFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"

void HeroPetTrainPetInfoPropertySubFrame::Refresh(bool) {
    constexpr int Variant = 113109, FromEvolution = 113100;
    const T_PetInfo* pet = IsShow() ? GetPetInfo() : nullptr;
    if (!pet) return;
    const bool isSuper = Player_Pet::IsSuperPet(pet->hero);
    Visible({{"#CanvasNormal", !isSuper}, {"#CanvasSuper", isSuper}});
    if (isSuper) {
        const SuperPetInfo* super = StaticDB::GetSuperPetInfo(pet->Id);
        // A great pet without an entry of its own gets the evolution text, as does one whose
        // Variation is zero.
        return TextId("#CanvasSuper.Label", super && super->Variation ? Variant : FromEvolution);
    }
    Get<D_HeroPropertyListBox>("#CanvasNormal.HeroPropertyListBox")
        ->SetDatas({{.attr = Attr_Attack, .value = pet->hero->Attack},
                    {.attr = Attr_MoveSpeed, .value = pet->hero->Move_Speed}});
}
