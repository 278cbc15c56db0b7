#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// Sells levels of the Sand Table for diamonds, up to a limit.
class ST_UpFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<ST_UpFrame> m_pThis;
    ST_UpFrame() : AlertSimpleEmptyFrame("ST_UpFrame.xml") {}

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _buy();
    static int _price();
};
