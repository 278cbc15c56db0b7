#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

struct ConsortiaLastBattleInfo;
struct MSG_RESP_RANKCONSORTIA_TEMP;

// Another alliance.
class ConsortiaNewViewFrame : public BaseFrame {
  public:
    static inline Single<ConsortiaNewViewFrame> m_pThis;
    using BaseFrame::Show;
    void Show(const MSG_RESP_RANKCONSORTIA_TEMP&, const ConsortiaLastBattleInfo&) {
        UnbuiltScreen("ConsortiaNewViewFrame::Show");
    }
};
