#pragma once
#include "Classes/UI/Pet/PetPage.h"

// The skill of a pet that the player doesn't have, at its first level.
class HeroPetTrainPetInfoSkillSubFrame : public PetPage {
  public:
    static inline Single<HeroPetTrainPetInfoSkillSubFrame> m_pThis;
    HeroPetTrainPetInfoSkillSubFrame() : PetPage("HeroPetTrainPetInfoSkillSubFrame.xml") {}
    void Refresh(bool) override;

  private:
    void _initUI() override;
};
