#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"
union MSG_RESP_FINISHBATTLE;
union MSG_RESP_FLAME_PLUNDER_BATTLE;

// A battle for the holy fire.
class HolyFireBattleFrame : public BaseFrame {
  public:
    static inline Single<HolyFireBattleFrame> m_pThis;
    void RequestFinishBattle() { Unbuilt("HolyFireBattleFrame::RequestFinishBattle"); }
    int GetPlayState() { return Unbuilt("HolyFireBattleFrame::GetPlayState"); }
    bool SendSoldier(int*, int*) { return Unbuilt("HolyFireBattleFrame::SendSoldier"); }  // the place may move
    bool IsFighting() { return Unbuilt("HolyFireBattleFrame::IsFighting"); }
    void Server_RespFlamePlunderBattle(const MSG_RESP_FLAME_PLUNDER_BATTLE*) {
        Unbuilt("HolyFireBattleFrame::Server_RespFlamePlunderBattle");
    }
    void SendBuffNode(u32, u32) { Unbuilt("HolyFireBattleFrame::SendBuffNode"); }
    void HeroDead(int) { Unbuilt("HolyFireBattleFrame::HeroDead"); }
    void ShowResult(const MSG_RESP_FINISHBATTLE*) { Unbuilt("HolyFireBattleFrame::ShowResult"); }  // and closes
};
