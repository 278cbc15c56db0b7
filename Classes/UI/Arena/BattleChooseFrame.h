#pragma once
#include "Classes/UI/Common/FormBase.h"

// Chooses a battle for fun with another player, from his card.
class BattleChooseFrame : public FormBase {
  public:
    static inline Single<BattleChooseFrame> m_pThis;
    BattleChooseFrame() : FormBase("BattleChoose.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show(i64 user);

  private:
    void _initUI() override;
    void _fightBest3();
    void _attackRevive(bool revived);
    i64 m_target = 0;
};
