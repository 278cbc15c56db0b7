#pragma once
#include "Classes/UI/Common/FormBase.h"

// A new name for the alliance, paid with the erasers that members gave.
class MyConsortiaRenameFrame : public FormBase {
  public:
    static inline Single<MyConsortiaRenameFrame> m_pThis;
    MyConsortiaRenameFrame() : FormBase("MyConsortiaRenameNew.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(FormBase* caller);
    void RespOK();  // the alliance has its new name

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _confirm();
    void _showCaller();

    FormBase* m_caller = nullptr;  // is shown again
};
