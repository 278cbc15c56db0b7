/*
 * Receives the answers about the flash sale and owns what they tell.
 */
#pragma once
#include "Classes/Net/NetCenter/FlashSaleHandler.h"
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

class ActivityExFlashSaleSubFrame : public ActivityExIllustrationSubFrame {
  public:
    static inline Single<ActivityExFlashSaleSubFrame> m_pThis;
    int GetBalance() const { return m_info.balance; }
    void Server_RespFlashSaleInfo(const MSG_RESP_AC_TAG_FLASHSALE_INFO* message);
    void Server_RespFlashSaleGroupInfo(const MSG_RESP_AC_TAG_FLASHSALE_GROUPINFO* message);
    void Server_RespFlashSaleBuy(const MSG_RESP_AC_FLASHSALE_BUY* message);

  private:
    void _onClickButtonGo() override;

    /* FlashSaleFrame holds pointers to this record and the next, so they are overwritten in place
       and must exist as long as it uses them. */
    MSG_RESP_AC_TAG_FLASHSALE_INFO m_info{};
    MSG_RESP_AC_TAG_FLASHSALE_GROUPINFO m_goods{};
};
