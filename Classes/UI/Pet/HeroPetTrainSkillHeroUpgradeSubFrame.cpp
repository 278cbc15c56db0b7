#include "Classes/UI/Pet/HeroPetTrainSkillHeroUpgradeSubFrame.h"

#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroGrowth.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/PetHandler.h"
#include "Classes/UI/Pet/HeroPetTrainFrame.h"

void HeroPetTrainSkillHeroUpgradeSubFrame::_initUI() {
    Click("#ButtonItem", [this] { _openOther(PetTrain_Skill); });
}

// Leaves out heroes who serve somewhere, or wear something that would be lost.
std::vector<HeroFood> HeroPetTrainSkillHeroUpgradeSubFrame::_getFoods() {
    std::vector<HeroFood> foods = PetSkillPage::_getFoods();
    std::erase_if(foods, [](const HeroFood& food) {
        return !my<Player_HeroGrowth>()->IsCanDevour(GetMainPlayer()->GetHeroById(int(food.id)));
    });
    return foods;
}

// A second tap takes the hero out again, also when the others lead to the highest level.
void HeroPetTrainSkillHeroUpgradeSubFrame::_onClickFood(size_t index) {
    m_foods[index].chosen ? _delItem(index, 1) : _addItem(index, 1);
}

void HeroPetTrainSkillHeroUpgradeSubFrame::_eatItems() {
    std::vector<u32> heroes;
    for (size_t index : m_places.GetAll()) heroes.push_back(m_foods[index].id);
    RequestPetSkillUpGrade(m_hero->baseId, heroes);
}
