#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

// The sand table's level can be raised for diamonds, up to a certain one.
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
