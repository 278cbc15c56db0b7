/*
 * Declares a centred window that is laid out by PlayerMoneyFrame.xml and filled through the three
 * hooks it overrides from FormBase.
 */
#pragma once
#include "Classes/UI/Common/FormBase.h"

// The amounts of the player's twelve resources.
class PlayerMoneyFrame : public FormBase {
  public:
    static inline Single<PlayerMoneyFrame> m_pThis;
    PlayerMoneyFrame() : FormBase("PlayerMoneyFrame.xml", Frame_Centred | Frame_ShownOnTop) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
};
