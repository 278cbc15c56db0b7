#pragma once
#include "Classes/UI/Common/FormBase.h"

// Chooses the face that a lucky die will show.
class MonopolyLuckyDiceFrame : public FormBase {
  public:
    static inline Single<MonopolyLuckyDiceFrame> m_pThis;
    MonopolyLuckyDiceFrame() : FormBase("MonopolyLuckyDiceFrame.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _onClickDice(D_Control* face);
    void _onClickUse();
    int m_face = 0;
};
