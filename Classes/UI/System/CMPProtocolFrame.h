#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The consent form.
class CMPProtocolFrame : public BaseFrame {
  public:
    static inline Single<CMPProtocolFrame> m_pThis;
    void showOnGameEnter(const std::array<std::string, 8>&) { Unbuilt("CMPProtocolFrame::showOnGameEnter"); }
};
