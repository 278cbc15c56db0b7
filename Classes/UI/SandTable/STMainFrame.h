#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

enum E_UpdatePlayerType : int;

// The sand table.
class STMainFrame : public BaseFrame {
  public:
    static inline Single<STMainFrame> m_pThis;
    void ResetControl() { Unbuilt("STMainFrame::ResetControl"); }
    void RefreshTipBtn(bool) { Unbuilt("STMainFrame::RefreshTipBtn"); }
    void UpdatePlayerInfoData(E_UpdatePlayerType, bool) { Unbuilt("STMainFrame::UpdatePlayerInfoData"); }
    void RefreshHeroTeamNum() { Unbuilt("STMainFrame::RefreshHeroTeamNum"); }
};
