#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The blessings of the alliance.
class ConsortiaResearchFrame : public FormBase {
  public:
    static inline Single<ConsortiaResearchFrame> m_pThis;
    void Show(bool) override { UnbuiltScreen("ConsortiaResearchFrame::Show"); }
    void Refresh() { Unbuilt("ConsortiaResearchFrame::Refresh"); }
    void Update(float) { Unbuilt("ConsortiaResearchFrame::Update"); }
    void RespDomainBuffUpgrade(int) { Unbuilt("ConsortiaResearchFrame::RespDomainBuffUpgrade"); }
};
