#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

struct ConsortiaLastBattleInfo;
struct MSG_RESP_RANKCONSORTIA_TEMP;

// Another alliance.
class ConsortiaNewViewFrame : public BaseFrame {
  public:
    static inline Single<ConsortiaNewViewFrame> m_pThis;
    using BaseFrame::Show;
    void Show(const MSG_RESP_RANKCONSORTIA_TEMP&, const ConsortiaLastBattleInfo&) {
        Unbuilt("ConsortiaNewViewFrame::Show");
    }
};
