#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/UnbuiltScreen.h"

// The battle against the world boss.
class WorldBossOneBattleFrame : public BaseFrame {
  public:
    static inline Single<WorldBossOneBattleFrame> m_pThis;
    using BaseFrame::Show;
    void Show(BaseFrame*) { UnbuiltScreen("WorldBossOneBattleFrame::Show"); }
    void ClearData() { Unbuilt("WorldBossOneBattleFrame::ClearData"); }
    void Update(float) { Unbuilt("WorldBossOneBattleFrame::Update"); }
    void setBtnAttrCanvasEnable(bool) { Unbuilt("WorldBossOneBattleFrame::setBtnAttrCanvasEnable"); }
    void ResetBuildingSure() { Unbuilt("WorldBossOneBattleFrame::ResetBuildingSure"); }
    bool IsFighting() { return Unbuilt("WorldBossOneBattleFrame::IsFighting"); }
};
