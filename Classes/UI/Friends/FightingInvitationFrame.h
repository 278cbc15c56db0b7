#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// An invitation to fight together.
class FightingInvitationFrame : public FormBase {
  public:
    static inline Single<FightingInvitationFrame> m_pThis;
    using FormBase::Show;
    void Show(bool) { UnbuiltScreen("FightingInvitationFrame::Show"); }
};
