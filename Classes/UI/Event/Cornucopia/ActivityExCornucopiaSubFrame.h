/*
 * Holds the one copy of the cornucopia's state and handles the server's answers to it.
 */
#pragma once
#include "Classes/Net/NetCenter/CornucopiaHandler.h"
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

class ActivityExCornucopiaSubFrame : public ActivityExIllustrationSubFrame {
  public:
    static inline Single<ActivityExCornucopiaSubFrame> m_pThis;
    void Server_RespCornucopiaInfo(const MSG_RESP_AC_TAG_CORNUCOPIA_INFO* message);
    void Server_RespCornucopiaBuy(const MSG_RESP_CORNUCOPIA_BUY* message);

  private:
    void _initData() override;
    void _onClickButtonGo() override;

    /* Lent to CornucopiaFrame by pointer, so it must be updated in place. */
    MSG_RESP_AC_TAG_CORNUCOPIA_INFO m_info{};
};
