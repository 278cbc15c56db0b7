#pragma once
#include "Classes/UI/Common/BaseFrame.h"

struct HeroPokerBlind;

// The three bosses of a round of hero card poker. The third boss can be exchanged for another.
class HeroCardSelectLevelFrame : public BaseFrame {
  public:
    static inline Single<HeroCardSelectLevelFrame> m_pThis;
    HeroCardSelectLevelFrame() : BaseFrame("HeroCardSelectLevelFrame.xml", Frame_Centred | Frame_HoldsNotices) {}
    using BaseFrame::Show;
    void Show(bool celebrates);                          // celebrates: the player has just beaten the last boss
    void Server_RespMiniGameHeroCardBossReset(u8 boss);  // 0: the boss stays

  private:
    void _initUI() override;
    void _initData() override;
    void _fill(int place);
    void _refreshTop();
    void _refresh();
    void _start();
    void _rethrow();

    bool m_celebrates = false;
    int m_beaten = -1;  // the boss that was beaten last
};
