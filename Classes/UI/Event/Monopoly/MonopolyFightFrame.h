#pragma once
#include "Classes/UI/Common/FormBase2.h"

// The player's duels in The long journey: his results, their rewards, and the way to the next duel.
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

    bool m_isKnown = false;  // the server has answered since the window was opened
    bool m_hasLost = false;  // the team that came last has heroes whom the player has lost
    i64 m_end = 0;
};
