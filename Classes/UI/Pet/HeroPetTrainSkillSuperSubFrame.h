#pragma once
#include "Classes/UI/Pet/PetPage.h"

// Raises the skill of a great pet, a level at a time.
class HeroPetTrainSkillSuperSubFrame : public PetPage {
  public:
    static inline Single<HeroPetTrainSkillSuperSubFrame> m_pThis;
    HeroPetTrainSkillSuperSubFrame() : PetPage("HeroPetTrainSkillSuperSubFrame.xml") {}
    void Refresh(bool) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _onClickButtonUpgrade();
    void _onClickCanvasSkill();
    void _playSkillSub(u16 effect);
};
