#pragma once
#include "Classes/UI/Common/FormBase.h"

// The ways from the camp's hall: up both stairs, and to the boss of the season.
class ProtectorEnterFrame : public FormBase {
  public:
    static inline Single<ProtectorEnterFrame> m_pThis;
    ProtectorEnterFrame() : FormBase("ProtectorEnter.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _updateTime();
    void _enterBoss();
};
