#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// A long text that scrolls, with nothing to answer.
class AlertSimpleDescFrame : public AlertSimpleFrame {
  public:
    static inline Single<AlertSimpleDescFrame> m_pThis;
    explicit AlertSimpleDescFrame(std::string layout = "AlertSimpleDescFrame.xml")
        : AlertSimpleFrame(std::move(layout)) {}

  private:
    void _initUI() override;
    void _initData() override;
};
