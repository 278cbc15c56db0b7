#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Dungeons for a team.
class TeamDungeonFrame : public BaseFrame {
  public:
    static inline Single<TeamDungeonFrame> m_pThis;
    void DoCloseClick() { Unbuilt("TeamDungeonFrame::DoCloseClick"); }
    void ShowFrameEx() { Unbuilt("TeamDungeonFrame::ShowFrameEx"); }
};
