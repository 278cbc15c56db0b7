#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"
union MSG_RESP_FLAME_HERO_INFO;

// The holy fire.
class HolyFireFrame : public BaseFrame {
  public:
    static inline Single<HolyFireFrame> m_pThis;
    int GetTab() { return Unbuilt("HolyFireFrame::GetTab"); }
    int GetStage() { return Unbuilt("HolyFireFrame::GetStage"); }  // from 5 on it is over
    bool IsAllyHero(int) { return Unbuilt("HolyFireFrame::IsAllyHero"); }
    void Server_RespFlameHeroInfo(const MSG_RESP_FLAME_HERO_INFO*) {
        Unbuilt("HolyFireFrame::Server_RespFlameHeroInfo");
    }
    u8 GetLevelIndex() { return Unbuilt("HolyFireFrame::GetLevelIndex"); }
};
