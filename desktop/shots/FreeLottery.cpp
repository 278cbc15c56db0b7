/*
 * Poses the lottery screen for two shots that differ in the card passed to open, by asking the
 * server for its data, waiting for the answer and feeding back an altered copy before the frame is
 * shown.
 */
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Event/Lottery/ActivityExFreeLotterySubFrame.h"
#include "Classes/UI/Event/Lottery/FreeLotteryFrame.h"
#include "desktop/studio/Shots.h"

static void open(u8 card) {
    constexpr int Hub = 80;
    RequestAcTag(2, Hub, 1);
    shots::play(1);
    shots::waitFor([] { return ActivityExFreeLotterySubFrame::m_pThis->GetInfo().owner; });
    MSG_RESP_AC_TAG_FREELOTTERY_INFO info = ActivityExFreeLotterySubFrame::m_pThis->GetInfo();
    info.pause = 0;
    // The first value follows the card: 2 for card 0, 4 for card 2.
    info.draw = {u8(2 + card), 5, card, 1, 0, 1};
    info.reward = {2, 112, 0, 5, 0};
    ActivityExFreeLotterySubFrame::m_pThis->Server_RespAcFreeLotteryInfo(&info);
    FreeLotteryFrame::m_pThis->Show();
    shots::play(1);
}

static const Shot s_shots[] = {{"FreeLotteryFrame", [] { open(0); }}, {"FreeLotteryFrame.turned", [] { open(2); }}};
