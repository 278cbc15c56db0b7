#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Evolves pets.
class PetEvolutionFrame : public BaseFrame {
  public:
    static inline Single<PetEvolutionFrame> m_pThis;
    void ClearData() { Unbuilt("PetEvolutionFrame::ClearData"); }
    void Show() override { UnbuiltScreen("PetEvolutionFrame::Show"); }
};
