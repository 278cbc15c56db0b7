#pragma once
#include "Classes/UI/Common/FormBase.h"

// The rewards of each rank in the territorial dispute, the highest rank first.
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
