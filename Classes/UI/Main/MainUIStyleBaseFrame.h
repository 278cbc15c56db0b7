#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

class GameFrame;
enum E_UpdatePlayerType : int;

// What a red dot of the main screen counts.
enum E_GameFrame_TipType : int { Tip_Achievements = 2, Tip_PropRoom = 5, Tip_Invitations = 10 };

// The buttons and panels of the main screen, within GameFrame.
class MainUIStyleBaseFrame : public BaseFrame {
  public:
    using BaseFrame::BaseFrame;
    virtual void SetGameFrame(GameFrame* frame) { m_gameFrame = frame; }
    virtual void InitShow() { Unbuilt("MainUIStyleBaseFrame::InitShow"); }
    virtual void ResetControl() { Unbuilt("MainUIStyleBaseFrame::ResetControl"); }
    virtual void ResetAll() { Unbuilt("MainUIStyleBaseFrame::ResetAll"); }
    virtual void SetText() { Unbuilt("MainUIStyleBaseFrame::SetText"); }
    virtual void Update(float) { Unbuilt("MainUIStyleBaseFrame::Update"); }
    virtual void UpdatePlayerInfoData(E_UpdatePlayerType, bool) {
        Unbuilt("MainUIStyleBaseFrame::UpdatePlayerInfoData");
    }
    virtual void RefreshTip(E_GameFrame_TipType, int) { Unbuilt("MainUIStyleBaseFrame::RefreshTip"); }
    virtual void ActivitiesButtonRefresh() { Unbuilt("MainUIStyleBaseFrame::ActivitiesButtonRefresh"); }
    virtual void PlayAchievementTaskCompleted(u8) { Unbuilt("MainUIStyleBaseFrame::PlayAchievementTaskCompleted"); }
    virtual void PlayNobilityChangeCompleted(i8) { Unbuilt("MainUIStyleBaseFrame::PlayNobilityChangeCompleted"); }
    virtual bool IsRefreshTipBtnShow() { return Unbuilt("MainUIStyleBaseFrame::IsRefreshTipBtnShow"); }
    virtual void TriggerAttackButton() { Unbuilt("MainUIStyleBaseFrame::TriggerAttackButton"); }
    bool IsShowComplete() const { return m_showComplete; }
    bool IsNobilityEffectPlaying() const { return m_nobilityEffect != -1; }

  protected:
    GameFrame* m_gameFrame = nullptr;
    bool m_showComplete = false;
    int m_nobilityEffect = -1;  // -1: none plays
};
