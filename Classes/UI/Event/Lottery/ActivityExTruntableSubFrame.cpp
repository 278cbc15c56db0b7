/*
 * Registers the page under 20, stores the state of the wheel and shows how many spins the coins
 * pay for.
 */
#include "Classes/UI/Event/Lottery/ActivityExTruntableSubFrame.h"

static const ActivityExBaseSubFrame::For s_page(20, ActivityExTruntableSubFrame::m_pThis);

void ActivityExTruntableSubFrame::Server_RespAcTruntableInfo(const MSG_RESP_AC_TAG_TRUNTABLE_INFO* message) {
    _take(*message);
    // Comes after _take so that the screen redraws from the new state.
    TruntableFrame::m_pThis->Reflash();
}

void ActivityExTruntableSubFrame::Refresh(bool isLoaded) {
    constexpr int Spins = 1903;
    if (!IsShow()) return;
    LotteryPage::Refresh(isLoaded);
    _tellPlays(Spins, m_info.price);
}
