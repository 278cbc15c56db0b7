#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The friends.
class FriendFrame : public FormBase {
  public:
    static inline Single<FriendFrame> m_pThis;
    using FormBase::Show;
    void Show(bool) { UnbuiltScreen("FriendFrame::Show"); }
    int GetApplicationCount() { return Unbuilt("FriendFrame::GetApplicationCount"); }
};
