#pragma once
#include "Classes/Net/NetCenter/AcHeroHandler.h"
#include "Classes/UI/Event/ActivityExBaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Friends of the road: tasks that belong to a hero each.
class ActivityExHeroSubFrame : public ActivityExInfoSubFrame<MSG_RESP_AC_TAG_HERO_INFO> {
  public:
    static inline Single<ActivityExHeroSubFrame> m_pThis;
    ActivityExHeroSubFrame() : ActivityExInfoSubFrame("ActivityExHeroSubFrame.xml", Frame_Centred) {}
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void Server_RespAcHeroInfo(const MSG_RESP_AC_TAG_HERO_INFO* message) { _keep(m_info, *message); }
    void Server_RespAcHeroGain(const MSG_RESP_AC_HERO_GAIN* message);

  private:
    void _initUI() override;
    void _initData() override { m_tasks.RemoveAll(true); }  // the list begins at the top again
    void _draw() override;
    void _fill(D_Canvas& cell, int place);
    void _click(int place);

    D_ListBox_Binder<int> m_tasks;  // places in the record
};
