#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

// The two sides of the War of Nations. Leaders choose a side for their alliance.
class GVGThornsCampChooseFrame : public BaseFrame2 {
  public:
    static inline Single<GVGThornsCampChooseFrame> m_pThis;
    GVGThornsCampChooseFrame() : BaseFrame2("GVGThornsCampChooseFrame.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _showCamp(int camp);
    void _join();

    int m_camp = 1;
};
