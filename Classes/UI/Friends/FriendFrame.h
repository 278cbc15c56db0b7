#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "engine/Log.h"

// The friends.
class FriendFrame : public FormBase {
  public:
    static inline Single<FriendFrame> m_pThis;
    using FormBase::Show;
    void Show(bool) { Unbuilt("FriendFrame::Show"); }
    int GetApplicationCount() { return Unbuilt("FriendFrame::GetApplicationCount"); }
};
