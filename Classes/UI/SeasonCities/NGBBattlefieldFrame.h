#pragma once
#include "Classes/Net/NetCenter/NGBHandler.h"
#include "Classes/UI/SeasonCities/NGBFrame.h"

// The season battle's map: the four cities of both alliances.
class NGBBattlefieldFrame : public NGBFrame {
  public:
    static inline Single<NGBBattlefieldFrame> m_pThis;
    NGBBattlefieldFrame() : NGBFrame("NGBBattlefieldFrame.xml") {}

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _refresh() override;
    void _take(const MSG_RESP_NGB_ENTER_BATTLEFIELD* field);
};
