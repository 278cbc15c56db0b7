#pragma once
#include "Classes/UI/Common/FormBase.h"

// A locked find on a plot of the Sand Table. The player opens it with a key.
class STL_EventInfoFrame : public FormBase {
  public:
    static inline Single<STL_EventInfoFrame> m_pThis;
    STL_EventInfoFrame() : FormBase("STL_EventInfoNew.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(int plot);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _open();
    int _key() const;
    int m_plot = -1;
};
