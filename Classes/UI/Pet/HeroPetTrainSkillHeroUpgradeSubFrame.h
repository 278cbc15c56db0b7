/*
 * Declares the page that feeds chosen heroes to a pet's skill. It replaces how the base page
 * gathers heroes, reacts to a tap and sends the choice.
 */
#pragma once
#include "Classes/UI/Pet/HeroPetTrainSkillExpUpgradeSubFrame.h"

// Raises a pet's skill with heroes, who are used up.
class HeroPetTrainSkillHeroUpgradeSubFrame : public PetSkillPage<HeroSkillHeroUpgradeSubFrame> {
  public:
    static inline Single<HeroPetTrainSkillHeroUpgradeSubFrame> m_pThis;
    HeroPetTrainSkillHeroUpgradeSubFrame() {
        m_question = E_AlertSimpleType{6};
        m_isPatient = false;
    }

  private:
    void _initUI() override;
    std::vector<HeroFood> _getFoods() override;
    void _onClickFood(size_t index) override;
    void _eatItems() override;
};
