/*
 * Answers questions about protectors and signs from the levels of the hero camps and from fixed
 * tables, without touching the state of a Player_Camp.
 */
#include "Classes/Logic/CampDungeon/Player_Camp.h"

#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/Logic/Game/GameInstanceManager.h"
#include "Classes/Logic/Hero/Player_HeroCamps.h"

bool Player_Camp::IsCampProtectorActive() {
    return std::ranges::any_of(std::array<u8, 5>{1, 2, 3, 4, 5},
                               [](u8 camp) { return my<Player_HeroCamps>()->GetProtectorLvl(camp); });
}

CampProtector Player_Camp::GetProtector(const std::vector<Hero*>& heroes) {
    const T_HeroCampLvlInfo* level = GameInstanceManager::GetProtectorData(heroes);
    if (!level) return {};
    // The level is the entry's place in its camp's vector, counted from 1: the third entry gives
    // 3. So 0 stays free for "no protector".
    const int number = int(level - level->camp->levels.data()) + 1;
    return {number, level->camp->Icon_s, level->camp->EffectId};
}

int Player_Camp::GetImgResByTypeId(u8 camp) {
    constexpr int Signs[] = {44, 45, 46, 130, 131};
    // Camps 0 and 6 both get the first sign.
    return camp >= 1 && camp <= std::size(Signs) ? Signs[camp - 1] : Signs[0];
}
