#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The operators' notice board. Some notices lead to the shop for diamonds or to a page on the web.
class NewActivityFrame : public FormBase {
  public:
    static inline Single<NewActivityFrame> m_pThis;
    NewActivityFrame() : FormBase("NewActivity.xml", Frame_Centred | Frame_Mutex) {}

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _fillRow(D_Canvas& cell, int notice);
    void _selItem(int notice);
    void _onClick();

    D_ListBox_Binder<int> m_notices;
    int m_selected = -1;
};
