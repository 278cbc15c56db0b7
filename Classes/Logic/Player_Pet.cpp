/*
 * Builds the picture paths for pet eggs and for the frames around pets.
 */
#include "Classes/Logic/Player_Pet.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/FormatText.h"

std::string Player_Pet::GetPetEggResourse(int kind) {
    // Files count from 0, so kind 3 gives b_egg2.png; other kinds give an empty path.
    return kind >= 1 && kind <= 3 ? FormatText("ui/res/Pet/b_egg%d.png", {kind - 1}) : "";
}

std::string Player_Pet::GetPetFrameFile(u16 pet) {
    constexpr int SuperPet = 100, Purple = 2;
    const T_HeroInfo* info = StaticDB::GetHeroInfo(pet);
    // 1 is the plain frame, also for an unknown pet; purple adds 1 and a super pet 2, so both
    // together give 4.
    const int frame = info ? 1 + 2 * (info->Awake == SuperPet) + (info->Quality == Purple) : 1;
    return FormatText("ui/res/HeroNew/pet_icon_0%d.png", {frame});
}
