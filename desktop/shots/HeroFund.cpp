/*
 * Stages one picture of the fund window by waiting for it to show, then handing the player object
 * an invented update.
 */
#include "Classes/Logic/Payment/Player_HeroFund.h"
#include "Classes/UI/Event/HeroFund/HeroFundFrame.h"
#include "desktop/studio/Shots.h"

static const Shot s_fund("HeroFundFrame", [] {
    RequestFundInfo();
    shots::waitFor([] { return HeroFundFrame::m_pThis->IsShow(); });
    MSG_RESP_HEROFUND_GAIN state{};
    state.fund = 1;
    state.hasGift = 1;
    state.count = 3;
    const MSG_RESP_HEROFUND_GAIN::State states[] = {{2, 1, 3}, {6, 2, 1}, {1, 3, 0}};
    // The three records start at byte 12 and must match count.
    std::memcpy(state.bytes + 12, states, sizeof states);
    Player_HeroFund::m_pThis->Server_RespHeroFundUpdate(&state);
    shots::play(1);
});
