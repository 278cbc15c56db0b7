#pragma once
#include "Classes/UI/Common/FormBase.h"

// Sells the privilege of the season tournament: it enrols the player automatically, and brings a gift each day.
class PvpPrivilegeFrame : public FormBase {
  public:
    static inline Single<PvpPrivilegeFrame> m_pThis;
    PvpPrivilegeFrame() : FormBase("PvpPrivilege.xml", Frame_Centred | Frame_Mutex | Frame_Still | Frame_ShadeCloses) {}

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _refresh();
    void _playEnterAction();
    void _use();

    std::map<std::string, float> m_places;  // where the layout placed both sides
};
