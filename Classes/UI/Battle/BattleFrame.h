#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"
enum E_UpdatePlayerType : int;

// What stands over a battle.
class BattleFrame : public BaseFrame {
  public:
    static inline Single<BattleFrame> m_pThis;
    void RequestFinishBattle() { Unbuilt("BattleFrame::RequestFinishBattle"); }
    void SetDamageStar(int, int) { Unbuilt("BattleFrame::SetDamageStar"); }
    int GetPlayState() { return Unbuilt("BattleFrame::GetPlayState"); }
    void UpdateUserPlaceInfoMgr(float) { Unbuilt("BattleFrame::UpdateUserPlaceInfoMgr"); }
    bool IsMultiPveAllHeroDead() { return Unbuilt("BattleFrame::IsMultiPveAllHeroDead"); }
    void Update(float) { Unbuilt("BattleFrame::Update"); }
    void UpdatePlayerInfoData(E_UpdatePlayerType, bool) { Unbuilt("BattleFrame::UpdatePlayerInfoData"); }
    void UpdatePlayerStorage(E_UpdatePlayerType, bool) { Unbuilt("BattleFrame::UpdatePlayerStorage"); }
    void RefreshPlunderCoin() { Unbuilt("BattleFrame::RefreshPlunderCoin"); }
    bool HasReport() { return Unbuilt("BattleFrame::HasReport"); }
    void SetStatus(int) { Unbuilt("BattleFrame::SetStatus"); }
    int SendSoldier(int*, int*) { return Unbuilt("BattleFrame::SendSoldier"); }  // the place may move
    void MagicPlayBegin(int) { Unbuilt("BattleFrame::MagicPlayBegin"); }
    void MagicPlayEnd() { Unbuilt("BattleFrame::MagicPlayEnd"); }
};
