#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "engine/Log.h"

// The friends.
class FriendFrame : public FormBase {
  public:
    static inline Single<FriendFrame> m_pThis;
};
