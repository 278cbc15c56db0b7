#pragma once
#include "Classes/UI/Pet/PetPage.h"

// The attributes of a pet that the player doesn't have.
class HeroPetTrainPetInfoPropertySubFrame : public PetPage {
  public:
    static inline Single<HeroPetTrainPetInfoPropertySubFrame> m_pThis;
    HeroPetTrainPetInfoPropertySubFrame() : PetPage("HeroPetTrainPetInfoPropertySubFrame.xml") {}
    void Refresh(bool) override;
};
