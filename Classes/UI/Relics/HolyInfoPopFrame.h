#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/BaseFrame.h"

struct T_HeroHolyInfo;

// A relic's description, or the number of its chips that the player has.
class HolyInfoPopFrame : public BaseFrame {
  public:
    static inline Single<HolyInfoPopFrame> m_pThis;
    HolyInfoPopFrame() : BaseFrame("HolyInfoPop.xml", Frame_Centred | Frame_Mutex | Frame_Form) {}
    void Show(const TypeResInfoBig& relic, bool inItemCell);

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _showAttributes(const T_HeroHolyInfo& relic);

    TypeResInfoBig m_shown{};
    bool m_showsAmount = false;
};
