/*
 * Page of the event window that stands for the lucky mall and keeps the mall's data between the
 * server's answers.
 */
#pragma once
#include "Classes/Net/NetCenter/LuckMallHandler.h"
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

class ActivityExLuckMallSubFrame : public ActivityExIllustrationSubFrame {
  public:
    static inline Single<ActivityExLuckMallSubFrame> m_pThis;
    void Server_RespAcLuckMallInfo(const MSG_RESP_AC_TAG_LUCKMALL_INFO* message);
    void Server_RespAcLuckMallReflash(const MSG_RESP_AC_LUCKMALLL_REFRESH* message);
    void Server_RespAcLuckMallBuy(const MSG_RESP_AC_LUCKMALLL_BUY* message);

  private:
    void _onClickButtonGo() override;

    /* LuckMallFrame reads this through a pointer, so it must outlive that window's use of it. */
    MSG_RESP_AC_TAG_LUCKMALL_INFO m_info{};
};
