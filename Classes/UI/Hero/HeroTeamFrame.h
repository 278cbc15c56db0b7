#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

union MSG_RESP_SETHEROLINEUP;
class FormBase;

// Sets line-ups.
class HeroTeamFrame : public BaseFrame {
  public:
    static inline Single<HeroTeamFrame> m_pThis;
    void Show(u16, FormBase*) { Unbuilt("HeroTeamFrame::Show"); }
    void ShowTeamDungeonTeam(FormBase*) { Unbuilt("HeroTeamFrame::ShowTeamDungeonTeam"); }
    void ShowUnchartedTeam() { Unbuilt("HeroTeamFrame::ShowUnchartedTeam"); }
    void RespMsgSetHeroLineup(MSG_RESP_SETHEROLINEUP*) { Unbuilt("HeroTeamFrame::RespMsgSetHeroLineup"); }
    void SaveFormation() { Unbuilt("HeroTeamFrame::SaveFormation"); }
    void BackFrame() { Unbuilt("HeroTeamFrame::BackFrame"); }
};
