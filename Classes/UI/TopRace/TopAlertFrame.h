#pragma once
#include "Classes/UI/Common/FormBase.h"

// Sells attempts for the race for the top. Each further attempt on a day costs more.
class TopAlertFrame : public FormBase {
  public:
    static inline Single<TopAlertFrame> m_pThis;
    TopAlertFrame() : FormBase("TopAlertFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show() override { Show(true); }
    void Refresh() { _set(m_count); }  // after an attempt has come back by itself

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
