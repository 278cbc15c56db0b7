#pragma once
#include "Classes/UI/Common/FormBase.h"

class D_Canvas;
struct ExtBattleTask;

// The tasks of the journey. Some are done by watching a video, too.
class EndlessJourneyTaskFrame : public FormBase {
  public:
    static inline Single<EndlessJourneyTaskFrame> m_pThis;
    EndlessJourneyTaskFrame() : FormBase("EndlessJourneyTaskFrame.xml", Frame_Centred) {}
    int GetTaskId() const { return m_task; }  // whose video is watched

  private:
    void _initData() override;
    void _refresh();
    void _showTask(D_Canvas& row, const ExtBattleTask& state);
    void _claim(int task);
    void _watch(int task);
    int m_task = 0;
};
