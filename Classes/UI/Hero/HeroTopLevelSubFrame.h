#pragma once
#include "Classes/Net/PendingAnswer.h"
#include "Classes/UI/Hero/HeroUpgradeBaseSubFrame.h"

// A hero's next top level and its price, once he has the exp for it.
class HeroTopLevelSubFrame : public HeroUpgradeBaseSubFrame {
  public:
    static inline Single<HeroTopLevelSubFrame> m_pThis;
    HeroTopLevelSubFrame() : HeroUpgradeBaseSubFrame("HeroTopLevelSubFrame.xml") {}
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _beginData() override;
    void _refresh(bool keepOffset) override;
    void _refreshItems();
    void _onClickButtonSubmit();
    void _onClickButtonAutoUpgrade();
    void _doAutoUpgrade();
    bool _tellLack(D_Control* cell);
    void _playTopLevelEffect(u16 effect);
    void _request();

    PendingAnswer m_isWaiting;
};
