#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

enum E_UpdatePlayerType : int;

// The sand table.
class STMainFrame : public BaseFrame {
  public:
    static inline Single<STMainFrame> m_pThis;
    void UpdatePlayerInfoData(E_UpdatePlayerType, bool) { Unbuilt("STMainFrame::UpdatePlayerInfoData"); }
    void RefreshHeroTeamNum() { Unbuilt("STMainFrame::RefreshHeroTeamNum"); }
};
