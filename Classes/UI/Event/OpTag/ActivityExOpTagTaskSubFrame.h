#pragma once
#include "Classes/UI/Event/OpTag/ActivityExOpTagBaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// A week of tasks, two a day. Finished tasks open boxes.
class ActivityExOpTagTaskSubFrame : public ActivityExOpTagBaseSubFrame {
  public:
    static inline Single<ActivityExOpTagTaskSubFrame> m_pThis;
    ActivityExOpTagTaskSubFrame() : ActivityExOpTagBaseSubFrame("ActivityExOpTagTaskSubFrame.xml") {}
    void Update(float seconds) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void Server_RespOpTagTaskData(const MSG_RESP_OP_TAG_TASK_DATA* message);
    void Server_RespOpTagTaskUpdate(const MSG_RESP_OP_TAG_TASK_UPDATE* message);

  private:
    void _initUI() override;
    void _draw() override;
    void _fillDay(D_Canvas& cell, int day);
    bool _selectDay(int day);
    void _drawTasks();
    void _drawBoxes();
    int _days() const { return std::min<int>(m_week.days, int(m_week.tasks.size())); }  // days that are open already
    int _boxes() const { return std::min<int>(m_week.boxCount, int(m_week.boxes.size())); }
    int _done() const;
    bool _canOpenBox() const;
    bool _hasNews() const;
    void _clickBox(int box);

    MSG_RESP_OP_TAG_TASK_DATA m_week{};
    D_ListBox_Binder<int> m_days;
    int m_day = 0;                 // the day that is shown
    std::map<int, int> m_claimed;  // days of the claimed tasks, by task: the server's answer lacks the day
    bool m_isCounting = false;
};
