#pragma once
#include "Classes/UI/Common/FormBase.h"

// Gives the alliance a new name, which costs erasers that members have donated.
class MyConsortiaRenameFrame : public FormBase {
  public:
    static inline Single<MyConsortiaRenameFrame> m_pThis;
    MyConsortiaRenameFrame() : FormBase("MyConsortiaRenameNew.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(FormBase* caller);
    void RespOK();  // the server has accepted the new name

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _confirm();
    void _showCaller();

    FormBase* m_caller = nullptr;  // shows again when this window closes
};
