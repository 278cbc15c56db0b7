#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Dungeons for a team.
class TeamDungeonFrame : public BaseFrame {
  public:
    static inline Single<TeamDungeonFrame> m_pThis;
    void RespInitdailyData() { Unbuilt("TeamDungeonFrame::RespInitdailyData"); }
    void DoCloseClick() { Unbuilt("TeamDungeonFrame::DoCloseClick"); }
    void ShowFrameEx() { Unbuilt("TeamDungeonFrame::ShowFrameEx"); }
    void Update(float) { Unbuilt("TeamDungeonFrame::Update"); }
    void RefreshInviteButton() { Unbuilt("TeamDungeonFrame::RefreshInviteButton"); }
    void RefreshHeroTeamNum() { Unbuilt("TeamDungeonFrame::RefreshHeroTeamNum"); }
    void RefreshExTeamDungeonNum() { Unbuilt("TeamDungeonFrame::RefreshExTeamDungeonNum"); }
    void ReflashHeroMarkInfo() { Unbuilt("TeamDungeonFrame::ReflashHeroMarkInfo"); }
    void ForgetLocalData() { Unbuilt("TeamDungeonFrame::ForgetLocalData"); }
};
