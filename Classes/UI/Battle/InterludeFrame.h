#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

class FormBase;

// The curtain between the city and a battle.
class InterludeFrame : public BaseFrame {
  public:
    static inline Single<InterludeFrame> m_pThis;
    void PlayStart(u32, FormBase*) { Unbuilt("InterludeFrame::PlayStart"); }  // seconds until the way back opens
    void PlayEnd(float) { Unbuilt("InterludeFrame::PlayEnd"); }
    void Update(float) { Unbuilt("InterludeFrame::Update"); }
    bool CheckIsBack() { return Unbuilt("InterludeFrame::CheckIsBack"); }
};
