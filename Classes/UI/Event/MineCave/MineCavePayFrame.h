#pragma once
#include "Classes/UI/Common/FormBase.h"

// Sells the boxes of the mine cave one after the other.
class MineCavePayFrame : public FormBase {
  public:
    static inline Single<MineCavePayFrame> m_pThis;
    MineCavePayFrame() : FormBase("MineCavePay.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _buy();
};
