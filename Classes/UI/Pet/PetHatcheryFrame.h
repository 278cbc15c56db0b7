#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// Hatches pets.
class PetHatcheryFrame : public BaseFrame {
  public:
    static inline Single<PetHatcheryFrame> m_pThis;
    void RequestPetOpenEggByAds() { Unbuilt("PetHatcheryFrame::RequestPetOpenEggByAds"); }
    void RefreshAdsState() { Unbuilt("PetHatcheryFrame::RefreshAdsState"); }
    void Show() override { UnbuiltScreen("PetHatcheryFrame::Show"); }
};
