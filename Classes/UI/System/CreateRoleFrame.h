#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Asks a new player for a name.
class CreateRoleFrame : public BaseFrame {
  public:
    static inline Single<CreateRoleFrame> m_pThis;
};
