#pragma once
#include "Classes/UI/Common/FormBase.h"

// Buys attempts for the race: each one of a day costs more.
class TopAlertFrame : public FormBase {
  public:
    static inline Single<TopAlertFrame> m_pThis;
    TopAlertFrame() : FormBase("TopAlertFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show() override { Show(true); }
    void Refresh() { _set(m_count); }  // an attempt may have come back meanwhile

  private:
    void _initUI() override;
    void _initData() override;
    int _most() const;
    bool _canPay(int count) const;
    void _set(int count);
    void _add();
    void _addAll();

    int m_count = 1;
};
