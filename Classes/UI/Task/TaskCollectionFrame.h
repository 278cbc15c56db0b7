#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The collected tasks.
class TaskCollectionFrame : public BaseFrame {
  public:
    static inline Single<TaskCollectionFrame> m_pThis;
    void SetFinishedByAds() { Unbuilt("TaskCollectionFrame::SetFinishedByAds"); }
    void DoQuickFinishTaskByAds() { Unbuilt("TaskCollectionFrame::DoQuickFinishTaskByAds"); }
};
