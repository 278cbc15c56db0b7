/*
 * Shows the draught screen for a single task, after giving the task board a reply that holds this
 * task.
 */
#include "Classes/Net/NetCenter/BountyHandler.h"
#include "Classes/UI/Task/DraughtFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "desktop/studio/Shots.h"

static const Shot s_donation("DraughtFrame", [] {
    // The task in the reply and the one asked of the screen must share this id.
    constexpr u16 Road = 13;
    MSG_RESP_EXTBATTLETASKINFO board{};
    board.state = board.count = 1;
    board.seconds = 3000;
    const ExtBattleTask task{.progress = 3, .id = Road, .done = 0, .taken = 0};
    std::memcpy(board.bytes + 28, &task, sizeof task);
    TaskCollectionFrame::m_pThis->SetExtBattletaskInfo(&board);
    DraughtFrame::m_pThis->GoShow(Road);
    shots::play(0.5f);
});
