/*
 * Declares the help form and the page numbers it shares with the welfare house.
 */
#pragma once
#include "Classes/UI/Common/FormBase.h"

// ShowType of the welfare house casts a plain int to this type, so the numbers must not shift.
enum E_ConsortiaWelfareHouseFrameTab : int {
    WelfareHouse_None,
    WelfareHouse_Chests,
    WelfareHouse_RedPackets,
    WelfareHouse_Salary
};

// Explains a page of the alliance's welfare house, and its rewards.
class ConsortiaWelfareHelpFrame : public FormBase {
  public:
    static inline Single<ConsortiaWelfareHelpFrame> m_pThis;
    ConsortiaWelfareHelpFrame() : FormBase("ConsortiaWelfareHelp.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(FormBase* caller, E_ConsortiaWelfareHouseFrameTab page);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;

    // Not owned; null when no form waits to return.
    FormBase* m_caller = nullptr;
    E_ConsortiaWelfareHouseFrameTab m_page = WelfareHouse_None;
};
