#pragma once
#include "Classes/Net/NetCenter/HeroPokerHandler.h"
#include "Classes/UI/Event/MiniGame/MiniGameMainBaseFrame.h"

// Where games of hero card poker begin, go on and end.
class HeroCardMainFrame : public MiniGameMainBaseFrame {
  public:
    static inline Single<HeroCardMainFrame> m_pThis;
    HeroCardMainFrame() : MiniGameMainBaseFrame("HeroCardMainFrame.xml", Activity_HeroCards) {}
    void ShowFrame() override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _refreshTop() override;
    void _updateCD() override;
    void _updateInitDailyData() override;
    void _leave() override;
    void _onClickButtonRank() override;
    void _onClickButtonModule() override;
    void _start(E_HeroPokerStart way);
    void _refreshItems();
    void _breathe();

    i64 m_asked = 0;  // when the server was last asked for the next power, each second until it answers
};
