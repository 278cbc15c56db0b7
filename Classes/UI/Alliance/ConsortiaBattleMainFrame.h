#pragma once
#include "Classes/UI/Common/BaseFrame2.h"

class D_Canvas;

// The Alliance Battle: the player's alliance, and the four whose members he may attack.
class ConsortiaBattleMainFrame : public BaseFrame2 {
  public:
    static inline Single<ConsortiaBattleMainFrame> m_pThis;
    ConsortiaBattleMainFrame() : BaseFrame2("ConsortiaBattleMainFrame.xml") {}
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _updateTime();
    void _updateSelfBaseInfo();
    void _updateOpponentListUI();
    void _updateChallengeBtn();
    void _goToOpponentMember(u32 alliance);
};
