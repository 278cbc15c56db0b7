#pragma once
#include "Classes/UI/Common/FormBase2.h"

// How the user does in the board game's duels, what it gives him for them, and the way to the next one.
class MonopolyFightFrame : public FormBase2 {
  public:
    static inline Single<MonopolyFightFrame> m_pThis;
    MonopolyFightFrame() : FormBase2("MonopolyFightFrame.xml", Frame_Centred) {}
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void Server_RespAcMonopolyBattleInfo();

  private:
    void _initUI() override;
    void _initData() override;
    void Update(float);
    void _refresh();
    void _onClickMatch();
    void _requestAcMonopolyUpdateHero();

    bool m_isKnown = false;       // on this show
    bool m_hasDismissed = false;  // heroes who are gone, from the line-up
    i64 m_end = 0;
};
