#pragma once
#include "Classes/Net/NetCenter/ConsortiaMessages.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The members whom the player can ask to bargain, and whether they are online.
class ConsortiaNewDiscountMlistFrame : public FormBase2 {
  public:
    static inline Single<ConsortiaNewDiscountMlistFrame> m_pThis;
    ConsortiaNewDiscountMlistFrame() : FormBase2("ConsortiaNewDiscountMlistFrame.xml", Frame_Centred) {}
    void RespConsortiaMember(MSG_RESP_CONSORTIAMEMBER* page);

  private:
    using Member = MSG_RESP_CONSORTIAMEMBER_TEMP;
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _fill(D_Canvas& cell, const Member& member);
    D_ListBox_Binder<Member> m_members;
};
