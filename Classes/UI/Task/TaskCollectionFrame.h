#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"
union MSG_RESP_UPDATEBATTLETASK;

// The collected tasks.
class TaskCollectionFrame : public BaseFrame {
  public:
    static inline Single<TaskCollectionFrame> m_pThis;
    void SetFinishedByAds() { Unbuilt("TaskCollectionFrame::SetFinishedByAds"); }
    void DoQuickFinishTaskByAds() { Unbuilt("TaskCollectionFrame::DoQuickFinishTaskByAds"); }
    void Update() { Unbuilt("TaskCollectionFrame::Update"); }
    int GetClaimedMainTask() { return Unbuilt("TaskCollectionFrame::GetClaimedMainTask"); }  // the last one
    int GetTab() { return Unbuilt("TaskCollectionFrame::GetTab"); }
    void RefreshCollection(int tab);
    void RefreshMainTask(int) { Unbuilt("TaskCollectionFrame::RefreshMainTask"); }
    bool GetUnclaimedTaskCompleted();
    void SetTaskScollEnble(bool) { Unbuilt("TaskCollectionFrame::SetTaskScollEnble"); }
    void RefreshRewardTask() { Unbuilt("TaskCollectionFrame::RefreshRewardTask"); }
    bool CanUseRefreshCDCard() { return Unbuilt("TaskCollectionFrame::CanUseRefreshCDCard"); }
    int GetRefreshWait() { return Unbuilt("TaskCollectionFrame::GetRefreshWait"); }  // seconds
    void NoticeBrandEffect() { Unbuilt("TaskCollectionFrame::NoticeBrandEffect"); }
    void SetExtBattletaskInfo(const char*) { Unbuilt("TaskCollectionFrame::SetExtBattletaskInfo"); }
    void RemainTimeTaskAward(const char*) { Unbuilt("TaskCollectionFrame::RemainTimeTaskAward"); }
    void UpdateBattleTaskInfo(MSG_RESP_UPDATEBATTLETASK*) { Unbuilt("TaskCollectionFrame::UpdateBattleTaskInfo"); }
    void DoDonateResource(int) { Unbuilt("TaskCollectionFrame::DoDonateResource"); }
    void DoGoOpenRewardTask() { Unbuilt("TaskCollectionFrame::DoGoOpenRewardTask"); }
};
