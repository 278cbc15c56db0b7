#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

union MSG_RESP_PET_EGG_PUBLISH_SPEEDHELP;

// Pet eggs that the alliance hatches together.
class ConsortiaPetListFrame : public BaseFrame {
  public:
    static inline Single<ConsortiaPetListFrame> m_pThis;
    void RespRespPetEggPublishSpeedHelp(MSG_RESP_PET_EGG_PUBLISH_SPEEDHELP*) {
        Unbuilt("ConsortiaPetListFrame::RespRespPetEggPublishSpeedHelp");
    }
};
