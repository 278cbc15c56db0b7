#pragma once
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/UI/Common/BaseFrame.h"

union MSG_RESP_ADVANCE_SOULARMS;

// Celebrates the advance of a soul arm.
class SoulArmsPromotionEffectFrame : public BaseFrame {
  public:
    static inline Single<SoulArmsPromotionEffectFrame> m_pThis;
    SoulArmsPromotionEffectFrame() : BaseFrame("SoulArmsPromotionEffectFrame.xml", Frame_Centred | Frame_Mutex) {}
    void RespAdvanceSuccess(const MSG_RESP_ADVANCE_SOULARMS* message);

  private:
    void _initUI() override;
    void _initData() override;
    void _startPlay();
    void _showMainCanvas();

    u16 m_arms = 0;
    float m_bandLeft = 0;  // where the layout placed the band
};
