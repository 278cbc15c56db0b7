#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Hatches pets.
class PetHatcheryFrame : public BaseFrame {
  public:
    static inline Single<PetHatcheryFrame> m_pThis;
    void RequestPetOpenEggByAds() { Unbuilt("PetHatcheryFrame::RequestPetOpenEggByAds"); }
    void Show() override { Unbuilt("PetHatcheryFrame::Show"); }
};
