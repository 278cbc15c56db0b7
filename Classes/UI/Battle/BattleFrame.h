#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"
class Hero;
enum E_UpdatePlayerType : int;

// What stands over a battle.
class BattleFrame : public BaseFrame {
  public:
    static inline Single<BattleFrame> m_pThis;
    void RequestFinishBattle() { Unbuilt("BattleFrame::RequestFinishBattle"); }
    void SetDamageStar(int, int) { Unbuilt("BattleFrame::SetDamageStar"); }
    void UpdateUserPlaceInfoMgr(float) { Unbuilt("BattleFrame::UpdateUserPlaceInfoMgr"); }
    bool IsMultiPveAllHeroDead() { return Unbuilt("BattleFrame::IsMultiPveAllHeroDead"); }
    void Update(float) { Unbuilt("BattleFrame::Update"); }
    void UpdatePlayerInfoData(E_UpdatePlayerType, bool) { Unbuilt("BattleFrame::UpdatePlayerInfoData"); }
    void UpdatePlayerStorage(E_UpdatePlayerType, bool) { Unbuilt("BattleFrame::UpdatePlayerStorage"); }
    void RefreshPlunderCoin() { Unbuilt("BattleFrame::RefreshPlunderCoin"); }
    bool HasReport() { return Unbuilt("BattleFrame::HasReport"); }
    void SetStatus(int) { Unbuilt("BattleFrame::SetStatus"); }
    int GetStatus() { return Unbuilt("BattleFrame::GetStatus"); }  // 2: whoever falls now is lost
    void HeroDead(int) { Unbuilt("BattleFrame::HeroDead"); }
    void BattleHeroDead(int, bool) { Unbuilt("BattleFrame::BattleHeroDead"); }  // of the other side
    void SendSoldierByFps(int, int, int, int) { Unbuilt("BattleFrame::SendSoldierByFps"); }  // kind, id, x, y
    void PushBuff(int, int) { Unbuilt("BattleFrame::PushBuff"); }
    void CheckBattle(bool) { Unbuilt("BattleFrame::CheckBattle"); }
    void UpdateRob() { Unbuilt("BattleFrame::UpdateRob"); }
    void InitBattleHero(const std::vector<Hero*>&) { Unbuilt("BattleFrame::InitBattleHero"); }
    void BattleReplayBegin() { Unbuilt("BattleFrame::BattleReplayBegin"); }
};
