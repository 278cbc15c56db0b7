/*
 * Registers the page under 40 and adds to its refresh how many plays the player's coins still pay
 * for.
 */
#include "Classes/UI/Event/Lottery/ActivityExSmashEggSubFrame.h"

static const ActivityExBaseSubFrame::For s_page(40, ActivityExSmashEggSubFrame::m_pThis);

void ActivityExSmashEggSubFrame::Refresh(bool isLoaded) {
    constexpr int Smashes = 1909;
    if (!IsShow()) return;
    LotteryPage::Refresh(isLoaded);
    _tellPlays(Smashes, m_info.price);
}
