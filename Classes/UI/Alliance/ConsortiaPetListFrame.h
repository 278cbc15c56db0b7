#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

union MSG_RESP_PET_EGG_HELPSPEED;
union MSG_RESP_PET_EGG_PUBLISH_SPEEDHELP;
union MSG_RESP_PET_EGG_SELFHELPSPEED;
union MSG_RESP_PET_EGG_SPEEDHELPINFO;

// Pet eggs that the alliance hatches together.
class ConsortiaPetListFrame : public BaseFrame {
  public:
    static inline Single<ConsortiaPetListFrame> m_pThis;
    void RespRespPetEggPublishSpeedHelp(MSG_RESP_PET_EGG_PUBLISH_SPEEDHELP*) {
        Unbuilt("ConsortiaPetListFrame::RespRespPetEggPublishSpeedHelp");
    }
    void RespPetEggSpeedHelp(MSG_RESP_PET_EGG_SELFHELPSPEED*) { Unbuilt("ConsortiaPetListFrame::RespPetEggSpeedHelp"); }
    void RespPetEggOtherSpeedHelp(MSG_RESP_PET_EGG_HELPSPEED*) {
        Unbuilt("ConsortiaPetListFrame::RespPetEggOtherSpeedHelp");
    }
    void Update(float) { Unbuilt("ConsortiaPetListFrame::Update"); }
    void RefreshHatchInfo() { Unbuilt("ConsortiaPetListFrame::RefreshHatchInfo"); }
    void RespHelpInfoList(MSG_RESP_PET_EGG_SPEEDHELPINFO*) { Unbuilt("ConsortiaPetListFrame::RespHelpInfoList"); }
};
