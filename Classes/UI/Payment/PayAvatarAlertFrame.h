#pragma once
#include "Classes/UI/Common/BaseFrame.h"

struct T_AvatarFrameInfo;

// Sells a frame for the player's portrait.
class PayAvatarAlertFrame : public BaseFrame {
  public:
    static inline Single<PayAvatarAlertFrame> m_pThis;
    PayAvatarAlertFrame() : BaseFrame("PayAvatarAlertNew.xml", Frame_Centred) {}
    void DoPay(u16 frame, bool onlyForATime);  // onlyForATime: doesn't offer the frame for good

  private:
    void _initUI() override;
    void _initData() override;
    void _buy();
    TypeResInfoBig _price() const;
    bool _isEnough() const;

    const T_AvatarFrameInfo* m_frame = nullptr;
    bool m_onlyForATime = false;
};
