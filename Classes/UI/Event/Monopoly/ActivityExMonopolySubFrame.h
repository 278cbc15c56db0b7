/*
 * Declares the event's page, which keeps the server's latest information for its label and its way
 * to the main screen.
 */
#pragma once
#include "Classes/Net/NetCenter/MonopolyHandler.h"
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

// The page of The long journey.
class ActivityExMonopolySubFrame : public ActivityExIllustrationSubFrame {
  public:
    static inline Single<ActivityExMonopolySubFrame> m_pThis;
    void Server_RespAcMonopolyInfo(const MSG_RESP_AC_MONOPOLY_INFO* message);
    void Refresh(bool isLoaded) override;

  private:
    void _onClickButtonGo() override;
    // Zeroed until a message is kept, so the image stays hidden.
    MSG_RESP_AC_MONOPOLY_INFO m_info{};
};
