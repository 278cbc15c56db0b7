#pragma once
#include "Classes/UI/Common/FormBase.h"

// The entrance to the camps' modes: both Stairs, and the boss of the season.
class ProtectorEnterFrame : public FormBase {
  public:
    static inline Single<ProtectorEnterFrame> m_pThis;
    ProtectorEnterFrame() : FormBase("ProtectorEnter.xml", Frame_Centred) { m_closesAnimated = false; }

  private:
    void _initUI() override;
    void _initData() override;
    void _updateTime();
    void _enterBoss();
};
