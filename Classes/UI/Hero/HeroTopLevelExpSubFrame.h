#pragma once
#include "Classes/UI/Hero/HeroExpUpgradeSubFrame.h"

// The exp that a hero needs before he can take his next top level. Top levels follow his last star.
class HeroTopLevelExpSubFrame : public HeroExpUpgradeSubFrame {
  public:
    static inline Single<HeroTopLevelExpSubFrame> m_pThis;
    HeroTopLevelExpSubFrame() : HeroExpUpgradeSubFrame("HeroTopLevelExpSubFrame.xml") {
        m_purpose = ItemUse_HeroTopExp;
        m_fullText = 2038;
        m_isPatient = true;
    }

  private:
    void _initUI() override;
    void _refresh(bool keepOffset) override;
    i64 _calcNeedExpToMaxLevel() override;
    void _showExp(int add) override;
    void _refreshProperties(bool isMore) override;
    void _playTargetEffect(u16 effect) override;
    void _onClickButtonAutoUpgrade();
    void _doAutoUpgrade();
    void _stopAutoUpgrade(int reason);
    void _coverNeed();
};
