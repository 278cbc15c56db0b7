#pragma once
#include "Classes/UI/Common/FormBase.h"

// What each rank of the territorial dispute brings, the highest first.
class PTRewardFrame : public FormBase {
  public:
    static inline Single<PTRewardFrame> m_pThis;
    PTRewardFrame() : FormBase("PTRewardFrame.xml", Frame_Centred) {}
    using FormBase::Show;

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
};
