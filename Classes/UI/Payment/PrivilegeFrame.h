#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_Privilege;

// Sells privileges, which last for a time, and shows how long they still run.
class PrivilegeFrame : public FormBase {
  public:
    static inline Single<PrivilegeFrame> m_pThis;
    PrivilegeFrame() : FormBase("PrivilegeNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    void UpdateItems();  // after a privilege has changed
    void Update(float seconds);

  private:
    void _initUI() override;
    void _initData() override;
    void _fill(D_Canvas& row, const T_Privilege* privilege);
    void _fillTime(D_Canvas& row, const T_Privilege& privilege);
    void _fillPrice(D_Canvas& button, const T_Privilege& privilege);
    void _pay(const T_Privilege& privilege);

    D_ListBox_Binder<const T_Privilege*> m_rows;
    int m_list = 0, m_running = 0;
};
