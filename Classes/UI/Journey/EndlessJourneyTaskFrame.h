#pragma once
#include "Classes/UI/Common/FormBase.h"

class D_Canvas;
struct ExtBattleTask;

// The tasks of The endless journey. Some can also be done by watching a video.
class EndlessJourneyTaskFrame : public FormBase {
  public:
    static inline Single<EndlessJourneyTaskFrame> m_pThis;
    EndlessJourneyTaskFrame() : FormBase("EndlessJourneyTaskFrame.xml", Frame_Centred) {}
    int GetTaskId() const { return m_task; }  // the task for which a video is being watched

  private:
    void _initData() override;
    void _refresh(bool staysInPlace);
    void _showTask(D_Canvas& row, const ExtBattleTask& state);
    void _claim(int task);
    void _watch(int task);
    int m_task = 0;
};
