/*
 * Tells listeners the wait for the next free turn, then stores the treasure state.
 */
#include "Classes/UI/Event/Lottery/ActivityExTreasureSubFrame.h"

static const ActivityExBaseSubFrame::For s_page(60, ActivityExTreasureSubFrame::m_pThis);

void ActivityExTreasureSubFrame::Server_RespAcTreasureInfo(const MSG_RESP_AC_TAG_TREASURE_INFO* message) {
    const bool isOver = message->state == 1 || message->state == 2;
    // With hasFree set and freeIn at 90, 90 is told; without hasFree, 0.
    if (!isOver) NC::Notify(EventNextTold, u8(message->activity), u32(message->hasFree ? message->freeIn : 0));
    _take(*message);
}
